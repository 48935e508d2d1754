/*
 * Plays through daily quests: actions raise parameters, a parameter that is high enough completes
 * a step, finishing the step gives points, and points open rewards. Completing a quest opens bonus
 * steps, and each day boundary brings the next quest and gives out rewards that were left. The
 * tests keep to this order and let the clock move by a second after an action, since the state is
 * read after that tick. Quests() fetches the state at each call, so it can be used after a
 * restart.
 */
#include <gmock/gmock.h>

#include "configuration/rules/GoalKinds.h"
#include "profile/TestProfile.h"
#include "profile/chapters/ChaptersProgressionState.h"
#include "profile/quests/DailyQuestsState.h"

namespace game {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;
using Parameter = configuration::DQParameterAmount;

class QuestsTest : public testing::Test {
protected:
    // The first tick sets the day's quest going before a test looks at it.
    QuestsTest() { _profile.Advance(1); }

    DailyQuestsState& Quests() { return *_profile->DailyQuests; }
    // Adds to the parameter and lets a second pass, so that callers see completed steps right
    // away.
    void Do(Parameter parameter, int32_t count) {
        Quests().AddToParam(parameter, count);
        _profile.Advance(1);
    }
    // Both steps and both rewards.
    void CompleteQuest() {
        // Read once, because the names of steps and rewards are built from it, such as
        // quest_1_fuse and quest_1_40.
        const std::string quest = Quests().CurrentDailyQuest().Get();
        Do(Parameter::FUSE, 2);
        Do(Parameter::ENERGY, 10);
        Quests().FinishStep(quest + "_fuse");
        Quests().FinishStep(quest + "_energy");
        // A tick between finishing the steps and taking the rewards that their points open.
        _profile.Advance(1);
        EXPECT_TRUE(Quests().TakeReward(quest + "_10"));
        EXPECT_TRUE(Quests().TakeReward(quest + "_40"));
    }

