#pragma once
#include "abilities/PlayerAbilitiesComp.h"
#include "app/RunningGame.h"
#include "combat/CombatTest.h"
#include "engine/core/IRandom.h"
#include "journey/JourneyCtx.h"
#include "meta/IMetaContext.h"
#include "meta/debug/CheatsController.h"
#include "meta/operations/MetaOperations.h"
#include "run/level/ILevelCtx.h"

namespace game {

// The hero in a room of the real game whose enemies are far away, towards +x and +z. A test puts its own
// there.
class HeroRoom : public RunningGame {
protected:
    using Id = configuration::PlayerAbilityId;

    // pet: goes with him.
    explicit HeroRoom(const std::string& pet = {}) {
        if (!pet.empty()) {
            Game().MetaContext().Cheats().Give(pet + "_common");
            RunMetaOperation(Game().MetaContext(), "equip 0");
        }
        // Always the same, open room.
        dynamic_cast<engine::Random&>(*Platform().Random) = engine::Random(2);
        JourneyStart start;
        start.Raid = "buttercup";
        start.LevelIdx = 2;
        Game().Machine().Dispatch(GameNodeFactory::StartJourney(start));
        for (int i = 0; i < 600 && !(Game().Journey() && Game().Journey()->Level()); ++i) Run(1);
        journey = Game().Journey();
        level = journey->Level();
        Run(40);  // until abilities act
        level->IterateOverAbilityTargets([](IAbilityTarget& enemy) {
            enemy.Pivot()->SetActive(false);  // else the room would take him back
            enemy.Pivot()->SetPosition({60, 0, 60});
        });
        Run(1);
    }

    void Learn(Id ability, int levels = 1) {
        while (levels-- > 0) journey->IncreaseAbility(ability);
    }
    engine::SceneObject& Hero() { return *level->PlayerPivotRefComp().Val; }

    // Half a metre wide and 1.5 high, away from the hero. Takes all hits.
    std::shared_ptr<TestEnemy> PutUnseen(const glm::vec3& away) {
        auto enemy = framework::Make<TestEnemy>(Hero().Position() + away);
        enemy->object->SetLayer(configuration::Constants::Layers::LayerEnemySolid);
        enemy->object->AddComponent<engine::BoxCollider>(glm::vec3(0, 0.75f, 0), glm::vec3(0.5f, 1.5f, 0.5f));
        _links.push_back(level->StartAbilityTargetActivity(enemy));
        return enemy;
    }
    // The hero also aims at him.
    std::shared_ptr<TestEnemy> Put(const glm::vec3& away) {
        auto enemy = PutUnseen(away);
        _links.push_back(level->StartTargetAct(enemy->object));
        return enemy;
    }

    framework::Ref<JourneyCtx> journey;
    framework::Ref<ILevelCtx> level;

private:
    std::vector<Activity> _links;
};

}  // namespace game
