/*
 * Traces the shot afresh in each update and puts the effect on the ground where the trace ends.
 * The activity lasts as long as its pivot, and its end disposes the effect.
 */
#include "combat/feedback/DestinationTrajectorySys.h"

#include "combat/feedback/ShotLine.h"
#include "configuration/constants/Layers.h"
#include "engine/physics/Collider.h"

namespace game {

namespace Layers = configuration::Constants::Layers;

Activity DestinationTrajectorySys::StartDestinationTrajectoryActivity(
    framework::Lent<IVisualEffectActivity> effect, engine::Handle<engine::SceneObject> pivot,
    std::int32_t obstacleBounce) {
    if (!pivot) return nullptr;
    DestinationTrajectoryActivity act{effect, pivot, obstacleBounce};
    // Places the effect before the first OnUpdate, so that it doesn't show up elsewhere for a
    // frame.
    act.Update();
    return _activities.Start(std::move(act));
}

void DestinationTrajectorySys::OnUpdate(float) {
    _activities.Visit([](DestinationTrajectoryActivity& act) { act.Update(); });
}

void DestinationTrajectoryActivity::Update() {
    // The effect may be gone before the pivot is; then there is nothing to move.
    if (!VisualEffect) return;
    glm::vec3 end = Pivot->Position();
    bool meetsHero = false;
    FollowShotLine(*Pivot, ObstacleBounce, EndlessLine, Layers::MaskForEnemyProjectiles,
                   [&](const glm::vec3&, const engine::RaycastHit& hit) {
                       // FollowShotLine can't be stopped from here and goes on bouncing, so the
                       // pieces after the hero are ignored. Until he is met, each piece overwrites
                       // the end of the one before.
                       if (meetsHero) return;
                       end = hit.point;
                       meetsHero = hit.collider &&
                                   Layers::Includes(Layers::MaskPlayer, hit.collider->Owner().Layer());
                   });
    // The line runs half a metre above the pivot; only its x and z are used, so the effect lies at
    // height 0.
    VisualEffect.Get()->Transform()->SetPosition({end.x, 0, end.z});
}

}  // namespace game
