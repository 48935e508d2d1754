#pragma once
#include <string>
#include <vector>

#include "configuration/rules/PlayerAbilityId.h"
#include "configuration/rules/TalentKinds.h"
#include "profile/Enumerations.h"
#include "profile/items/Item.h"
#include "run/RunPlace.h"

namespace game {

// Where in a run something happens. Health from 0 to 1.
struct LevelFacts {
    int32_t LevelIndex = 0;
    std::string Layout;
    float HpPercentStarted = 0;
    float HpPercentEnded = 0;
    std::vector<configuration::PlayerAbilityId> Abilities;  // of the run
};

// Tells analytics what happens, with all that they want to know about the player.
class IAnalyticsController {
public:
    using PlayerAbilityId = configuration::PlayerAbilityId;
    using Abilities = std::vector<PlayerAbilityId>;
    using Text = const std::string&;

    virtual ~IAnalyticsController() = default;

    // ---- a run; that of the tutorial isn't reported
    virtual void OnRunStarted(const RunPlace& run) = 0;  // saves
    // `duration` in seconds.
    virtual void OnRunEnded(const RunPlace& run, int32_t stagesCompleted, bool completed,
                            const Abilities& abilities, float duration) = 0;
    virtual void OnRunExited(const RunPlace& run, int32_t stagesCompleted, const Abilities& abilities) = 0;
    virtual void OnLevelStarted(const RunPlace& run, const LevelFacts& level) = 0;
    virtual void OnLevelClean(const RunPlace& run, const LevelFacts& level, bool wasKilled) = 0;
    virtual void OnLevelCompleted(const RunPlace& run, const LevelFacts& level, bool wasKilled) = 0;
    virtual void OnDead(const RunPlace& run, const LevelFacts& level) = 0;
    virtual void OnFPS(const RunPlace& run, const LevelFacts& level, int32_t fps) = 0;
    virtual void OnAbilityRoll(const RunPlace& run, const LevelFacts& level, const Abilities& rerolled,
                               const Abilities& selection, Text source) = 0;
    virtual void OnAbilitySelected(const RunPlace& run, const LevelFacts& level, const Abilities& selection,
                                   PlayerAbilityId selected, Text source) = 0;
    virtual void OnAngel(const RunPlace& run, const LevelFacts& level, PlayerAbilityId ability,
                         bool accepted) = 0;
    virtual void OnDevil(const RunPlace& run, const LevelFacts& level, PlayerAbilityId ability,
                         bool accepted) = 0;
    // `spinType`: "Free", "Ad" or "Hard".
    virtual void OnRoulette(const RunPlace& run, const LevelFacts& level, Text spinType, int32_t spinNumber,
                            Text reward) = 0;

    // ---- the tutorial; `step` is its level
    virtual void OnTutorialBegin(int32_t step) = 0;
    virtual void OnTutorialCompleted(int32_t step) = 0;
    virtual void OnTutorialEnd(int32_t step) = 0;

    // ---- between runs
    virtual void OnTalentReceived(configuration::Talent talent) = 0;
    virtual void OnItemUpgraded(IItemState& item) = 0;
    virtual void OnItemFused(IItemState& item) = 0;
    virtual void OnHeroExpeditionStart(Text hero) = 0;
    virtual void OnHeroExpeditionComplete(Text hero, bool isCanceled) = 0;
    virtual void OnCommonRewardReceived(int32_t current, int32_t max) = 0;
    // What the player owns.
    virtual void TrackSnapshot() = 0;
    // Adds to what the player has ever paid; dollars.
    virtual void TrackSpends(float amount) = 0;
};

}  // namespace game
