#include "combat/feedback/TrajectorySys.h"

#include <algorithm>
#include <glm/gtc/matrix_transform.hpp>

#include "combat/feedback/ShotLine.h"
#include "configuration/constants/Layers.h"
#include "configuration/view/EnemiesViewConfiguration.h"
#include "engine/core/Rotations.h"

namespace game {

namespace Layers = configuration::Constants::Layers;

namespace {

constexpr float Height = 0.03f;  // above the ground

}  // namespace

TrajectorySys::TrajectorySys(const configuration::EnemiesViewConfiguration& configuration)
    : _lines(configuration.TrajectoryMesh, configuration.TrajectoryMaterial, Layers::LayerTransparent),
      _leastWidth(configuration.TrajectoryWidth) {}

Activity TrajectorySys::StartTrajectoryActivity(engine::Handle<engine::SceneObject> pivot,
                                                std::int32_t obstacleBounce, float reach, float width) {
    return pivot ? _activities.Start({pivot, obstacleBounce, reach, std::max(_leastWidth, width)}) : nullptr;
}

void TrajectorySys::OnUpdate(float) {
    _activities.Visit([&](const TrajectoryActivity& act) {
        FollowShotLine(*act.Transform, act.ObstacleBounce, act.Reach, Layers::MaskObstacleSolid,
                       [&](const glm::vec3& from, const engine::RaycastHit& hit) {
                           const glm::vec3 way(hit.point.x - from.x, 0, hit.point.z - from.z);
                           const glm::mat4 place = glm::translate(glm::mat4(1), {from.x, Height, from.z}) *
                                                   glm::mat4_cast(engine::LookRotation(way));
                           _lines.Places.push_back(glm::scale(place, {act.Width, 1, hit.distance}));
                       });
    });
    _lines.Draw();
}

}  // namespace game
