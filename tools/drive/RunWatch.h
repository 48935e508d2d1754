#pragma once
#include <string>

#include "RoomWatch.h"
#include "framework/lifetime/IDisposable.h"
#include "framework/lifetime/Ref.h"

namespace game {
class ILevelCtx;
class JourneyCtx;
}  // namespace game

struct Played {
    bool won = false;
    float seconds = 0;
    float health = 0;   // share of it that was left
    float lowest = 1;   // of it, on the way
    float lost = 0;     // of it, in all
    int stage = 0;      // that was reached
    std::string walls;  // the file of the first room
    std::string falls;  // where, and who had hit the hero last
};

// What becomes of a run, seen from outside.
class RunWatch {
public:
    explicit RunWatch(game::JourneyCtx& run);
    // After each frame. Throws GameError when an enemy lives on without health, and as RoomWatch does.
    void Look(float seconds);

    Played Seen;
    bool Ended = false;
    float SecondsInRoom = 0;
    int FramesDead = 0;  // some abilities bring him back at once

private:
    void LookAtRoom();
    void LookAtEnemies();

    game::JourneyCtx& _run;
    framework::Subscription _end, _hits;
    framework::Ref<game::ILevelCtx> _room;
    RoomWatch _bystander;
    std::string _foe;
    int _framesUndead = 0;
};
