#pragma once
#include "configuration/rules/Enemies.h"
#include "enemies/EnemyView.h"
#include "run/stats/References.h"

namespace game {

// Where an enemy goes, and what he feels around him. Whoever moves him reads the direction that stands here.
// Metres.
class EnemyHeading {
public:
    EnemyHeading(const EnemyView& view, configuration::EnemyType type, const PivotRefComp& hero);

    const std::shared_ptr<DirectionComp>& Direction() const { return _direction; }

    void UpdateDirectionRandom();  // free for a while, if possible
    void UpdateDirectionToPlayer();
    void UpdateDirectionFromPlayer();
    void TurnToPlayer(float degrees);  // at most that far
    // At an obstacle ahead: back to about where the hero is, or anywhere if that way is closed.
    void UpdateDirectionMirrored();
    void UpdateDirection(const glm::vec3& targetPoint);  // turns him at once

    bool CheckWall() const;
    // The hero is that near, and nothing stands between them.
    bool CanReachPlayer(float distance) const;
    // Seconds that he can go straight on, with plenty to spare; 0 when nothing stands there.
    float CalculateWalkDuration(float speed) const;

private:
    glm::vec3 Position() const { return _pivot->Position(); }
    // Metres to the next obstacle; he doesn't look far.
    float FreeWayAlong(const glm::vec3& direction) const;

    engine::Handle<engine::SceneObject> _pivot;
    const PivotRefComp& _hero;
    std::shared_ptr<DirectionComp> _direction = std::make_shared<DirectionComp>();
    float _radius, _height;
    std::uint32_t _obstacles;
};

}  // namespace game
