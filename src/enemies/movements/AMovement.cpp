#include "enemies/movements/AMovement.h"

#include "configuration/constants/Layers.h"
#include "enemies/EnemyCtx.h"

namespace game {

Activity AMovement::StartCharacterMoveAct() const {
    return Level().StartCharacterMoveAct(Character(), Heading().Direction(), Parameters().MovementSpeed, true,
                                         Configuration().MaxAngularSpeed);
}

Activity AMovement::StartMoveForwardAnimAct() const {
    return Level().StartAnimatorBoolPropAct(Figure().Animator(), "Move");
}

Step AMovement::WalkToObstacle(float longest) const {
    constexpr float Start = 0.2f;  // seconds in which he turns away from what he stands at
    const While moving(StartCharacterMoveAct());
    const While striding(StartMoveForwardAnimAct());
    co_await Wait(std::min(Start, longest));
    if (longest <= Start) co_return;

    const EnemyView& view = *Enemy().EnemyView();
    const float radius = view.ObstacleCheckRadius();
    const glm::vec2 way = Heading().Direction()->Val;  // he may still be turning there
    Moment stop;
    const While clock(StartWaitAct(stop, longest - Start));
    const While feeling(Level().StartWaitSphereOverlapAct(
        stop.ToReach(), Enemy().Pivot(), glm::vec3(way.x, 0, way.y) * (0.5f * radius), radius,
        view.ObstacleCheckHeight,
        configuration::Constants::Layers::GetEnemyObstacleMaskByType(Enemy().EnemyConfig().Type), 1));
    co_await stop;
}

}  // namespace game
