#pragma once
#include <optional>

#include "enemies/movements/AMovement.h"

namespace game {

// Leaps over everything in his way, to a free place.
class Jump final : public AMovement {
public:
    using AMovement::AMovement;
    Step Run() override;

private:
    using Point = std::optional<glm::vec3>;

    Point PickJumpPoint() const;
    Point PickLandingPoint(float distance) const;
    Point PickClosestToPlayerLandingPoint(float distance) const;
    bool IsWayFree(const glm::vec3& point) const;
};

}  // namespace game
