#pragma once
#include "Diary.h"
#include "app/GameCtx.h"
#include "journey/JourneyCtx.h"

namespace game {
class IMetaState;
}

// Watches a game and writes into a diary what the player earns. Doesn't ask the profile about it, except for
// gems: those that are found in a room are in the profile at once.
class Witness {
public:
    Witness(framework::Ref<game::GameCtx> game, Diary& diary);

    // After each frame, and before anything is saved.
    void Look();
    // Nobody is left to fight in the last room, or the hero has died for good.
    bool SeesTheEnd() const { return _end; }

private:
    void Enter();
    void OnRunEnds(bool won);

    framework::Ref<game::GameCtx> _game;
    Diary& _diary;
    framework::Ref<game::JourneyCtx> _run;
    framework::Ref<game::ILevelCtx> _level;
    Counts _bag;
    int _gems = 0;
    bool _end = false, _over = false;
    framework::Subscription _kills;
    engine::Connection _log;
};

// All that a diary knows about.
Counts OwnedBy(const game::IMetaState& profile);
