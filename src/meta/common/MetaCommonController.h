#pragma once
#include "meta/AMetaController.h"
#include "meta/common/IMetaCommonController.h"
#include "profile/items/InventoryState.h"

namespace game {

class ChestEntryState;

class MetaCommonController final : public AMetaController, public IMetaCommonController {
public:
    explicit MetaCommonController(MetaContext& meta) : AMetaController(meta) {}

    Later<Awards> CollectTimeReward(bool withAd) override;
    Result<> PurchaseEnergyPack() override;
    Later<> WatchAdForEnergyPack() override;
    Result<> StartJourney(Text chapter) override;
    Result<JourneyCompletionResults> CommitCompletedJourney(const CompletedJourney& run) override;
    bool IsCommitted(Text runId) const override;
    Result<Awards> CollectStageReward(StageRewardState& reward) override;
    Result<configuration::Talent> BuyTalent() override;
    Result<configuration::Talent> GetNextTalent() const override;
    void SelectRaid(Text name) override;
    void SelectDifficulty(configuration::GameDifficulty difficulty) override;
    void WelcomeUnlocks(const Awards& gifts) override;
    void SetRateUsLastShowTime(int64_t timestamp) override;
    void MarkGoodRate() override;

    Awards GetAwards(const std::vector<std::string>& texts) const override;
    Award GetAward(Text text) const override;
    using IMetaCommonController::ProcessAwards;
    Awards ProcessAwards(const Awards& awards, Text source, Text offer, bool adMultiplier) override;
    void AddHardCurrency(int32_t amount, Text source, Text offer) override;
    void AddSoftCurrency(int32_t amount, Text source, Text offer, bool adMultiplier) override;
    void ReceiveItem(std::shared_ptr<Item> item, Text source, Text offer) override;

    Result<> WithdrawHard(int32_t cost, Text consumer) override;
    Result<> WithdrawSoft(int32_t cost, Text consumer) override;
    Result<> WithdrawMaterials(Text material, int32_t cost, Text consumer) override;
    Result<> WithdrawHides(Text hide, int32_t cost, Text consumer) override;
    Result<> WithdrawPotions(Text potion, int32_t cost, Text consumer) override;
    Result<> WithdrawTokens(int32_t cost, Text consumer) override;

private:
    Awards GiveTimeReward(bool watched);
    template <class TPocket>
    Result<> WithdrawFrom(const Pockets<TPocket>& pockets, Text thing, int32_t cost, Text consumer,
                          void (InventoryState::*take)(Text, int32_t),
                          void (WrapperAnalyticsService::*track)(Text, int32_t, int32_t, Text));
};

}  // namespace game