    TestProfile _profile;
};

TEST_F(QuestsTest, StepsGivePointsAndPointsOpenRewards) {
    EXPECT_EQ(Quests().CurrentDailyQuest().Get(), "quest_1");
    EXPECT_THAT(Quests().StepsFinished().Items(), IsEmpty());
    Do(Parameter::ENERGY, 10);
    EXPECT_THAT(Quests().StepsFinished().Items(), ElementsAre("quest_1_energy"));
    EXPECT_TRUE(Quests().Notification().Get());
    EXPECT_EQ(Quests().CurrentScores().Get(), 0) << "claim it first";
    Quests().FinishStep("quest_1_energy");
    // Neither a second claim nor a step that isn't completed gives points, so the score stays at
    // the 10 of the energy step. That opens quest_1_10, but not quest_1_40.
    Quests().FinishStep("quest_1_energy");
    Quests().FinishStep("quest_1_fuse");
    EXPECT_EQ(Quests().CurrentScores().Get(), 10);
    EXPECT_THAT(Quests().RewardsCanBeTaken().Items(), ElementsAre("quest_1_10"));
    _profile.Restart();
    _profile.Advance(1);
    EXPECT_TRUE(Quests().TakeReward("quest_1_10"));
    EXPECT_FALSE(Quests().TakeReward("quest_1_10"));
    EXPECT_FALSE(Quests().TakeReward("quest_1_40"));
    _profile.Advance(1);
    EXPECT_FALSE(Quests().Notification().Get());
}

TEST(Quests, ADayWithoutRewardsHoldsNothingBack) {
    for (const bool hasRewards : {true, false}) {
        auto rules = TestRules();
        // Without any rewards the finished steps give points that open nothing, so AreRewardsFirst
        // must not hold the player back.
        if (!hasRewards) rules.DailyQuests.DailyQuestsReward.clear();
        TestProfile profile(std::move(rules));
        profile.Advance(1);
        DailyQuestsState& quests = *profile->DailyQuests;
        EXPECT_FALSE(quests.AreRewardsFirst());
        quests.AddToParam(Parameter::FUSE, 2);
        quests.AddToParam(Parameter::ENERGY, 10);
        profile.Advance(1);
        for (const char* step : {"quest_1_fuse", "quest_1_energy"}) quests.FinishStep(step);
        EXPECT_EQ(quests.AreRewardsFirst(), hasRewards);
    }
}

TEST(Quests, AskForHardOnlyWhenItIsOpen) {
    auto rules = TestRules();
    // Turns the fuse steps into steps that ask for a start in hard mode, which can't be done
    // before a chapter has it open.
    for (auto& [name, step] : rules.DailyQuests.DailyQuestSteps) {
        if (step.TargetParam == Parameter::FUSE) step.TargetParam = Parameter::HARD_MODE_START;
    }
    rules.DailyQuests.DailyQuests.at("quest_3").RaidIndex = 2;
    rules.Raids.Raids.front().HardConditions.reset();  // the tutorial has no such difficulty
    TestProfile profile(std::move(rules));
    // Moves a day on before it looks, so the two calls see different days, with the completed
    // chapter between them.
    const auto isAsked = [&] {
        profile.Advance(Day);
        return std::ranges::any_of(profile->DailyQuests->CurrentSteps(), [](const auto* step) {
            return step->TargetParam == Parameter::HARD_MODE_START;
        });
    };
    EXPECT_FALSE(isAsked());
    profile->ChaptersProgression->UpdateProgression("forest", 3, true, configuration::GameDifficulty::Normal);
    EXPECT_TRUE(isAsked());
}

TEST_F(QuestsTest, BonusStepsCountFromTheMomentTheyOpen) {
    CompleteQuest();
    EXPECT_THAT(Quests().BonusSteps().Items(), ElementsAre("quest_1_bonus"));
    // The 10 spent on the quest itself are gone, so the bonus step needs 5 new ones: 4 are too few
    // and one more completes it.
    EXPECT_EQ(Quests().GetParam(Parameter::ENERGY).Get(), 0);
    const int saves = _profile.Saves;
    _profile.Restart();
    EXPECT_EQ(_profile.Saves, saves) << "nothing is saved while the profile is being loaded";
    _profile.Advance(1);
    Do(Parameter::ENERGY, 4);
    EXPECT_THAT(Quests().StepsFinished().Items(), IsEmpty());
    Do(Parameter::ENERGY, 1);
    EXPECT_THAT(Quests().StepsFinished().Items(), ElementsAre("quest_1_bonus"));
}

TEST_F(QuestsTest, EachBoundaryBringsTheNextQuestAndGivesWhatWasLeft) {
    // ResetIn is the moment of the change, not the time left, and is compared with such moments
    // throughout.
    const int64_t midnight = _profile.Rules.Constants.DailyQuestStartDate + Day;
    EXPECT_EQ(Quests().ResetIn().Get(), midnight);
    Do(Parameter::ENERGY, 10);
    // The step is claimed but its reward is not taken, so it is still open when the day ends.
    Quests().FinishStep("quest_1_energy");
    _profile.Advance(1);
    _profile.AdvanceTo(midnight - 1);
    EXPECT_THAT(_profile.QuestRewards, IsEmpty());

    // The third name comes twice because the last quest repeats when there are no more.
    for (const char* quest : {"quest_2", "quest_3", "quest_3"}) {
        const int64_t boundary = Quests().ResetIn().Get();
        // Visits the boundary and the second after it. QuestRewards still holds a single entry
        // after all three days, so nothing is given twice.
        _profile.AdvanceTo(boundary);
        _profile.AdvanceTo(boundary + 1);
        EXPECT_EQ(Quests().CurrentDailyQuest().Get(), quest);
        EXPECT_EQ(Quests().ResetIn().Get(), boundary + Day);
        EXPECT_EQ(Quests().GetParam(Parameter::ENERGY).Get(), 0);
        EXPECT_THAT(_profile.QuestRewards, ElementsAre("quest_1_10")) << "once";
    }
    // Quest days are exactly 24 hours from the start date. After a jump over thousands of
    // boundaries the next one is still a whole number of days from it, without the seven seconds.
    _profile.AdvanceTo(midnight + 5000 * Day + 7);
    EXPECT_EQ(Quests().ResetIn().Get(), midnight + 5001 * Day);
}

TEST_F(QuestsTest, ANewDayIsNotDoneWhenItIsTold) {
    CompleteQuest();
    Do(Parameter::ENERGY, 5);
    Quests().FinishStep("quest_1_bonus");
    EXPECT_TRUE(Quests().AllDone().Get());
    // Starts as true, so the test also fails if the listener is never called. When the new quest
    // is announced, AllDone must already speak of the new day.
    bool wasDone = true;
    const auto listening = Quests().CurrentDailyQuest().SubscribeChanges(
        [&](const std::string&) { wasDone = Quests().AllDone().Get(); });
    _profile.AdvanceTo(Quests().ResetIn().Get());
    EXPECT_FALSE(wasDone);
}

TEST_F(QuestsTest, AClockThatRanAheadDoesNotHoldTheQuest) {
    const int64_t now = _profile.Now();
    _profile.AdvanceTo(now + 3000 * Day);
    _profile.AdvanceTo(now);
    // Right after the correction the boundary is still the far one. The next tick, an hour later,
    // must bring it back to within a day.
    EXPECT_GT(Quests().ResetIn().Get(), now + Day);
    _profile.Advance(3600);
    EXPECT_LE(Quests().ResetIn().Get(), now + Day);
}

}  // namespace
}  // namespace game
