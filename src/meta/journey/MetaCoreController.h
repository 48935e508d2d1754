#pragma once
#include "configuration/rules/GameDifficulty.h"
#include "configuration/rules/ItemKinds.h"
#include "configuration/rules/PlayerAbilityId.h"
#include "meta/AMetaController.h"
#include "meta/Result.h"
#include "meta/journey/JourneyCompletionResults.h"
#include "meta/journey/RaidRewardsPreview.h"
#include "profile/progress/JourneysState.h"

namespace game {

class HealthComp;
struct JourneyProgressState;
struct JourneyRewardState;
struct RunCosts;

// What a run asks of the profile while it lasts and when it ends. Revives and payments aren't saved by
// themselves.
class MetaCoreController final : public AMetaController {
public:
    explicit MetaCoreController(MetaContext& meta) : AMetaController(meta) {}

    // Whoever goes on with a run begins its last room anew: what it has cost since it was saved is given
    // back, and gems that it brought are taken. `costs` stand in the saved run; none for a new one. True when
    // the profile hears of the run for the first time.
    bool EnterRun(const std::string& runId, const RunCosts& costs);
    // The run begins or goes on. Its own file is written before: what was paid for it is saved here.
    void BeginRun();
    const RunCosts& CostsOfRun() const;
    // Ends a saved run that nobody can go on with: its last room has cost nothing, the first one no energy
    // either, and what it had found has arrived, once. See IMetaContext.
    void SettleRun(const JourneyProgressState& run);
    Result<> PayInRun(int32_t gems, const std::string& consumer);
    void BeatBossInRun();
    void FindGemsInRun(int32_t gems, const std::string& source);
    // The roulette gives gems less often once it has; after a while these wins are forgotten.
    void CountGemWin();
    void ForgetOldGemWins();

    // Gives the abilities of those that the player had: one of each group in a run, and none to a fallen
    // hero.
    std::vector<configuration::PlayerAbilityId> DrinkInRun(const std::vector<std::string>& potions,
                                                           const HealthComp& hero);
    bool IsDrunkInRun(configuration::PotionGroup group) const;

    Result<> ReviveFree();
    Result<> ReviveForGems();
    // The film may come late: `revive` answers whether somebody still waited for it. Else it doesn't count
    // against the day.
    Later<> ReviveForAd(framework::Callback<bool()> revive);
    // The coins of the shop's first lot for a film.
    Later<Awards> GetSoftForAds();

    // Gives the loot of the run that was committed last, once; a film multiplies some of it, also one that
    // ends when the loot has been taken. What the player didn't take before the program ended still waits at
    // the next start.
    Later<Awards> ProcessJourneyRewards(bool withAd);
    // Whether there is anything that a film would multiply.
    bool CanMultiplyRewards() const;
    // Gives what belongs to the levels that the player has reached, once.
    Result<Awards> TakeLevelUpRewards();

    // ---- a run that a token plays
    // What a whole run of the chapter would bring now. Changes nothing.
    JourneyRewardState DrawSkippedRun(const std::string& chapter) const;
    // How to show it before it is paid: what was drawn as amounts, and the trophies and items that the
    // chapter may bring.
    Awards PreviewSkippedRun(const std::string& chapter, const JourneyRewardState& rewards) const;
    // Pays the run, counts it, and gives at once what was drawn for it. Only in chapters that the player has
    // completed. The results are those of a real run; nothing of them is left to take.
    Result<JourneyCompletionResults> SkipJourney(const std::string& chapter,
                                                 const JourneyRewardState& rewards,
                                                 const std::string& consumer);

    // Draws a room for each stage: the hides may differ from call to call.
    RaidRewardsPreview BuildRewardsPreview(const std::string& chapter,
                                           configuration::GameDifficulty difficulty) const;

private:
    using TakenPlain = std::optional<JourneysState::Loot>;  // a run's loot, once given without a film

    void Recount(const RunCosts& before, const RunCosts& now);
    static Awards Multiply(const Awards& awards, float factor);
    Result<Awards> TakeLoot(bool multiplied);
    Result<Awards> TakeLateFactor(TakenPlain& plain);

    // Of the loot that waits, or will wait next. The films that are watched for it keep it.
    std::shared_ptr<TakenPlain> _takenPlain = std::make_shared<TakenPlain>();
};

}  // namespace game
