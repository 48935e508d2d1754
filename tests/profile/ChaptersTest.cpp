#include <gmock/gmock.h>

#include "profile/TestProfile.h"
#include "profile/chapters/ChaptersProgressionState.h"

namespace game {
namespace {

using configuration::GameDifficulty;
using testing::ElementsAre;
using testing::IsEmpty;

class ChaptersTest : public testing::Test {
protected:
    ChaptersProgressionState& State() { return *_profile->ChaptersProgression; }
    const ChapterState& Chapter(const char* name) { return *State().Chapters().at(name); }

    TestProfile _profile;
};

TEST_F(ChaptersTest, ANewPlayerStartsBehindTheTutorial) {
    EXPECT_EQ(Chapter("forest").LevelsTotal(), 3) << "the starting stage doesn't count";
    EXPECT_TRUE(Chapter("tutor").Completed(GameDifficulty::Nightmare).Get());
    EXPECT_EQ(State().Store().Chapters->front(), (ChapterSnapshot{"tutor", 4, 4, 4, true, true, true}))
        << "here it does";
    EXPECT_TRUE(Chapter("forest").Available().Get());
    EXPECT_FALSE(Chapter("cave").Available().Get());
    EXPECT_EQ(State().SelectedChapter().Get(), "forest");
    EXPECT_EQ(State().MaximumAvailableRaidIndex().Get(), 1);
    EXPECT_EQ(State().MaximumCompletedRaidIndex().Get(), 0);
    EXPECT_EQ(State().Rewards(GameDifficulty::Normal).front()->Chapter(), "forest");
    EXPECT_FALSE(State().Chapters().contains("arena"));
}

TEST_F(ChaptersTest, TheBestResultOfAChapterCounts) {
    EXPECT_TRUE(State().UpdateProgression("forest", 2, false, GameDifficulty::Normal));
    EXPECT_FALSE(State().UpdateProgression("forest", 1, false, GameDifficulty::Normal));
    EXPECT_EQ(Chapter("forest").LevelsCompleted().Get(), 2);
    EXPECT_EQ(*State().UnlockedRaids().Get(), UnlockedRaidsInfo());
    EXPECT_TRUE(State().Rewards(GameDifficulty::Normal)[0]->Available().Get());
    EXPECT_FALSE(State().Rewards(GameDifficulty::Normal)[1]->Available().Get());
    EXPECT_FALSE(State().UpdateProgression("nowhere", 3, true, GameDifficulty::Normal));
}

TEST_F(ChaptersTest, TheFirstCompletionOpensAndSelectsTheNextChapter) {
    EXPECT_TRUE(State().UpdateProgression("forest", 0, true, GameDifficulty::Normal));
    const UnlockedRaidsInfo opened{"cave", {{"forest", GameDifficulty::Hard}}};
    EXPECT_EQ(*State().UnlockedRaids().Get(), opened);
    EXPECT_EQ(State().SelectedChapter().Get(), "cave");
    EXPECT_EQ(State().MaximumAvailableRaidIndex().Get(), 2);

    State().ResetFreshlyAvailableChapter();
    EXPECT_EQ(State().UnlockedRaids().Get(), nullptr);
    State().SelectChapter("  Forest ");
    EXPECT_EQ(State().SelectedChapter().Get(), "forest");
    State().UpdateProgression("forest", 3, true, GameDifficulty::Normal);
    EXPECT_EQ(State().SelectedChapter().Get(), "forest");
    State().SelectChapter("nowhere");
    EXPECT_EQ(State().SelectedChapter().Get(), "cave");
}

TEST_F(ChaptersTest, TheRoadGoesOnOnHard) {
    const auto finish = [this](GameDifficulty difficulty, std::vector<std::string> names) {
        for (const auto& name : names) State().UpdateProgression(name, 0, true, difficulty);
    };
    const auto expectNext = [this](const char* chapter, GameDifficulty difficulty) {
        for (const char* when : {"at once", "after a restart"}) {
            EXPECT_EQ(State().SelectedChapter().Get(), chapter) << when;
            EXPECT_EQ(State().SelectedDifficulty().Get(), difficulty) << when;
            _profile.Restart();
        }
    };
    finish(GameDifficulty::Normal, {"forest"});
    finish(GameDifficulty::Hard, {"forest"});
    expectNext("cave", GameDifficulty::Normal);
    finish(GameDifficulty::Normal, {"cave", "tower", "swamp"});
    EXPECT_FALSE(State().IsRoadLit(GameDifficulty::Normal));
    EXPECT_FALSE(State().IsRoadLit(GameDifficulty::Normal, "cave"));
    EXPECT_TRUE(State().IsRoadLit(GameDifficulty::Normal, "Summit"));
    finish(GameDifficulty::Normal, {"summit"});
    EXPECT_TRUE(State().IsRoadLit(GameDifficulty::Normal));
    EXPECT_FALSE(State().IsRoadLit(GameDifficulty::Hard));
    expectNext("cave", GameDifficulty::Hard);
    finish(GameDifficulty::Hard, {"cave", "tower", "swamp", "summit"});
    EXPECT_TRUE(Chapter("summit").Available(GameDifficulty::Nightmare).Get());
    expectNext("summit", GameDifficulty::Hard);
}

TEST_F(ChaptersTest, WhatWasBegunOnHardStaysOpenWhenTheRulesAskForMore) {
    State().UpdateProgression("cave", 1, false, GameDifficulty::Hard);
    _profile.Restart();
    EXPECT_TRUE(Chapter("cave").Available(GameDifficulty::Hard).Get());
    EXPECT_FALSE(Chapter("tower").Available(GameDifficulty::Hard).Get());
}

TEST_F(ChaptersTest, ListenersHearOnlyOfTheFinalState) {
    const ChaptersProgressionSnapshot far{
        {{{"forest", 3, 0, 0}, {"cave", 3, 0, 0}, {"tower", 3, 0, 0}}}, {}, {}, {}, 0};
    std::vector<int32_t> heard;
    const auto listening =
        State().MaximumAvailableRaidIndex().SubscribeChanges([&](int32_t index) { heard.push_back(index); });
    State().Restore(&far);
    EXPECT_THAT(heard, ElementsAre(4));
}

TEST_F(ChaptersTest, ProgressOnHighDifficultiesIsSavedByItself) {
    State().UpdateProgression("swamp", 2, false, GameDifficulty::Hard);
    State().CollectSetReward(*State().Rewards(GameDifficulty::Hard).back());
    State().AddKilledMobs(12);
    const auto saved = State().Store();
    _profile.Restart();
    EXPECT_EQ(State().Store(), saved);
    EXPECT_EQ(Chapter("swamp").LevelsCompleted(GameDifficulty::Hard).Get(), 2);
    EXPECT_FALSE(Chapter("swamp").Available().Get());

    const ChaptersProgressionSnapshot broken;
    EXPECT_THROW(State().Restore(&broken), engine::GameError);
}

}  // namespace
}  // namespace game
