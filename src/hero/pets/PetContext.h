#pragma once
#include "framework/fsm/AFsmNodeCtx.h"
#include "hero/pets/PetView.h"
#include "meta/player/IPetComputeState.h"
#include "run/level/ILevelCtx.h"

namespace game {

// A pet of one level: runs about near the hero and shoots from time to time. Nobody can hit it. The level
// makes one for each pet that is worn, when its figure stands in the room, and opens it in a scope.
class PetContext final : public framework::AFsmNodeCtx {
public:
    PetContext(ILevelCtx& level, std::shared_ptr<const IPetComputeState> state, engine::Handle<PetView> view);

protected:
    framework::IFsmNodeFactory& FsmNodeFactory() override;
};

}  // namespace game
