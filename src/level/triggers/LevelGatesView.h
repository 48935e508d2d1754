#pragma once
#include "engine/scene/ComponentTypes.h"
#include "engine/scene/HandleInfo.h"
#include "level/triggers/CarvedNumber.h"
#include "level/triggers/LevelFinalTriggerHandler.h"

namespace game {

// On the gate of a tile set.
class LevelGatesView : public engine::Component {
public:
    engine::Handle<engine::SceneObject> Opened, Closed;  // shown in that state
    engine::Handle<engine::SceneObject> OpenedEffectPivot;
    engine::Handle<CarvedNumber> LevelNumber;
    engine::Handle<engine::SceneObject> BossGate;  // shown when a boss waits behind it
    engine::Handle<LevelFinalTriggerHandler> FinalTrigger;
};
COMPONENT(LevelGatesView, Opened, Closed, OpenedEffectPivot, NOTE(LevelNumber, "optional"),
          NOTE(BossGate, "optional"), FinalTrigger)

}  // namespace game
