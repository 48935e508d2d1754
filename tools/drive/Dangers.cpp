/*
 * Turns what moves in a room into a list of dangers and tells what a walk through them would cost.
 * Look rebuilds the list from shots, enemies, traps and the hero's loss of health; Of and IsThorny
 * only read it, so they answer for the last Look. Speeds come from Follow, which compares a
 * thing's place with that of the Look before and takes the two to be one frame apart. If Look came
 * less often, everything would seem faster than it is.
 */
#include "Dangers.h"

#include <algorithm>

#include "combat/feedback/VisualEffectView.h"
#include "combat/projectiles/InstancedProjectileRendererService.h"
#include "combat/traps/TriggerHandler.h"
#include "configuration/GameConfiguration.h"
#include "configuration/rules/RowKey.h"
#include "enemies/EnemyView.h"
#include "engine/scene/SceneSystem.h"
#include "run/IEnemyCtx.h"
#include "run/IJourneyCtx.h"
#include "run/level/ILevelCtx.h"
#include "services/IGameCtx.h"

namespace {

constexpr float FrameTime = 1.0f / 60;
constexpr int Notice = 12;       // frames
constexpr float Hero = 0.4f;     // his radius, metres
constexpr float Sight = 0.8f;    // how far he looks ahead, seconds
constexpr float Glance = 0.08f;  // between two moments that he thinks of

// Projects the point on the line along `reach` and clamps to its ends. For the point (3, 1) and a
// reach of (2, 0) from the origin, part is 6 / 4, held at 1, so the distance is 1.41, from the end
// (2, 0). Without a reach there is nothing to divide by, and `from` alone counts.
float Distance(glm::vec2 point, glm::vec2 from, glm::vec2 reach) {
    const float length = glm::dot(reach, reach);
    const float part = length > 0 ? std::clamp(glm::dot(point - from, reach) / length, 0.0f, 1.0f) : 0;
    return glm::distance(point, from + reach * part);
}

// Whether he strikes along the way that he faces when he begins to wind up.
bool StrikesAhead(const game::IEnemyCtx& enemy) {
    const auto& rules = enemy.LevelCtx().JourneyCtx().GameCtx().GameConfig().Logic().Enemies;
    return std::ranges::any_of(enemy.EnemyConfig().Attack.Entries, [&](const auto& entry) {
        const auto* attack = rules.Attacks.Find(configuration::RowKey(entry.Value));
        return attack && (attack->Archetype == "Charge" || attack->Archetype == "DamageJet" ||
                          attack->Archetype == "BurstInDirection");
    });
}

}  // namespace

void Dangers::Look(game::ILevelCtx& level) {
    // Filled once and kept until Forget empties it with everything else, so the rules are read
    // again for a new room.
    if (_shots.empty()) {
        const auto& rules = level.JourneyCtx().GameCtx().GameConfig().Logic();
        _shots = {"meteor_mark", "flamethrower_trap"};
        for (const auto& [name, enemy] : rules.Enemies.Enemies) {
            for (const auto& view : enemy.ProjectileView) _shots.insert(configuration::RowKey(view));
        }
        for (const auto& [name, shot] : rules.Projectiles.Behaviours) _shots.insert(shot.ChildView);
        for (const auto& [name, after] : rules.Enemies.AttackPostEffects) _shots.insert(after.ProjectileView);
    }
    // What isn't seen in this frame drops out of the memory. When it turns up again it counts as
    // new, without speed.
    _before = std::exchange(_now, {});
    _dangers.clear();
    _thorns.clear();
    level.CommandBufferProjectileRenderer().Visit(
        [this](const game::IProjectileView& shot) { LookAtShot(shot); });
    level.IterateOverAbilityTargets([this](game::IAbilityTarget& enemy) { LookAtEnemy(enemy); });
    LookAtTraps();
    FeelPain(level);
}

// Nobody sees everything that hurts.
void Dangers::FeelPain(game::ILevelCtx& level) {
    constexpr float Size = 0.8f;  // metres
    constexpr int Minds = 90;     // frames
    const std::int32_t health = level.JourneyCtx().PlayerHp()->Hp();
    // The exchange stores the new health whether it fell or rose, so that one loss is felt once.
    if (health < std::exchange(_health, health)) {
        _sore = OnGround(level.PlayerPivotRefComp().Val->Position());
        _soreFrames = Minds;
    }
    if (--_soreFrames > 0) _dangers.push_back({.place = _sore, .radius = Size});
}

// A new thing has speed 0 and 0 frames. From the second sighting on, 0.05 metres in a frame make 3
// metres per second. The result lies in _now and holds until the next Look.
const Dangers::Seen& Dangers::Follow(std::uintptr_t thing, glm::vec2 place, float arc) {
    constexpr float Leap = 0.6f;  // metres in a frame: it is another one, or was put there
    Seen& now = _now[thing];
    now = {.place = place, .arc = arc};
    const auto before = _before.find(thing);
    if (before == _before.end() || glm::distance(before->second.place, place) > Leap) return now;
    now.velocity = (place - before->second.place) / FrameTime;
    now.arcSpeed = (arc - before->second.arc) / FrameTime;
    now.frames = before->second.frames + 1;
    return now;
}

