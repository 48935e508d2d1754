#pragma once
#include <optional>

#include "enemies/movements/AMovement.h"

namespace game {

// Vanishes, and stands somewhere else.
class Teleport final : public AMovement {
public:
    using AMovement::AMovement;
    Step Run() override;

private:
    std::optional<glm::vec3> PickTeleportPoint() const;
    bool IsGood(const glm::vec3& point, const glm::vec3& hero) const;
    std::shared_ptr<framework::IDisposable> StartEffect(const glm::vec3& position) const;
};

}  // namespace game
