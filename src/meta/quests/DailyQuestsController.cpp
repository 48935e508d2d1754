/*
 * Counts what the player does towards the daily quests, pays out claimed steps and rewards, and
 * reports their progress to analytics. The quest state keeps the books and raises events, which
 * the constructor turns into reports. A claim finds its row in the rules, refuses a repeated one,
 * lets the state change and then hands the award to the common controller.
 */
#include "meta/quests/DailyQuestsController.h"

#include "configuration/constants/Constants.h"
#include "configuration/rules/LogicalConfiguration.h"
#include "meta/MetaContext.h"
#include "meta/achievements/AchievementStorageController.h"
#include "meta/common/MetaCommonController.h"
#include "profile/MetaState.h"
#include "profile/quests/DailyQuestsState.h"
#include "services/analytics/WrapperAnalyticsService.h"

namespace game {

using configuration::Constants::AssetSource::DAILY_QUEST;

DailyQuestsController::DailyQuestsController(MetaContext& meta) : AMetaController(meta) {
    using Quests = DailyQuestsState;
    auto& quests = *Profile.DailyQuests;
    quests.StepStarted.Subscribe(meta, [this, &quests](const Quests::Step& step) {
        // The time until the reset is read when the event is raised, so the report carries it as
        // it was then.
        Tell([&step, until = quests.ResetIn().Get()](auto& to) {
            to.TrackDailyQuestStarted(step.Name, step.TargetParam, step.TargetParamCountForComplete, until);
        });
    });
    quests.StepCompleted.Subscribe(meta, [this, &quests](const Quests::Step& step) {
        Tell([&step, until = quests.ResetIn().Get()](auto& to) {
            to.TrackDailyQuestCompleted(step.Name, step.TargetParam, step.TargetParamCountForComplete, until);
        });
    });
    quests.RewardTaken.Subscribe(meta, [this, &quests](const Quests::Reward& reward) {
        Tell([&reward, until = quests.ResetIn().Get()](auto& to) {
            to.TrackDailyQuestRewardTaken(reward.Name, reward.Scores, until);
        });
    });
}

void DailyQuestsController::AddToParam(Parameter parameter, int32_t count) {
    DoUnsaved([&] {
        Profile.DailyQuests->AddToParam(parameter, count);
        // Comes after the count has grown; the other way round, a step that just reached its goal
        // would wait for the next report.
        Profile.DailyQuests->CheckForComplete(parameter);
    });
}

Result<Awards> DailyQuestsController::FinishStep(const std::string& name) {
    return Do([&]() -> Result<Awards> {
        const auto* step = Rules.DailyQuests.DailyQuestSteps.Find(name);
        if (!step) return Refusal::Unknown;
        // Asked before the state is touched, so that a repeated claim is told apart from one that
        // comes too early.
        if (Profile.DailyQuests->CompletedSteps().Contains(step->Name)) return Refusal::AlreadyDone;
        Profile.DailyQuests->FinishStep(step->Name);
        // Whether the state accepted the step is read back from its list; if the step still isn't
        // there, it couldn't be finished.
        if (!Profile.DailyQuests->CompletedSteps().Contains(step->Name)) return Refusal::Unavailable;
        // An ordinary step succeeds with empty awards, which is not a refusal.
        if (!step->Bonus) return Awards();
        return Meta.Common().ProcessAwards({Meta.Common().GetAward(step->Reward)}, DAILY_QUEST);
    });
}

Result<Awards> DailyQuestsController::TakeReward(const std::string& name) {
    return Do([&]() -> Result<Awards> {
        constexpr std::size_t rewardsOfADay = 5;
        const auto* reward = Rules.DailyQuests.DailyQuestsReward.Find(name);
        if (!reward) return Refusal::Unknown;
        if (Profile.DailyQuests->RewardsTaken().Contains(reward->Name)) return Refusal::AlreadyDone;
        if (!Profile.DailyQuests->TakeReward(reward->Name)) return Refusal::Unavailable;
        // The reward just taken is already counted, so this holds for the fifth one. A repeated
        // claim has been refused above and can't track it again.
        if (Profile.DailyQuests->RewardsTaken().Count() == rewardsOfADay)
            Meta.AchievementStorage().TrackDailyRewardTaken();
        return Meta.Common().ProcessAwards({Meta.Common().GetAward(reward->Reward)}, DAILY_QUEST);
    });
}

void DailyQuestsController::HandOver() {
    const auto left = Profile.DailyQuests->TakeLeftBehind();
    // With nothing left behind, no empty award is announced.
    if (left.empty()) return;
    // No caller waits for a result here, so it is passed to Arrive instead of being returned.
    Meta.Arrive(Do([&] { return Meta.Common().ProcessAwards(Meta.Common().GetAwards(left), DAILY_QUEST); }));
}

}  // namespace game
