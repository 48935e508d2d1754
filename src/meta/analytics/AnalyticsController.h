#pragma once
#include <string>
#include <vector>

#include "configuration/rules/PlayerAbilityId.h"
#include "configuration/rules/TalentKinds.h"
#include "meta/AMetaController.h"
#include "profile/Enumerations.h"
#include "profile/items/Item.h"
#include "run/RunPlace.h"

namespace game {

struct LevelReport;
struct RunReport;

// Where in a run something happens. Health from 0 to 1.
struct LevelFacts {
    int32_t LevelIndex = 0;
    std::string Layout;
    float HpPercentStarted = 0;
    float HpPercentEnded = 0;
    std::vector<configuration::PlayerAbilityId> Abilities;  // of the run
};

// Tells analytics what happens, with all that they want to know about the player.
class AnalyticsController final : public AMetaController {
public:
    using PlayerAbilityId = configuration::PlayerAbilityId;
    using Abilities = std::vector<PlayerAbilityId>;
    using Text = const std::string&;

    explicit AnalyticsController(MetaContext& meta) : AMetaController(meta) {}

    // ---- a run; that of the tutorial isn't reported
    void OnRunStarted(const RunPlace& run);  // saves
    // `duration` in seconds.
    void OnRunEnded(const RunPlace& run, int32_t stagesCompleted, bool completed, const Abilities& abilities,
                    float duration);
    void OnRunExited(const RunPlace& run, int32_t stagesCompleted, const Abilities& abilities);
    void OnLevelStarted(const RunPlace& run, const LevelFacts& level);
    void OnLevelClean(const RunPlace& run, const LevelFacts& level, bool wasKilled);
    void OnLevelCompleted(const RunPlace& run, const LevelFacts& level, bool wasKilled);
    void OnDead(const RunPlace& run, const LevelFacts& level);
    void OnFPS(const RunPlace& run, const LevelFacts& level, int32_t fps);
    void OnAbilityRoll(const RunPlace& run, const LevelFacts& level, const Abilities& rerolled,
                       const Abilities& selection, Text source);
    void OnAbilitySelected(const RunPlace& run, const LevelFacts& level, const Abilities& selection,
                           PlayerAbilityId selected, Text source);
    void OnAngel(const RunPlace& run, const LevelFacts& level, PlayerAbilityId ability, bool accepted);
    void OnDevil(const RunPlace& run, const LevelFacts& level, PlayerAbilityId ability, bool accepted);
    // `spinType`: "Free", "Ad" or "Hard".
    void OnRoulette(const RunPlace& run, const LevelFacts& level, Text spinType, int32_t spinNumber,
                    Text reward);

    // ---- the tutorial; `step` is its level
    void OnTutorialBegin(int32_t step);
    void OnTutorialCompleted(int32_t step);
    void OnTutorialEnd(int32_t step);

    // ---- between runs
    void OnTalentReceived(configuration::Talent talent);
    void OnItemUpgraded(IItemState& item);
    void OnItemFused(IItemState& item);
    void OnHeroExpeditionStart(Text hero);
    void OnHeroExpeditionComplete(Text hero, bool isCanceled);
    void OnCommonRewardReceived(int32_t current, int32_t max);
    // What the player owns.
    void TrackSnapshot();
    // Adds to what the player has ever paid; dollars.
    void TrackSpends(float amount);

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
