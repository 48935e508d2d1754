#pragma once
#include "meta/AMetaController.h"
#include "profile/progress/TutorialState.h"

namespace game {

class TutorialController final : public AMetaController {
public:
    explicit TutorialController(MetaContext& meta) : AMetaController(meta) {}

    // The player has seen or learned this. Saved with the next operation. Operations that teach something
    // reach their own step.
    void Reach(TutorialStep step);
    // The first rooms are won or left, and never come again.
    void Finish();
    // Everything can be taught again.
    void Reset();
};

}  // namespace game
