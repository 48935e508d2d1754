#pragma once
#include "framework/lifetime/Lent.h"
#include "framework/operations/IOperation.h"
#include "framework/pools/IActivity.h"

namespace game {

// Links to what is under way in a level. Whoever starts something owns it by adding the link to an owner
// (`Add`, `AddChild`); disposing the link ends the activity early. Null when the system refuses.
using Activity = framework::Lent<framework::IActivity>;
// One that also ends by itself, for an ImplicitlyDisposablesContainer.
using EndingActivity = framework::Lent<framework::IImplicitlyDisposableActivity>;
// A wait for something that happens once or often.
using Operation = framework::Lent<framework::IOperation<>>;

}  // namespace game
