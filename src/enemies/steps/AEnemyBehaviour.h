#pragma once
#include "enemies/steps/StepRunner.h"
#include "run/level/ILevelCtx.h"

namespace game {

class EnemyCtx;
class EnemyFigure;
class EnemyHeading;

// What ways to move and to attack have in common: how an enemy's body is used. Started activities end with
// the While that they are given to.
class AEnemyBehaviour {
public:
    explicit AEnemyBehaviour(EnemyCtx& enemy) : _enemy(enemy) {}
    AEnemyBehaviour(const AEnemyBehaviour&) = delete;
    virtual ~AEnemyBehaviour() = default;

protected:
    EnemyCtx& Enemy() const { return _enemy; }
    IGameCtx& Game() const;
    ILevelCtx& Level() const;
    EnemyFigure& Figure() const;
    EnemyHeading& Heading() const;

    engine::SceneObject& Pivot() const;
    const engine::Handle<engine::CharacterController>& Character() const;
    glm::vec3 PlayerPosition() const;  // his own when there is no hero

    Activity StartLookAtPlayerAct() const;
    using EnemyRow = configuration::EnemiesTable::Enemy;
    // Warns of what will come down there; `scale` is its radius. With somebody to follow,
    // the place is seen from him.
    framework::Lent<IVisualEffectActivity> MarkGround(const glm::vec3& place, float scale,
                                                      engine::Handle<engine::SceneObject> follow = {}) const;
    // The same for one who may have died meanwhile.
    static framework::Lent<IVisualEffectActivity> MarkGround(ILevelCtx& level, const EnemyRow& enemy,
                                                             const glm::vec3& place, float scale,
                                                             engine::Handle<engine::SceneObject> follow = {});
    // The moment comes after some seconds, unless something else brings it earlier.
    IGameCtx::Timer<> StartWaitAct(Moment& moment, float seconds) const;

private:
    EnemyCtx& _enemy;
};

// As high as most shots fly; metres.
constexpr float ShotHeight = 0.5f;
inline glm::vec3 AtShotHeight(const glm::vec3& place) { return {place.x, ShotHeight, place.z}; }

}  // namespace game
