#pragma once
#include "profile/Award.h"
#include "ui/shell/IMainScreenCtx.h"

namespace game {

// The window that tells more about an award. Null for those that speak for themselves.
IMainScreenCtx::Window<> InformationOn(const Award& award, IMainScreenCtx& main);

}  // namespace game
