#pragma once
#include "framework/lifetime/ADisposable.h"
#include "meta/analytics/AnalyticsController.h"

namespace game {

class IGameCtx;
class ILevelCtx;

// Reports to analytics what happens in a level, for the kind of run that it belongs to.
class LevelAnalytics final : public framework::ADisposable {
public:
    using PlayerAbilityId = configuration::PlayerAbilityId;
    using Abilities = AnalyticsController::Abilities;

    // The level starts now.
    explicit LevelAnalytics(ILevelCtx& level);

    // From now to the level's end.
    void StartTrackFPS();
    void TrackPlayerDead();
    void TrackGatesOpened();
    void TrackLevelCompleted();

    // ---- choices; `source` says how the offer came about ----
    void TrackAbilityRolled(const Abilities& before, const Abilities& offer, const std::string& source);
    void TrackAbilitySelected(const Abilities& offer, PlayerAbilityId selected, const std::string& source);
    void TrackAngel(PlayerAbilityId ability, bool accepted);
    void TrackDevil(PlayerAbilityId ability, bool accepted);
    // spinType: "Free", "Ad" or "Hard".
    void TrackRouletteRoll(const std::string& spinType, std::int32_t spinNumber, const std::string& reward);

protected:
    void OnDispose() override;

private:
    RunPlace Place() const;
    LevelFacts Facts() const;

    ILevelCtx& _level;
    IGameCtx& _game;
    AnalyticsController& _analytics;
    double _startedTime;  // game time, seconds
    float _hpStarted;
    bool _wasKilled = false;
    std::int64_t _fpsSum = 0;
    std::int32_t _fpsSamples = 0;
};

}  // namespace game
