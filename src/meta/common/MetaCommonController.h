#pragma once
#include "configuration/rules/GameDifficulty.h"
#include "configuration/rules/TalentKinds.h"
#include "meta/AMetaController.h"
#include "meta/Result.h"
#include "profile/items/InventoryState.h"
#include "profile/items/Item.h"

namespace game {

class ChestEntryState;
class StageRewardState;
struct CompletedJourney;
struct JourneyCompletionResults;

// Where what the player owns comes from and goes to. `source` and `consumer` are the tags of Constants that
// analytics know; `offer` is the id of the offer that gave it, or empty; `adMultiplier`: a film has
// multiplied the amount.
//
// Gifts and payments are saved by the operation that they are part of: see AMetaController::Do.
class MetaCommonController final : public AMetaController {
public:
    using Text = const std::string&;

    explicit MetaCommonController(MetaContext& meta) : AMetaController(meta) {}

    // ---- operations
    // A film that fails doesn't lose the reward, only its multiplication.
    Later<Awards> CollectTimeReward(bool withAd);
    Result<> PurchaseEnergyPack();
    Later<> WatchAdForEnergyPack();
    // Takes the energy, if there is something to play. Saved with the run that it pays.
    Result<> StartJourney(Text chapter,
                          configuration::GameDifficulty difficulty = configuration::GameDifficulty::Normal);
    // Of a run that couldn't begin after all.
    void ReturnEnergy(Text chapter);
    // Counts a run and saves. Its loot waits for MetaCoreController::ProcessJourneyRewards. A run that was
    // committed before is refused as AlreadyDone.
    Result<JourneyCompletionResults> CommitCompletedJourney(const CompletedJourney& run);
    bool IsCommitted(Text runId) const;
    Result<Awards> CollectStageReward(StageRewardState& reward);
    Result<configuration::Talent> BuyTalent();
    // What BuyTalent would raise.
    Result<configuration::Talent> GetNextTalent() const;
    // For nothing, and not saved: see TalentsState.
    void IncreaseTalentForce();
    int32_t AddTalentLevel(configuration::Talent talent);
    int32_t RemoveTalentLevel(configuration::Talent talent);
    void SelectRaid(Text name);
    void SelectDifficulty(configuration::GameDifficulty difficulty);
    // The player has seen which chapters and events the latest run has opened, and gets this with them.
    void WelcomeUnlocks(const Awards& gifts);
    // When the player was last asked to rate the game; Unix seconds.
    void SetRateUsLastShowTime(int64_t timestamp);
    // The player has rated it: they are never asked again.
    void MarkGoodRate();

    // ---- awards
    // What award texts of the rules stand for; gives nothing.
    Awards GetAwards(const std::vector<std::string>& texts) const;
    Award GetAward(Text text) const;
    // Whether the rules know all of it. Ask before a payment or a film: else it may bring less than was paid.
    bool CanGive(const Awards& awards) const;
    // Gives them and tells what it was in detail: items in place of random ones. Never fails; what the rules
    // don't know is skipped.
    Awards ProcessAwards(const Awards& awards, Text source, Text offer, bool adMultiplier);
    Awards ProcessAwards(const Awards& awards, Text source) {
        return ProcessAwards(awards, source, "", false);
    }
    void AddHardCurrency(int32_t amount, Text source, Text offer);
    void AddSoftCurrency(int32_t amount, Text source, Text offer, bool adMultiplier);
    void ReceiveItem(std::shared_ptr<Item> item, Text source, Text offer);

    // ---- payments; refused when there isn't enough
    Result<> WithdrawHard(int32_t cost, Text consumer);
    Result<> WithdrawSoft(int32_t cost, Text consumer);
    Result<> WithdrawMaterials(Text material, int32_t cost, Text consumer);
    Result<> WithdrawHides(Text hide, int32_t cost, Text consumer);
    Result<> WithdrawPotions(Text potion, int32_t cost, Text consumer);
    Result<> WithdrawTokens(int32_t cost, Text consumer);

private:
    Result<Awards> TakeTimeReward(bool watched);
    Awards GiveTimeReward(bool watched);
    int32_t WithFilm(int32_t count) const;
    template <class TPocket>
    Result<> WithdrawFrom(const Pockets<TPocket>& pockets, Text thing, int32_t cost, Text consumer,
                          void (InventoryState::*take)(Text, int32_t),
                          void (WrapperAnalyticsService::*track)(Text, int32_t, int32_t, Text));
};

}  // namespace game
