#include "RunWatch.h"

#include <algorithm>

#include "journey/JourneyCtx.h"
#include "run/IEnemyCtx.h"
#include "run/level/ILevelCtx.h"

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
    Seen.lost += std::max(0.0f, Seen.health - share);
    Seen.health = share;
    Seen.lowest = std::min(Seen.lowest, share);
    if (std::exchange(Seen.stage, _run.CurrentLevelIndex()) != Seen.stage) SecondsInRoom = 0;
    FramesDead = health.Dead() ? FramesDead + 1 : 0;
    if (FramesDead == 1) Seen.falls += ", fell in room " + std::to_string(Seen.stage) + " to " + _foe;
}

void RunWatch::LookAtRoom() {
    _room = _run.Level();
    _foe = "a trap";
    if (Seen.walls.empty()) Seen.walls = _room->LevelConfig().LevelObjectsConfig;
    _hits = _room->PlayerHitByEnemy.Subscribe([this](game::IAbilityTarget& enemy) {
        if (const auto* known = dynamic_cast<game::IEnemyCtx*>(&enemy)) _foe = known->EnemyConfig().Name;
    });
}
