#pragma once
#include "configuration/rules/GoalKinds.h"
#include "framework/reactive/ReactiveProperty.h"

namespace game {

class IMainScreenCtx;

// Leads to where a quest can be done: a page, a section of the shop, a window. Windows belong to the main
// screen.
void GoToQuest(IMainScreenCtx& main, configuration::DQParameterAmount what);
// Whether there is anything to do there now.
framework::ReadOnlyProperty<bool> CanGoToQuest(const IMainScreenCtx& main,
                                               configuration::DQParameterAmount what);

}  // namespace game
