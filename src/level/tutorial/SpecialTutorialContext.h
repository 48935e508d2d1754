#pragma once
#include <string>
#include <vector>

#include "framework/lifetime/Lent.h"
#include "run/IVisualEffectActivity.h"

namespace game {

class LevelCtx;

// The first level of all: from light to light, at each of them an enemy, then the gates.
class SpecialTutorialContext {
public:
    // queue: "spawn point:radius" for each step, separated by ";". What can't be played is logged and left
    // out. `enemies`: by spawn point.
    SpecialTutorialContext(LevelCtx& level, const std::string& queue, std::vector<std::string> enemies);

    bool Completed() const { return _step >= _steps.size(); }
    // The step's enemy has fallen, or can't come.
    void OnEnemyGone();

private:
    struct Step {
        std::size_t Point;
        float Radius;  // metres
    };
    void Begin();
    void OnReached();
    glm::vec3 PlaceAhead(const glm::vec3& light) const;

    LevelCtx& _level;
    std::vector<std::string> _enemies;
    std::vector<Step> _steps;
    std::size_t _step = 0;
    framework::Lent<IVisualEffectActivity> _light;
};

}  // namespace game
