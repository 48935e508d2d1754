#pragma once
#include <optional>

#include "enemies/steps/AEnemyBehaviour.h"

namespace game {

// Vanishes from where he was hurt, and arrives elsewhere, away from the hero.
class Escape final : public AEnemyBehaviour {
public:
    using AEnemyBehaviour::AEnemyBehaviour;
    Step Run();

private:
    std::optional<glm::vec3> PickPlace() const;
};

}  // namespace game
