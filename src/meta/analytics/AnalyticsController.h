#pragma once
#include "meta/AMetaController.h"
#include "meta/analytics/IAnalyticsController.h"

namespace game {

struct LevelReport;
struct RunReport;

class AnalyticsController final : public AMetaController, public IAnalyticsController {
public:
    explicit AnalyticsController(MetaContext& meta) : AMetaController(meta) {}

    void OnRaidStarted(int32_t raid, Difficulty difficulty) override;
    void OnRaidFPS(int32_t raid, Difficulty difficulty, const LevelFacts& level, int32_t fps) override;
    void OnRaidDead(int32_t raid, Difficulty difficulty, const LevelFacts& level) override;
    void OnRaidEnded(int32_t raid, Difficulty difficulty, int32_t stagesCompleted, bool completed,
                     const Abilities& abilities, float duration) override;
    void OnRaidExited(int32_t raid, Difficulty difficulty, int32_t stagesCompleted,
                      const Abilities& abilities) override;
    void OnRaidLevelStarted(int32_t raid, Difficulty difficulty, const LevelFacts& level) override;
    void OnRaidLevelClean(int32_t raid, Difficulty difficulty, const LevelFacts& level,
                          bool wasKilled) override;
    void OnRaidLevelCompleted(int32_t raid, Difficulty difficulty, const LevelFacts& level,
                              bool wasKilled) override;
    void OnRaidAbilitySelected(int32_t raid, Difficulty difficulty, const LevelFacts& level,
                               const Abilities& selection, PlayerAbilityId selected, Text source) override;
    void OnRaidAbilityRoll(int32_t raid, Difficulty difficulty, const LevelFacts& level,
                           const Abilities& rerolled, const Abilities& selection, Text source) override;
    void OnRaidAngel(int32_t raid, Difficulty difficulty, const LevelFacts& level, PlayerAbilityId ability,
                     bool accepted) override;
    void OnRaidDevil(int32_t raid, Difficulty difficulty, const LevelFacts& level, PlayerAbilityId ability,
                     bool accepted) override;
    void OnRaidRoulette(int32_t raid, Difficulty difficulty, const LevelFacts& level, Text spinType,
                        int32_t spinNumber, Text reward) override;

    void OnEventStarted(int32_t event) override;
    void OnEventFPS(int32_t event, const LevelFacts& level, int32_t fps) override;
    void OnEventDead(int32_t event, const LevelFacts& level) override;
    void OnEventEnded(int32_t event, int32_t stagesCompleted, bool completed, const Abilities& abilities,
                      Text name) override;
    void OnEventExited(int32_t event, int32_t stagesCompleted, const Abilities& abilities) override;
    void OnEventLevelStarted(int32_t event, const LevelFacts& level) override;
    void OnEventLevelClean(int32_t event, const LevelFacts& level, bool wasKilled) override;
    void OnEventLevelCompleted(int32_t event, const LevelFacts& level, bool wasKilled) override;
    void OnEventAbilitySelected(int32_t event, const LevelFacts& level, const Abilities& selection,
                                PlayerAbilityId selected, Text source) override;
    void OnEventAbilityRoll(int32_t event, const LevelFacts& level, const Abilities& rerolled,
                            const Abilities& selection, Text source) override;
    void OnEventAngel(int32_t event, const LevelFacts& level, PlayerAbilityId ability,
                      bool accepted) override;
    void OnEventDevil(int32_t event, const LevelFacts& level, PlayerAbilityId ability,
                      bool accepted) override;
    void OnEventRoulette(int32_t event, const LevelFacts& level, Text spinType, int32_t spinNumber,
                         Text reward) override;

    void OnTutorialBegin(int32_t step) override;
    void OnTutorialCompleted(int32_t step) override;
    void OnTutorialEnd(int32_t step) override;

    void OnTalentReceived(configuration::Talent talent) override;
    void OnItemUpgraded(IItemState& item) override;
    void OnItemFused(IItemState& item) override;
    void OnHeroExpeditionStart(Text hero) override;
    void OnHeroExpeditionComplete(Text hero, bool isCanceled) override;
    void OnCommonRewardReceived(int32_t current, int32_t max) override;
    void TrackSnapshot() override;
    void TrackSpends(float amount) override;

private:
    using Snapshot = std::vector<std::pair<std::string, int32_t>>;

    RunReport RunOf(int32_t index, const Abilities& abilities) const;
    RunReport RaidOf(int32_t raid, Difficulty difficulty, const Abilities& abilities) const;
    LevelReport In(RunReport run, const LevelFacts& level) const;
    LevelReport In(int32_t raid, Difficulty difficulty, const LevelFacts& level) const;
    LevelReport In(int32_t event, const LevelFacts& level) const;
    WrapperAnalyticsService& To() const;
    void StartLevel();
    int64_t SecondsInLevel() const;
    Snapshot GetSnapshot() const;

    int64_t _levelStartedTimestamp = 0;  // of the device
    bool _snapshotWaits = false;
};

}  // namespace game
