#pragma once
#include "configuration/rules/GameDifficulty.h"
#include "configuration/rules/TalentKinds.h"
#include "meta/Result.h"
#include "profile/items/Item.h"

namespace game {

class StageRewardState;
struct CompletedJourney;
struct JourneyCompletionResults;

// Where what the player owns comes from and goes to. `source` and `consumer` are the tags of Constants that
// analytics know; `offer` is the id of the offer that gave it, or empty; `adMultiplier`: a film has
// multiplied the amount.
//
// Gifts and payments are saved by the operation that they are part of: see AMetaController::Do.
class IMetaCommonController {
public:
    using Text = const std::string&;

    virtual ~IMetaCommonController() = default;

    // ---- operations
    // A film that fails doesn't lose the reward, only its multiplication.
    virtual Later<Awards> CollectTimeReward(bool withAd) = 0;
    virtual Result<> PurchaseEnergyPack() = 0;
    virtual Later<> WatchAdForEnergyPack() = 0;
    // Takes the energy.
    virtual Result<> StartJourney(Text chapter) = 0;
    // Counts a run and saves. Its loot waits for IMetaCoreController::ProcessJourneyRewards. A run that was
    // committed before is refused as AlreadyDone.
    virtual Result<JourneyCompletionResults> CommitCompletedJourney(const CompletedJourney& run) = 0;
    virtual bool IsCommitted(Text runId) const = 0;
    virtual Result<Awards> CollectStageReward(StageRewardState& reward) = 0;
    virtual Result<configuration::Talent> BuyTalent() = 0;
    // What BuyTalent would raise.
    virtual Result<configuration::Talent> GetNextTalent() const = 0;
    virtual void SelectRaid(Text name) = 0;
    virtual void SelectDifficulty(configuration::GameDifficulty difficulty) = 0;
    // The player has seen which chapters and events the latest run has opened, and gets this with them.
    virtual void WelcomeUnlocks(const Awards& gifts) = 0;
    // When the player was last asked to rate the game; Unix seconds.
    virtual void SetRateUsLastShowTime(int64_t timestamp) = 0;
    // The player has rated it: they are never asked again.
    virtual void MarkGoodRate() = 0;

    // ---- awards
    // What award texts of the rules stand for; gives nothing.
    virtual Awards GetAwards(const std::vector<std::string>& texts) const = 0;
    virtual Award GetAward(Text text) const = 0;
    // Gives them and tells what it was in detail: items in place of random ones.
    virtual Awards ProcessAwards(const Awards& awards, Text source, Text offer, bool adMultiplier) = 0;
    Awards ProcessAwards(const Awards& awards, Text source) {
        return ProcessAwards(awards, source, "", false);
    }
    virtual void AddHardCurrency(int32_t amount, Text source, Text offer) = 0;
    virtual void AddSoftCurrency(int32_t amount, Text source, Text offer, bool adMultiplier) = 0;
    virtual void ReceiveItem(std::shared_ptr<Item> item, Text source, Text offer) = 0;

    // ---- payments; refused when there isn't enough
    virtual Result<> WithdrawHard(int32_t cost, Text consumer) = 0;
    virtual Result<> WithdrawSoft(int32_t cost, Text consumer) = 0;
    virtual Result<> WithdrawMaterials(Text material, int32_t cost, Text consumer) = 0;
    virtual Result<> WithdrawHides(Text hide, int32_t cost, Text consumer) = 0;
    virtual Result<> WithdrawPotions(Text potion, int32_t cost, Text consumer) = 0;
    virtual Result<> WithdrawTokens(int32_t cost, Text consumer) = 0;
};

}  // namespace game
