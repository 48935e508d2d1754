/*
 * Plays through league runs with a clock moved by hand: points are added, time runs out, and
 * completing the run gives an outcome and starts the next one. Rivals gain points as time passes,
 * and their scores must come out the same after a restart. Other tests cover a run started by a
 * fast clock and the player's name.
 */
#include <gmock/gmock.h>

#include "profile/TestProfile.h"
#include "profile/leagues/LeaderboardsState.h"

namespace game {
namespace {

class LeaguesTest : public testing::Test {
protected:
    LeaguesTest() { _profile.Advance(1); }

    LeaderboardsState& Leagues() { return *_profile->Leaderboards; }
    std::vector<int32_t> Scores() {
        std::vector<int32_t> scores;
        for (const auto& one : Leagues().Raids().Participants()) scores.push_back(one.Score);
        return scores;
    }

    TestProfile _profile;
};

TEST_F(LeaguesTest, TheOutcomeDecidesWhereThePlayerGoes) {
    // The runs form a chain, each starting in the league the one before led to. 49 points go down,
    // 50 stay and 100 go up; from gold there is nowhere higher, so "Next" leads to gold again.
    const struct {
        int32_t points;
        LeagueCompletionResult result;
        const char* next;
        std::size_t awards;
    } runs[] = {
        {49, LeagueCompletionResult::Down, "bronze", 0}, {100, LeagueCompletionResult::Next, "silver", 1},
        {50, LeagueCompletionResult::Stay, "silver", 1}, {999, LeagueCompletionResult::Next, "gold", 1},
        {100, LeagueCompletionResult::Next, "gold", 1},  {0, LeagueCompletionResult::Down, "silver", 0}};
    for (const auto& run : runs) {
        SCOPED_TRACE(run.points);
        // A run that is still going can't be completed and gives no outcome.
        EXPECT_FALSE(Leagues().CompleteRaidsLeague());
        Leagues().AddRaidsPoints(run.points);
        _profile.Advance(8 * Day);
        Leagues().AddRaidsPoints(1000);  // too late
        const auto outcome = Leagues().CompleteRaidsLeague();
        ASSERT_TRUE(outcome);
        EXPECT_EQ(outcome->Score, run.points);
        EXPECT_EQ(outcome->Result, run.result);
        EXPECT_EQ(outcome->NextLeague->Id, run.next);
        EXPECT_EQ(outcome->Awards.size(), run.awards);
        EXPECT_EQ(Leagues().Raids().Configuration()->Id, run.next);
        EXPECT_EQ(Leagues().Raids().Participants().size(), 4u);
    }
}

TEST_F(LeaguesTest, RivalsRiseByThemselvesAndStayTheSame) {
    Leagues().AddRaidsPoints(70);
    std::vector<int32_t> before = Scores();
    for (int day = 1; day <= 7; ++day) {
        _profile.Advance(Day);
        const std::vector<int32_t> now = Scores();
        EXPECT_TRUE(std::ranges::is_sorted(now, std::greater()));
        // Compares the sorted scores place by place, not rival by rival, with a slack of 3 points.
        for (std::size_t i = 0; i < now.size(); ++i) EXPECT_GE(now[i] + 3, before[i]);
        _profile.Restart();
        EXPECT_EQ(Scores(), now);
        before = now;
    }
    const int32_t place = Leagues().Raids().PlayerPlace();
    EXPECT_GT(place, 0);
    // Seven days have passed since the run began, and this second ends it. From then on scores and
    // places are frozen, with each rival at their target.
    _profile.Advance(1);
    EXPECT_EQ(Leagues().Raids().Status().Get(), LeagueStatus::Completed);
    _profile.Restart();
    _profile.Advance(30 * Day);
    EXPECT_EQ(Leagues().Raids().PlayerPlace(), place) << "as it was when time was up";
    for (const auto& one : Leagues().Raids().Participants()) {
        if (one.Rival) {
            EXPECT_EQ(one.Score, one.Rival->TargetScore);
        }
    }
}

TEST_F(LeaguesTest, ARunStartedByAFastClockDoesNotLastForYears) {
    _profile.Advance(3000 * Day);
    // Completing the old run starts the next one 3000 days ahead, so after the clock is put right
    // it seems to last for years.
    ASSERT_TRUE(Leagues().CompleteRaidsLeague());
    _profile.Advance(-3000 * Day);
    EXPECT_GT(Leagues().Raids().EndsIn().Get(), 2000 * Day);
    Leagues().AddRaidsPoints(10);
    _profile.Advance(3600);
    // An hour at the right time is enough to shorten the run, and the points earned meanwhile are
    // kept.
    EXPECT_LE(Leagues().Raids().EndsIn().Get(), 8 * Day);
    EXPECT_EQ(Leagues().Raids().PlayerScore(), 10);
}

// A restart must bring back the same name and not make up another.
TEST_F(LeaguesTest, ThePlayerKeepsTheirName) {
    const std::string name = Leagues().PlayerName();
    EXPECT_THAT(name, testing::ContainsRegex("^[12][1-8]3[0-8]$"));
    _profile.Restart();
    EXPECT_EQ(Leagues().PlayerName(), name);
}

}  // namespace
}  // namespace game
