#pragma once
#include "meta/AMetaController.h"
#include "meta/analytics/IAnalyticsController.h"

namespace game {

struct LevelReport;
struct RunReport;

class AnalyticsController final : public AMetaController, public IAnalyticsController {
public:
    explicit AnalyticsController(MetaContext& meta) : AMetaController(meta) {}

    void OnRunStarted(const RunPlace& run) override;
    void OnRunEnded(const RunPlace& run, int32_t stagesCompleted, bool completed, const Abilities& abilities,
                    float duration) override;
    void OnRunExited(const RunPlace& run, int32_t stagesCompleted, const Abilities& abilities) override;
    void OnLevelStarted(const RunPlace& run, const LevelFacts& level) override;
    void OnLevelClean(const RunPlace& run, const LevelFacts& level, bool wasKilled) override;
    void OnLevelCompleted(const RunPlace& run, const LevelFacts& level, bool wasKilled) override;
    void OnDead(const RunPlace& run, const LevelFacts& level) override;
    void OnFPS(const RunPlace& run, const LevelFacts& level, int32_t fps) override;
    void OnAbilityRoll(const RunPlace& run, const LevelFacts& level, const Abilities& rerolled,
                       const Abilities& selection, Text source) override;
    void OnAbilitySelected(const RunPlace& run, const LevelFacts& level, const Abilities& selection,
                           PlayerAbilityId selected, Text source) override;
    void OnAngel(const RunPlace& run, const LevelFacts& level, PlayerAbilityId ability,
                 bool accepted) override;
    void OnDevil(const RunPlace& run, const LevelFacts& level, PlayerAbilityId ability,
                 bool accepted) override;
    void OnRoulette(const RunPlace& run, const LevelFacts& level, Text spinType, int32_t spinNumber,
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

    RunReport Report(const RunPlace& place, const Abilities& abilities) const;
    LevelReport Report(const RunPlace& place, const LevelFacts& level) const;
    // Tells the analytics at once, unless it's the tutorial.
    template <class... P, class... A>
    void Track(void (WrapperAnalyticsService::*event)(const LevelReport&, P...), const RunPlace& place,
               const LevelFacts& level, const A&... more) const;
    WrapperAnalyticsService& To() const;
    int64_t SecondsInLevel() const;
    Snapshot GetSnapshot() const;

    int64_t _levelStartedTimestamp = 0;  // of the device
    bool _snapshotWaits = false;
};

}  // namespace game
