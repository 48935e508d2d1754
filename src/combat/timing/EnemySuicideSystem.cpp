/*
 * Ends an enemy's watch once the hero is within its radius or its timer has run out; without a
 * hero the timers stand still too.
 */
#include "combat/timing/EnemySuicideSystem.h"

namespace game {

Activity EnemySuicideSystem::StartEnemySuicideActivity(engine::Handle<HitHandler> enemy, float suicideRadius,
                                                       float suicideTimer, framework::Action startDead) {
    return _activities.Start({enemy, suicideRadius, suicideTimer, std::move(startDead)});
}

void EnemySuicideSystem::OnUpdate(float deltaTime) {
    if (!_player.Val) return;
    _activities.Visit([&](SuicideWatch& watch) {
        watch.time += deltaTime;
        const float distance = glm::distance(_player.Val->Position(), watch.enemy->Owner().Position());
        const bool isDue =
            (watch.radius > 0 && distance <= watch.radius) || (watch.timer > 0 && watch.time >= watch.timer);
        // True keeps the watch: an enemy that is due but has no actual hit handler is asked again
        // in the next update.
        return !isDue || !watch.enemy->ActualHitHandler();
    });
}

void EnemySuicideSystem::Dispose() {
    // OnEnd() skips an empty startDead, so it must be emptied before the watches are ended.
    _activities.Visit([](SuicideWatch& watch) { watch.startDead = nullptr; });
    AActivitySystem::Dispose();
}

}  // namespace game
