#pragma once
#include "engine/core/GameError.h"
#include "meta/analytics/IAnalyticsController.h"
#include "meta/common/IMetaCommonController.h"
#include "meta/journey/JourneyCompletionResults.h"
#include "meta/quests/IDailyQuestsController.h"
#include "profile/MetaState.h"
#include "profile/progress/RateState.h"
#include "profile/quests/DailyQuestsState.h"
#include "profile/statistics/AnalyticsState.h"

// In place of controllers that don't exist yet.
namespace game {

[[noreturn]] inline void Missing() { throw engine::GameError("This part of the game is still being built"); }

class StandInCommonController final : public IMetaCommonController {
public:
    explicit StandInCommonController(MetaState& state) : _state(state) {}
    Later<Awards> CollectTimeReward(bool) override { Missing(); }
    Result<> PurchaseEnergyPack() override { Missing(); }
    Later<> WatchAdForEnergyPack() override { Missing(); }
    Result<> StartJourney(Text) override { Missing(); }
    Result<JourneyCompletionResults> CommitCompletedJourney(const CompletedJourney&) override { Missing(); }
    bool IsCommitted(Text) const override { Missing(); }
    Result<Awards> CollectStageReward(StageRewardState&) override { Missing(); }
    Result<configuration::Talent> BuyTalent() override { Missing(); }
    Result<configuration::Talent> GetNextTalent() const override { Missing(); }
    void SelectRaid(Text) override { Missing(); }
    void SelectDifficulty(configuration::GameDifficulty) override { Missing(); }
    void ResetFreshlyAvailableRaid() override { Missing(); }
    void SetRateUsLastShowTime(int64_t timestamp) override { _state.Rate->SetTimestamp(timestamp); }
    void MarkGoodRate() override { _state.Rate->MarkGoodRate(); }
    Awards GetAwards(const std::vector<std::string>&) const override { Missing(); }
    Award GetAward(Text) const override { Missing(); }
    Awards ProcessAwards(const Awards&, Text, Text, bool) override { Missing(); }
    void AddHardCurrency(int32_t, Text, Text) override { Missing(); }
    void AddSoftCurrency(int32_t, Text, Text, bool) override { Missing(); }
    void ReceiveItem(std::shared_ptr<Item>, Text, Text) override { Missing(); }
    Result<> WithdrawHard(int32_t, Text) override { Missing(); }
    Result<> WithdrawSoft(int32_t, Text) override { Missing(); }
    Result<> WithdrawMaterials(Text, int32_t, Text) override { Missing(); }
    Result<> WithdrawHides(Text, int32_t, Text) override { Missing(); }
    Result<> WithdrawPotions(Text, int32_t, Text) override { Missing(); }
    Result<> WithdrawTokens(int32_t, Text) override { Missing(); }

private:
    MetaState& _state;
};

class StandInDailyQuestsController final : public IDailyQuestsController {
public:
    explicit StandInDailyQuestsController(MetaState& state) : _state(state) {}
    void AddToParam(Parameter parameter, int32_t count) override {
        _state.DailyQuests->AddToParam(parameter, count);
    }
    Result<Awards> FinishStep(const std::string&) override { Missing(); }
    Result<Awards> TakeReward(const std::string&) override { Missing(); }

private:
    MetaState& _state;
};

class StandInAnalyticsController final : public IAnalyticsController {
public:
    explicit StandInAnalyticsController(MetaState& state) : _state(state) {}
    void OnRaidStarted(int32_t, Difficulty) override { Missing(); }
    void OnRaidFPS(int32_t, Difficulty, const LevelFacts&, int32_t) override { Missing(); }
    void OnRaidDead(int32_t, Difficulty, const LevelFacts&) override { Missing(); }
    void OnRaidEnded(int32_t, Difficulty, int32_t, bool, const Abilities&, float) override { Missing(); }
    void OnRaidExited(int32_t, Difficulty, int32_t, const Abilities&) override { Missing(); }
    void OnRaidLevelStarted(int32_t, Difficulty, const LevelFacts&) override { Missing(); }
    void OnRaidLevelClean(int32_t, Difficulty, const LevelFacts&, bool) override { Missing(); }
    void OnRaidLevelCompleted(int32_t, Difficulty, const LevelFacts&, bool) override { Missing(); }
    void OnRaidAbilitySelected(int32_t, Difficulty, const LevelFacts&, const Abilities&, PlayerAbilityId,
                               Text) override {
        Missing();
    }
    void OnRaidAbilityRoll(int32_t, Difficulty, const LevelFacts&, const Abilities&, const Abilities&,
                           Text) override {
        Missing();
    }
    void OnRaidAngel(int32_t, Difficulty, const LevelFacts&, PlayerAbilityId, bool) override { Missing(); }
    void OnRaidDevil(int32_t, Difficulty, const LevelFacts&, PlayerAbilityId, bool) override { Missing(); }
    void OnRaidRoulette(int32_t, Difficulty, const LevelFacts&, Text, int32_t, Text) override { Missing(); }
    void OnEventStarted(int32_t) override { Missing(); }
    void OnEventFPS(int32_t, const LevelFacts&, int32_t) override { Missing(); }
    void OnEventDead(int32_t, const LevelFacts&) override { Missing(); }
    void OnEventEnded(int32_t, int32_t, bool, const Abilities&, Text) override { Missing(); }
    void OnEventExited(int32_t, int32_t, const Abilities&) override { Missing(); }
    void OnEventLevelStarted(int32_t, const LevelFacts&) override { Missing(); }
    void OnEventLevelClean(int32_t, const LevelFacts&, bool) override { Missing(); }
    void OnEventLevelCompleted(int32_t, const LevelFacts&, bool) override { Missing(); }
    void OnEventAbilitySelected(int32_t, const LevelFacts&, const Abilities&, PlayerAbilityId,
                                Text) override {
        Missing();
    }
    void OnEventAbilityRoll(int32_t, const LevelFacts&, const Abilities&, const Abilities&, Text) override {
        Missing();
    }
    void OnEventAngel(int32_t, const LevelFacts&, PlayerAbilityId, bool) override { Missing(); }
    void OnEventDevil(int32_t, const LevelFacts&, PlayerAbilityId, bool) override { Missing(); }
    void OnEventRoulette(int32_t, const LevelFacts&, Text, int32_t, Text) override { Missing(); }
    void OnTutorialBegin(int32_t) override { Missing(); }
    void OnTutorialCompleted(int32_t) override { Missing(); }
    void OnTutorialEnd(int32_t) override { Missing(); }
    void OnTalentReceived(configuration::Talent) override { Missing(); }
    void OnItemUpgraded(IItemState&) override { Missing(); }
    void OnItemFused(IItemState&) override { Missing(); }
    void OnHeroExpeditionStart(Text) override { Missing(); }
    void OnHeroExpeditionComplete(Text, bool) override { Missing(); }
    void OnCommonRewardReceived(int32_t, int32_t) override { Missing(); }
    void TrackSnapshot() override { Missing(); }
    void TrackSpends(float amount) override { _state.Analytics->AddSpends(amount); }

private:
    MetaState& _state;
};

}  // namespace game
