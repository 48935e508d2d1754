#pragma once
#include <string>
#include <vector>

#include "configuration/rules/GameDifficulty.h"
#include "configuration/rules/PlayerAbilityId.h"
#include "configuration/rules/TalentKinds.h"
#include "profile/Enumerations.h"
#include "profile/items/Item.h"

namespace game {

// Where in a run something happens. Health from 0 to 1.
struct LevelFacts {
    int32_t LevelIndex = 0;
    std::string Layout;
    float HpPercentStarted = 0;
    float HpPercentEnded = 0;
    std::vector<configuration::PlayerAbilityId> Abilities;  // of the run
};

// Tells analytics what happens, with all that they want to know about the player. A run through a chapter and
// one through a timed event are reported apart.
class IAnalyticsController {
public:
    using PlayerAbilityId = configuration::PlayerAbilityId;
    using Abilities = std::vector<PlayerAbilityId>;
    using Difficulty = configuration::GameDifficulty;
    using Text = const std::string&;

    virtual ~IAnalyticsController() = default;

    // ---- a run through a chapter; `raid` is the chapter's index
    virtual void OnRaidStarted(int32_t raid, Difficulty difficulty) = 0;  // saves
    virtual void OnRaidFPS(int32_t raid, Difficulty difficulty, const LevelFacts& level, int32_t fps) = 0;
    virtual void OnRaidDead(int32_t raid, Difficulty difficulty, const LevelFacts& level) = 0;
    virtual void OnRaidEnded(int32_t raid, Difficulty difficulty, int32_t stagesCompleted, bool completed,
                             const Abilities& abilities, float duration) = 0;
    virtual void OnRaidExited(int32_t raid, Difficulty difficulty, int32_t stagesCompleted,
                              const Abilities& abilities) = 0;
    virtual void OnRaidLevelStarted(int32_t raid, Difficulty difficulty, const LevelFacts& level) = 0;
    virtual void OnRaidLevelClean(int32_t raid, Difficulty difficulty, const LevelFacts& level,
                                  bool wasKilled) = 0;
    virtual void OnRaidLevelCompleted(int32_t raid, Difficulty difficulty, const LevelFacts& level,
                                      bool wasKilled) = 0;
    virtual void OnRaidAbilitySelected(int32_t raid, Difficulty difficulty, const LevelFacts& level,
                                       const Abilities& selection, PlayerAbilityId selected, Text source) = 0;
    virtual void OnRaidAbilityRoll(int32_t raid, Difficulty difficulty, const LevelFacts& level,
                                   const Abilities& rerolled, const Abilities& selection, Text source) = 0;
    virtual void OnRaidAngel(int32_t raid, Difficulty difficulty, const LevelFacts& level,
                             PlayerAbilityId ability, bool accepted) = 0;
    virtual void OnRaidDevil(int32_t raid, Difficulty difficulty, const LevelFacts& level,
                             PlayerAbilityId ability, bool accepted) = 0;
    // `spinType`: "Free", "Ad" or "Hard".
    virtual void OnRaidRoulette(int32_t raid, Difficulty difficulty, const LevelFacts& level, Text spinType,
                                int32_t spinNumber, Text reward) = 0;

    // ---- a run through a timed event; `event` is its analytics index
    virtual void OnEventStarted(int32_t event) = 0;  // saves
    virtual void OnEventFPS(int32_t event, const LevelFacts& level, int32_t fps) = 0;
    virtual void OnEventDead(int32_t event, const LevelFacts& level) = 0;
    virtual void OnEventEnded(int32_t event, int32_t stagesCompleted, bool completed,
                              const Abilities& abilities, Text name) = 0;
    virtual void OnEventExited(int32_t event, int32_t stagesCompleted, const Abilities& abilities) = 0;
    virtual void OnEventLevelStarted(int32_t event, const LevelFacts& level) = 0;
    virtual void OnEventLevelClean(int32_t event, const LevelFacts& level, bool wasKilled) = 0;
    virtual void OnEventLevelCompleted(int32_t event, const LevelFacts& level, bool wasKilled) = 0;
    virtual void OnEventAbilitySelected(int32_t event, const LevelFacts& level, const Abilities& selection,
                                        PlayerAbilityId selected, Text source) = 0;
    virtual void OnEventAbilityRoll(int32_t event, const LevelFacts& level, const Abilities& rerolled,
                                    const Abilities& selection, Text source) = 0;
    virtual void OnEventAngel(int32_t event, const LevelFacts& level, PlayerAbilityId ability,
                              bool accepted) = 0;
    virtual void OnEventDevil(int32_t event, const LevelFacts& level, PlayerAbilityId ability,
                              bool accepted) = 0;
    virtual void OnEventRoulette(int32_t event, const LevelFacts& level, Text spinType, int32_t spinNumber,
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
