#pragma once
#include "combat/animation/AnimationEventReceiver.h"
#include "configuration/rules/Enemies.h"
#include "configuration/rules/Projectiles.h"
#include "framework/fsm/AFsmNodeCtx.h"
#include "framework/operations/OperationBuilder.h"
#include "hero/pets/PetNodeFactory.h"
#include "hero/pets/PetView.h"
#include "meta/player/PlayerComputeState.h"
#include "run/level/ILevelCtx.h"

namespace game {

// A pet of one level. Nobody can hit it. The level makes one for each pet that is worn, when its figure
// stands in the room, and opens it in a scope.
class PetContext final : public framework::AFsmNodeCtx {
public:
    PetContext(ILevelCtx& level, std::shared_ptr<const PetComputeState> state, engine::Handle<PetView> view);

    const configuration::PetsTable::Pet& Configuration() const { return _state->Configuration; }

    // To a random place near the hero.
    framework::ComplexOperationBuilder MoveToCloseRadius();
    // At the enemy whom it chooses now: the nearest whom it sees, else the nearest.
    framework::ComplexOperationBuilder MakeAttackOperation();
    bool IsNearPlayer() const;

protected:
    framework::AFsmNodeFactory& FsmNodeFactory() override { return _states; }

private:
    std::int32_t Damage() const;
    float AttackDuration() const;
    glm::vec3 PickCloseRadiusPoint() const;
    engine::Handle<engine::SceneObject> PickTarget() const;
    std::shared_ptr<framework::IDisposable> TriggerAttackAnimation();
    void ProceedAttack();
    void FindRows();

    ILevelCtx& _level;
    std::shared_ptr<const PetComputeState> _state;
    engine::Handle<PetView> _view;
    engine::Handle<engine::SceneObject> _body;
    engine::Handle<AnimationEventReceiver> _events;
    float _attackClipLength;

    std::shared_ptr<PivotRefComp> _target = std::make_shared<PivotRefComp>();
    std::shared_ptr<DirectionComp> _direction = std::make_shared<DirectionComp>();
    std::shared_ptr<const ISpeedSource> _movementSpeed;
    std::shared_ptr<const IDamageRangeSource> _damageRange;
    // Rows of the rules; null when there is none.
    const configuration::ProjectilesTable::Behaviour* _projectileBehaviour = nullptr;
    const configuration::EnemiesTable::AttackPostEffect* _projectilePostEffect = nullptr;
    PetNodeFactory _states;
};

}  // namespace game
