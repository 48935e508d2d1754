#pragma once
#include "profile/Award.h"
#include "services/IWindow.h"
#include "ui/screen/IMainScreenCtx.h"

namespace game {

// The window that tells more about an award. Null for those that speak for themselves.
Window<> InformationOn(const Award& award, IMainScreenCtx& main);

}  // namespace game
