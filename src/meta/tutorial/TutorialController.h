#pragma once
#include "meta/AMetaController.h"
#include "meta/tutorial/ITutorialController.h"
#include "profile/progress/TutorialState.h"

namespace game {

class TutorialController final : public AMetaController, public ITutorialController {
public:
    explicit TutorialController(MetaContext& meta) : AMetaController(meta) {}

    void Reach(TutorialStep step) override {
        DoUnsaved([&] { Profile.Tutorial->Reach(step); });
    }
    void Reset() override {
        DoUnsaved([&] { Profile.Tutorial->Reset(); });
    }
};

}  // namespace game
