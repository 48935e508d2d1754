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
                                                std::int32_t obstacleBounce, AttackLane lane) {
    lane.Width = std::max(_leastWidth, lane.Width);
    return pivot ? _activities.Start({pivot, obstacleBounce, lane}) : nullptr;
}

void TrajectorySys::OnUpdate(float) {
    _activities.Visit([&](const TrajectoryActivity& act) {
        const std::uint32_t obstacles = act.Lane.StopsAtWalls ? Layers::MaskObstacleSolid : 0;
        FollowShotLine(*act.Transform, act.ObstacleBounce, act.Lane.Reach, obstacles,
                       [&](const glm::vec3& from, const engine::RaycastHit& hit) {
                           const glm::vec3 way(hit.point.x - from.x, 0, hit.point.z - from.z);
                           const glm::mat4 place = glm::translate(glm::mat4(1), {from.x, Height, from.z}) *
                                                   glm::mat4_cast(engine::LookRotation(way));
                           AddStrip(place, act.Lane.Width, hit.distance);
                       });
    });
    _lines.Draw();
}

// The look's parts in their order: the strip itself, its edges and its middle.
void TrajectorySys::AddStrip(const glm::mat4& place, float width, float length) {
    _lines.Places.push_back(glm::scale(place, {width, 1, length}));
    for (const float side : {-width / 2, width / 2, 0.0f}) {
        _lines.Places.push_back(glm::scale(glm::translate(place, {side, 0, 0}), {1, 1, length}));
    }
}

}  // namespace game
