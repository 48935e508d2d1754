/*
 * Measures a run frame by frame: its time, the health lost, the stage reached, the falls and who
 * struck last. The end is reported by a subscription; the rest is read in Look, which has to be
 * called once a frame because several counts are in frames. When the room differs from the one
 * held, the last foe is forgotten and the subscription to hits moves to the new room.
 */
#include "RunWatch.h"

#include <algorithm>

#include "enemies/EnemyCtx.h"
#include "engine/core/GameError.h"
#include "journey/JourneyCtx.h"
#include "level/LevelCtx.h"
#include "run/IEnemyCtx.h"

RunWatch::RunWatch(game::JourneyCtx& run) : _run(run) {
    Seen.stage = run.CurrentLevelIndex();
    _end = run.OnJourneyCompleted.Subscribe([this](bool completed) {
        Ended = true;
        Seen.won = completed;
    });
}

void RunWatch::Look(float seconds) {
    Seen.seconds += seconds;
    SecondsInRoom += seconds;
    if (_run.Level() && _room != _run.Level()) LookAtRoom();
    const auto& health = *_run.PlayerHp();
    const float share = static_cast<float>(health.Hp()) / static_cast<float>(health.MaxHp());
    // Only drops are added up, and healing takes nothing off: from 0.8 to 0.5, up to 0.9 and down
    // to 0.6 makes 0.3 + 0.3 = 0.6. The first look adds nothing, since health starts at 0.
    Seen.lost += std::max(0.0f, Seen.health - share);
    Seen.health = share;
    Seen.lowest = std::min(Seen.lowest, share);
    if (std::exchange(Seen.stage, _run.CurrentLevelIndex()) != Seen.stage) SecondsInRoom = 0;
    FramesDead = health.Dead() ? FramesDead + 1 : 0;
    // True only in the first frame of a death, so a hero who lies there for long is noted once.
    if (FramesDead == 1) Seen.falls += ", fell in room " + std::to_string(Seen.stage) + " to " + _foe;
    if (!_run.Level()) return;
    LookAtEnemies();
    _bystander.Look(dynamic_cast<game::LevelCtx&>(*_run.Level()), seconds);
}

void RunWatch::LookAtRoom() {
    _room = _run.Level();
    _foe = "a trap";
    if (Seen.walls.empty()) Seen.walls = _room->LevelConfig().LevelObjectsConfig;
    _hits = _room->PlayerHitByEnemy.Subscribe([this](game::IAbilityTarget& enemy) {
        if (const auto* known = dynamic_cast<game::IEnemyCtx*>(&enemy)) _foe = known->EnemyConfig().Name;
    });
}

void RunWatch::LookAtEnemies() {
    constexpr int Patience = 10;  // frames; he falls in this one or the next
    std::string undead;
    _room->IterateOverAbilityTargets([&](game::IAbilityTarget& target) {
        const auto* enemy = dynamic_cast<game::EnemyCtx*>(&target);
        if (enemy && enemy->IsAlive() && enemy->Health().Dead()) undead = enemy->EnemyConfig().Name;
    });
    _framesUndead = undead.empty() ? 0 : _framesUndead + 1;
    if (_framesUndead > Patience) {
        throw engine::GameError(undead + " lives without health in stage " + std::to_string(Seen.stage) +
                                " of " + _run.CurrentChapterConfig().Name);
    }
}
