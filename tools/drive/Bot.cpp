#include "Bot.h"

#include <algorithm>
#include <climits>
#include <deque>
#include <glm/gtc/constants.hpp>
#include <map>

#include "Fingers.h"
#include "app/GameCtx.h"
#include "app/Program.h"
#include "app/Root.h"
#include "app/RootCtx.h"
#include "combat/traps/TriggerHandler.h"
#include "configuration/constants/Layers.h"
#include "engine/physics/Physics.h"
#include "engine/scene/SceneSystem.h"
#include "engine/ui/Button.h"
#include "engine/ui/Inspection.h"
#include "engine/ui/UiSystem.h"
#include "journey/JourneyCtx.h"
#include "level/triggers/LevelGatesView.h"
#include "run/level/ILevelCtx.h"
#include "ui/window/Windows.h"

namespace {

constexpr float Reach = 200;        // canvas units; farther than any stick goes
constexpr glm::vec2 Rest{0, -480};  // where the thumb lies
constexpr float Speed = 4.6f;       // of the hero, metres per second
constexpr float Step = 0.25f;       // of the search for a way

bool IsFree(glm::vec2 place) {
    engine::Collider* found[1];
    const auto mask = configuration::Constants::Layers::MaskEnemyObstacleSolid;
    return engine::Physics::Get().OverlapSphere({place.x, 0.5f, place.y}, 0.36f, mask, found) == 0;
}

// Whether an arrow gets from one place to the other.
bool IsOpen(glm::vec2 from, glm::vec2 to) {
    const glm::vec2 way = to - from;
    engine::RaycastHit hit;
    const engine::Ray ray{.origin = {from.x, 0.5f, from.y},
                          .direction = glm::normalize(glm::vec3(way.x, 0, way.y)),
                          .length = glm::length(way),
                          .mask = configuration::Constants::Layers::MaskObstacleSolid};
    return !engine::Physics::Get().SphereCast(ray, 0.2f, hit);
}

}  // namespace

void Bot::LetGo(game::Program& program) {
    if (std::exchange(_held, false)) program.Input.Release(Thumb, engine::UiSystem::Get().ToWindow(Rest));
}

void Bot::Move(game::Program& program, glm::vec2 way) {
    if (glm::length(way) < 0.01f) return LetGo(program);
    const auto& ui = engine::UiSystem::Get();
    if (!std::exchange(_held, true)) program.Input.Press(Thumb, ui.ToWindow(Rest));
    program.Input.Move(Thumb, ui.ToWindow(Rest + glm::normalize(way) * Reach));
}

void Bot::Play(game::Program& program) {
    ++_frame;
    const auto game = program.GetRoot().Context()->Game();
    const auto journey = game ? game->Journey() : nullptr;
    const auto level = journey ? journey->Level() : nullptr;
    if (journey && !level && !program.GetRoot().Context()->Windows().AreClosed().Get()) {
        if (_frame % 20 == 0) AnswerWindow(program);  // which way, before there is a room
        return;
    }
    if (!level || std::exchange(_level, level.Get()) != level.Get()) {
        _dangers.Forget();
        return LetGo(program);
    }
    if (program.Frame.TimeScale() == 0) {
        LetGo(program);
        if (_frame % 20 == 0) AnswerWindow(program);
        return;
    }
    _taps.clear();
    _dangers.Look(*level);
    // A touch that began on something else never reaches the stick.
    if (_frame % 60 == 0) return LetGo(program);
    Move(program, Choose(*level));
}

bool Bot::Tap(game::Program& program, const engine::SceneObject& button) {
    try {
        const auto place = engine::TouchPixel(button);
        program.Input.Press(Finger, place);
        program.Input.Release(Finger, place);
        return true;
    } catch (const engine::GameError&) {  // covered by something else
        return false;
    }
}

// Taps the first button in front that can be tapped; another one when that leads to nothing, such as a film
// that never comes.
void Bot::AnswerWindow(game::Program& program) {
    std::vector<engine::Button*> buttons;
    engine::SceneSystem::Get().Root().GetComponentsInChildren(buttons);
    engine::UiSystem::Get().Layout();
    for (const int patience : {10, INT_MAX}) {
        for (auto button = buttons.rbegin(); button != buttons.rend(); ++button) {
            const auto& tapped = (*button)->Owner();
            if (_taps[&tapped] >= patience || !(*button)->CanClick() || !Tap(program, tapped)) continue;
            ++_taps[&tapped];
            return;
        }
    }
}

