#pragma once
#include "combat/Activities.h"
#include "configuration/rules/FightKinds.h"
#include "engine/physics/CharacterController.h"
#include "run/stats/References.h"
#include "run/stats/ValueComp.h"

namespace game {

struct CharacterRove {
    engine::Handle<engine::CharacterController> character;
    std::shared_ptr<DirectionComp> direction;
    std::shared_ptr<const ISpeedSource> speed;
    std::uint32_t obstacles = 0;
    framework::Action onWallHit;
    bool IsLost() const { return !character; }
};

// Goes straight on and bounces off what stops this type of enemy.
class CharacterRoveSystem final : public AActivitySystem<CharacterRove> {
public:
    Activity StartRoveActivity(engine::Handle<engine::CharacterController> character,
                               std::shared_ptr<DirectionComp> direction,
                               std::shared_ptr<const ISpeedSource> speed, configuration::EnemyType type,
                               framework::Action onWallHit);

    void OnUpdate(float deltaTime) override;
};

}  // namespace game
