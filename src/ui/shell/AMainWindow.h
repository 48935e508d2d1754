#pragma once
#include "ui/shell/AWindow.h"
#include "ui/shell/IMainScreenCtx.h"

namespace game {

// Base of the windows that belong to the main menu: Context() is the main screen.
template <class TView, class TResult = framework::Unit>
using AMainWindow = AWindow<TView, TResult, IMainScreenCtx>;

}  // namespace game
