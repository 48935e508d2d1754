#include "level/LevelComponents.h"

#include "combat/traps/FlamethrowerView.h"
#include "combat/traps/SawView.h"
#include "engine/scene/ComponentTypes.h"
#include "level/LevelSceneView.h"
#include "level/hud/HudView.h"
#include "level/layout/LevelBlockMetaData.h"
#include "level/layout/LevelSetObjectsConfig.h"
#include "level/traps/PortalView.h"
#include "level/triggers/LevelGatesView.h"
#include "level/triggers/RoadLamp.h"

namespace game {

DESCRIBE(LevelBlockMetaData, Kind, Width, Length, Share, Turn, On)
DESCRIBE(LevelGridPivot, SceneName, CellScale, GridOffset)
DESCRIBE(TriggerHandler, Damage)

void RegisterLevelComponents() {
    using engine::ComponentTypes;
    ComponentTypes::Add<CarvedNumber>("CarvedNumber");
    ComponentTypes::Add<FlamethrowerView>("FlamethrowerView");
    ComponentTypes::Add<HudView>("HudView");
    ComponentTypes::Add<LevelBlockMetaData>("LevelBlockMetaData");
    ComponentTypes::Add<LevelFinalTriggerHandler>("LevelFinalTriggerHandler");
    ComponentTypes::Add<LevelGatesView>("LevelGatesView");
    ComponentTypes::Add<LevelGridPivot>("LevelGridPivot");
    ComponentTypes::Add<LevelSceneView>("LevelSceneView");
    ComponentTypes::Add<PortalView>("PortalView");
    ComponentTypes::Add<RoadLamp>("RoadLamp");
    ComponentTypes::Add<SawView>("SawView");
    ComponentTypes::Add<TriggerHandler>("TriggerHandler");
    ComponentTypes::AddElement("piece", {"LevelBlockMetaData", "Figure"});
    ComponentTypes::AddElement("solid-piece", {"LevelBlockMetaData", "Figure", "BoxCollider"});
}

}  // namespace game
