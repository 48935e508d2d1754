#pragma once
#include <glm/glm.hpp>
#include <map>
#include <vector>

#include "Dangers.h"

namespace engine {
class SceneObject;
}
namespace game {
class ILevelCtx;
class JourneyCtx;
class LevelGatesView;
class Program;
}  // namespace game

// A decent player: steps out of the way of what it sees coming, stands still to shoot, walks to the exit, and
// takes what a window offers. Uses its fingers only, like everybody.
class Bot {
public:
    // Before each frame.
    void Play(game::Program& program);
    void LetGo(game::Program& program);
    // False when a finger doesn't reach it.
    static bool Tap(game::Program& program, const engine::SceneObject& button);

private:
    void AnswerWindow(game::Program& program);
    void Move(game::Program& program, glm::vec2 way);
    glm::vec2 Choose(game::ILevelCtx& level);
    glm::vec2 ChooseInFight(game::ILevelCtx& level, glm::vec2 hero);
    glm::vec2 WayTo(glm::vec2 from, glm::vec2 to);

    int _frame = 0;
    bool _held = false;
    std::map<const engine::SceneObject*, int> _taps;  // of buttons since the fight stopped; only compared
    const game::ILevelCtx* _level = nullptr;          // the last one played; only compared
    engine::Handle<game::LevelGatesView> _gates;
    Dangers _dangers;
    int _enemies = 0, _lastChange = 0;  // how many there are, and the frame since when
    glm::vec2 _way{0};                  // that it chose last
    glm::vec2 _prey{0};                 // where the enemy is that it goes after
    std::vector<glm::vec2> _road;       // ends at the goal
    glm::vec2 _goal{0};
};