glm::vec2 Bot::Choose(game::ILevelCtx& level) {
    const auto pivot = level.PlayerPivotRefComp().Val;
    if (!pivot) return {};
    const glm::vec2 hero = OnGround(pivot->Position());
    if (level.EnemiesCount() == 0) {
        // The tutorial's light first, wherever he has passed it.
        if (const auto* light = engine::SceneSystem::Get().Root().Find("TutorialTrigger"))
            return WayTo(hero, OnGround(light->Position()));
        if (!_gates) {
            std::vector<game::LevelGatesView*> gates;
            engine::SceneSystem::Get().Root().GetComponentsInChildren(gates, true);
            if (!gates.empty()) _gates = gates[0];
        }
        if (!_gates || !_gates->FinalTrigger) return {};
        return WayTo(hero, OnGround(_gates->FinalTrigger->Owner().Position()));
    }
    if (_frame % 6 == 0) _way = ChooseInFight(level, hero);
    return _way;
}

// Of all ways to go, and of standing still, the one that costs least.
glm::vec2 Bot::ChooseInFight(game::ILevelCtx& level, glm::vec2 hero) {
    constexpr int Ways = 16;
    constexpr float NotShooting = 0.2f, Turning = 0.1f, Crowded = 0.1f, Detour = 0.4f;  // in hits
    constexpr float Near = 3.5f, Range = 9, Ahead = 0.6f;                               // metres, seconds
    std::vector<glm::vec2> enemies;
    level.IterateOverAbilityTargets([&](game::IAbilityTarget& enemy) {
        if (enemy.IsAlive() && enemy.Pivot()) enemies.push_back(OnGround(enemy.Pivot()->Position()));
    });
    if (enemies.empty()) return {};
    // He goes after one until that is done with: between two he would turn back and forth for ever.
    _prey = *std::ranges::min_element(enemies, {}, [&](glm::vec2 enemy) {
        return glm::distance(enemy, hero) + glm::distance(enemy, _prey);
    });
    // Where nothing happens for long, a corner stops the arrows, or thorns stop him: he goes there all the
    // same.
    if (std::exchange(_enemies, level.EnemiesCount()) != _enemies) _lastChange = _frame;
    const bool isBored = !level.IsBossLevel() && _frame - _lastChange > 15 * 60 && _frame % 600 < 300;
    const float detour = isBored ? 5 * Detour : Detour;
    const bool canShoot = !isBored && std::ranges::any_of(enemies, [&](glm::vec2 enemy) {
        return glm::distance(hero, enemy) < Range && IsOpen(hero, enemy);
    });
    const glm::vec2 step = canShoot ? glm::vec2(0) : WayTo(hero, _prey);
    const glm::vec2 goal = step == glm::vec2(0) ? step : glm::normalize(step);
    const auto costOf = [&](glm::vec2 way) {
        float cost = _dangers.Of(hero, way * Speed);
        const glm::vec2 there = hero + way * (Speed * Ahead);
        for (const glm::vec2 enemy : enemies)
            cost += Crowded * std::max(0.0f, Near - glm::distance(enemy, there));
        if (!canShoot) cost += detour * (1 - glm::dot(way, goal));
        if (canShoot && way != glm::vec2(0)) cost += NotShooting;
        return cost + (way == _way ? 0 : Turning);
    };
    std::vector<glm::vec2> ways{{0, 0}, goal};
    for (int i = 0; i < Ways; ++i) {
        const float turn = glm::two_pi<float>() * static_cast<float>(i) / Ways;
        const glm::vec2 way(std::cos(turn), std::sin(turn));
        if (IsFree(hero + way * 0.4f) && IsFree(hero + way * 1.0f)) ways.push_back(way);
    }
    return *std::ranges::min_element(ways, {}, costOf);
}

// The next step of the shortest way around what stands there; looked for anew twice a second.
glm::vec2 Bot::WayTo(glm::vec2 from, glm::vec2 to) {
    if (_road.empty() || _goal != to || _frame % 30 == 0) {
        using Cell = std::pair<int, int>;
        const auto place = [&](Cell cell) {
            return from + Step * glm::vec2(static_cast<float>(cell.first), static_cast<float>(cell.second));
        };
        std::map<Cell, Cell> cameFrom{{{0, 0}, {0, 0}}};
        std::deque<Cell> open{{0, 0}};
        Cell nearest{0, 0};
        while (!open.empty() && cameFrom.size() < 20000) {
            const Cell cell = open.front();
            open.pop_front();
            if (glm::distance(place(cell), to) < glm::distance(place(nearest), to)) nearest = cell;
            if (glm::distance(place(cell), to) < Step) break;
            for (const auto& [x, y] :
                 {Cell{1, 0}, {0, 1}, {-1, 0}, {0, -1}, {1, 1}, {-1, 1}, {1, -1}, {-1, -1}}) {
                const Cell next{cell.first + x, cell.second + y};
                if (cameFrom.contains(next) || !IsFree(place(next)) || _dangers.IsThorny(place(next)))
                    continue;
                cameFrom[next] = cell;
                open.push_back(next);
            }
        }
        _road = {to};
        for (Cell cell = nearest; cell != Cell{0, 0}; cell = cameFrom[cell]) _road.push_back(place(cell));
        _goal = to;
    }
    while (_road.size() > 1 && glm::distance(from, _road.back()) < 0.3f) _road.pop_back();
    return _road.back() - from;
}