void Dangers::LookAtShot(const game::IProjectileView& shot) {
    constexpr float Small = 0.2f, Splash = 1;  // metres
    if (!_shots.contains(shot.View())) return;
    const float arc = shot.ParabolicCoordinate();
    const glm::vec2 place = OnGround(shot.Position());
    // Must come before the check of frames, which could otherwise never grow. A shot is noticed at
    // its thirteenth sighting in a row, 0.2 seconds after the first.
    const Seen& seen = Follow(reinterpret_cast<std::uintptr_t>(&shot), place, arc);
    if (seen.frames < Notice) return;
    const glm::vec3 scale = shot.Scale();
    if (seen.arcSpeed > 0) {  // thrown: what counts is where it comes down
        // The arc is taken to end at 1. At 0.4, growing by 1.2 a second, it lands in 0.5 seconds;
        // at 4 metres per second that is 2 metres further on, and the danger there lasts from 0.3
        // to 0.6 seconds from now.
        const float lands = (1 - arc) / seen.arcSpeed;
        _dangers.push_back({.place = place + seen.velocity * lands,
                            .radius = Splash,
                            .begins = lands - 0.2f,
                            .ends = lands + 0.1f});
    } else if (scale.z > 2 * scale.x) {  // a jet
        _dangers.push_back(
            {.place = place, .radius = scale.x / 2, .reach = OnGround(shot.Direction()) * scale.z});
    } else {
        _dangers.push_back({.place = place, .velocity = seen.velocity, .radius = arc == 1 ? scale.x : Small});
    }
}

void Dangers::LookAtEnemy(const game::IAbilityTarget& enemy) {
    constexpr float Rush = 7, Width = 0.6f;  // metres
    const auto view = enemy.EnemyView();
    if (!enemy.IsAlive() || !view) return;
    const auto pivot = enemy.Pivot();
    const glm::vec2 place = OnGround(pivot->Position());
    const Seen& seen = Follow(static_cast<std::uintptr_t>(enemy.HitHandler()->GetId()), place);
    _dangers.push_back({.place = place, .velocity = seen.velocity, .radius = view->MeleeRadius()});
    const bool windsUp = view->Animator && view->Animator->StateName().starts_with("Cast");
    // The cast throws for a target that is no IEnemyCtx; it is tried only during a wind-up.
    if (windsUp && StrikesAhead(dynamic_cast<const game::IEnemyCtx&>(enemy))) {
        _dangers.push_back({.place = place,
                            .radius = std::max(Width, view->MeleeRadius()),
                            .reach = OnGround(pivot->Forward()) * Rush,
                            .begins = 0.3f});
    }
}

// Also puddles, which are effects like any other. To search the whole room takes time.
void Dangers::FindTraps() {
    std::vector<game::TriggerHandler*> traps;
    std::vector<game::VisualEffectView*> effects;
    const auto& root = engine::SceneSystem::Get().Root();
    root.GetComponentsInChildren(traps);
    root.GetComponentsInChildren(effects);
    std::erase_if(traps, [](auto* trap) { return !trap->Damage; });
    std::erase_if(effects, [](auto* effect) { return effect->Owner().Name() != "puddle_slime"; });
    _traps.assign(traps.begin(), traps.end());
    _puddles.assign(effects.begin(), effects.end());
}

void Dangers::LookAtTraps() {
    constexpr float Size = 0.5f;  // metres
    // Searches in the first Look and every twelfth after it. In between a trap may vanish or be
    // switched off, hence the check of each handle before use.
    if (_frame++ % Notice == 0) FindTraps();
    const auto isThere = [](const auto& found) { return found && found->Owner().ActiveInHierarchy(); };
    for (const auto& trap : _traps) {
        if (!isThere(trap)) continue;
        const glm::vec2 place = OnGround(trap->Owner().Position());
        const Seen& seen = Follow(reinterpret_cast<std::uintptr_t>(trap.Get()), place);
        _dangers.push_back({.place = place, .velocity = seen.velocity, .radius = Size});
        // Compared exactly: what moved since the last frame is a danger but no thorn.
        if (seen.velocity == glm::vec2(0)) _thorns.push_back(place);
    }
    for (const auto& puddle : _puddles) {
        if (!isThere(puddle)) continue;
        _dangers.push_back(
            {.place = OnGround(puddle->Owner().Position()), .radius = puddle->Owner().LossyScale().x - 0.5f});
    }
}

bool Dangers::IsThorny(glm::vec2 place) const {
    constexpr float Reach = 0.8f;  // metres
    return std::ranges::any_of(_thorns, [&](glm::vec2 thorn) { return glm::distance(thorn, place) < Reach; });
}

float Dangers::Of(glm::vec2 from, glm::vec2 velocity) const {
    constexpr float Margin = 0.35f;  // metres; what passes so near is still frightening
    constexpr float Moments = Sight / Glance;
    float hits = 0;
    for (const Danger& danger : _dangers) {
        float worst = 0, sum = 0;
        for (float time = 0; time < Sight; time += Glance) {
            if (time < danger.begins || time > danger.ends) continue;
            const glm::vec2 there = danger.place + danger.velocity * time;
            const float gap = Distance(from + velocity * time, there, danger.reach) - danger.radius - Hero;
            if (gap > Margin) continue;
            // A real touch counts 1, a near miss at most 0.4: a gap of 0.175 metres gives 0.2.
            // Both fade with time, to nearly half at the end of what he looks ahead.
            const float touch = (gap < 0 ? 1 : 0.4f * (1 - gap / Margin)) * (1 - 0.5f * time / Sight);
            worst = std::max(worst, touch);
            sum += touch;
        }
        hits += worst + 2 * sum / Moments;  // whoever stays in it is hit again
    }
    return hits;
}
