#pragma once
#include "engine/scene/ComponentTypes.h"
#include "ui/parts/CharacterRenderer.h"
#include "ui/parts/RunResult.h"

namespace game {

class JourneyEndView final : public framework::AUIView {
public:
    engine::Handle<RunResultView> Result;
    engine::Handle<CharacterRenderer> Figure;
    engine::Handle<engine::Button> Take, TakeBonus;
    engine::Handle<engine::SceneObject> TakeBonusAd, TakeBonusBattlepass;
};
COMPONENT(JourneyEndView, Result, Figure, Take, TakeBonus, TakeBonusAd, TakeBonusBattlepass)

}  // namespace game
