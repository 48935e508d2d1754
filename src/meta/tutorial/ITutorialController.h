#pragma once
#include "profile/progress/ITutorialState.h"

namespace game {

class ITutorialController {
public:
    virtual ~ITutorialController() = default;

    // The player has seen or learned this. Saved with the next operation. Operations that teach something
    // reach their own step.
    virtual void Reach(TutorialStep step) = 0;
    // Everything can be taught again.
    virtual void Reset() = 0;
};

}  // namespace game
