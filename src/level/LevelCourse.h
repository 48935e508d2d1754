#pragma once
#include "framework/lifetime/ADisposable.h"
#include "framework/reactive/ReactiveProperty.h"
#include "level/LevelStart.h"

namespace game {

class IGameCtx;
class LevelAnalytics;
class LevelCtx;

// From the first fight to the way out: when the room is cleared, the gates open, the hero leaves, or falls.
class LevelCourse final : public framework::ADisposable {
public:
    LevelCourse(LevelCtx& level, LevelAnalytics& analytics, const LevelStart& start);

    // An enemy has died, or none came.
    void CheckSoon();
    // Once nobody is there and nothing else keeps them shut. The first time counts.
    void OpenGates();
    // wait: lets the hero fall before the game speaks of it.
    void OnPlayerKilled(bool wait);
    void Update();  // once per frame

private:
    void CheckLevelCompleted();
    void OnCleared();
    void ArmExit();
    void CollectAll();
    void OnPlayerWon();
    // No other room is dark.
    bool IsRoadsEnd() const;
    void TellOfRoad();

    LevelCtx& _level;
    IGameCtx& _game;
    LevelAnalytics& _analytics;
    framework::Callback<void(std::int32_t)> _levelDone;
    framework::Callback<void(bool)> _completeJourney;
    framework::ReactiveProperty<bool> _mayLeave;
    bool _completed = false, _gatesOpened = false, _won = false;
    bool _hasMoreToSay = false;  // before the hero may leave
};

}  // namespace game
