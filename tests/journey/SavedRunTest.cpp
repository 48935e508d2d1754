/*
 * Starts the game with a saved run already on disk and checks what becomes of the run, its file
 * and the coins found in it. The tests go from text that can't be read, through runs that point to
 * no room or event in the rules, to runs that can go on once gaps and senseless numbers are dealt
 * with. They share one path: the game is closed, the file written and the game opened again. A run
 * that can go on is then offered in the main menu, where the start button leads into its level.
 */
#include "abilities/PlayerAbilitiesComp.h"
#include "app/QuietLog.h"
#include "app/RunningGame.h"
#include "configuration/ConfigurationExtensions.h"
#include "configuration/resolver/SecurityUtilities.h"
#include "engine/storage/Files.h"
#include "engine/ui/Button.h"
#include "engine/ui/Inspection.h"
#include "level/LevelCtx.h"
#include "meta/journey/MetaCoreController.h"
#include "profile/IMetaState.h"
#include "profile/RunCosts.h"
#include "profile/currency/CurrencyState.h"
#include "services/GameProgressSaveService.h"
#include "ui/menu/MainMenuCtx.h"
#include "ui/menu/MainScreenCtx.h"
#include "ui/window/Windows.h"

namespace game {
namespace {

class SavedRunTest : public RunningGame {
protected:
    // Closing comes first, so that the old game is gone before its file is replaced and the new
    // one finds exactly this text. Whatever belonged to the old game must be asked for again
    // afterwards. The text is XORed before it is written, as the game's own saves are expected to
    // be.
    void OpenWithRun(const std::string& json) {
        Close();
        engine::ReplaceFile(GameProgressSaveService::Location(), configuration::SecurityUtilities::XOR(json));
        Open();
    }
    bool IsOffered() { return Game().Menu()->Screen()->Windows().IsOpen("views/home/continue-journey"); }
};

TEST_F(SavedRunTest, ARunThatCannotBeReadIsSetAside) {
    const auto file = GameProgressSaveService::Location();
    int aside = 0;
    // Three ways to be unreadable: no text at all, JSON that breaks off in the middle of a key,
    // and whole JSON with a difficulty that has no such name.
    for (const std::string run : {
             "",
             R"({"Raid":"buttercup","LevelIndex":3,"Compl)",
             R"({"Raid":"buttercup","LevelIndex":3,"GameDifficulty":"Unheard"})",
         }) {
        SCOPED_TRACE(run);
        OpenWithRun(run);
        EXPECT_TRUE(IsIn(GameNodeFactory::StateId::MainMenu));
        EXPECT_FALSE(IsOffered());
        EXPECT_FALSE(std::filesystem::exists(file));
        // The rounds share one folder, so each new file must find a free name: the first becomes
        // ".damaged", the second ".damaged-2", the third ".damaged-3". None replaces an earlier
        // one.
        const std::string ending = ++aside == 1 ? ".damaged" : ".damaged-" + std::to_string(aside);
        EXPECT_TRUE(std::filesystem::exists(file.string() + ending));
    }
}

TEST_F(SavedRunTest, OfARunThatTheRulesHaveLostThePlayerKeepsWhatItHadFound) {
    constexpr int32_t found = 66, spent = 30;
    int runs = 0;
    for (const std::string place : {
             R"("Raid":"")",
             R"("Raid":"no_such_chapter","LevelIndex":3)",
             R"("Raid":"buttercup","LevelIndex":99)",
             R"("Raid":"buttercup","LevelIndex":-1)",
             R"("Raid":"buttercup","LevelIndex":3,"GameDifficulty":"Nightmare")",
             R"("Raid":"honey_rush","Event":"no_such_event","LevelIndex":3)",
         }) {
        SCOPED_TRACE(place);
        const std::string id = "run " + std::to_string(++runs);
        const CurrencyState& purse = Game().MetaContext().State().Currency();
        // Both sums are copied before anything is paid. The purse itself belongs to the game that
        // OpenWithRun closes, so the loop below fetches the new one.
        const int32_t coins = purse.Soft().Get(), gems = purse.Hard().Get();
        Game().MetaContext().Core().EnterRun(id, {});
        // The 30 gems leave the purse here, and the file below carries the same run id. That link
        // lets the next start give them back, which is why the gems are later compared with the
        // sum from before the payment.
        Game().MetaContext().Core().PayInRun(spent, "REVIVE");  // in the room that is open
        const std::string file =
            "{" + place + R"(,"RunId":")" + id + R"(","RewardState":{"SoftCurrency":66}})";
        // The same file is put back for a second start, as if the first had ended before deleting
        // it. The run id must keep it from paying twice: with 100 coins at first, both starts end
        // at 166, not at 166 and 232.
        for (int starts = 0; starts < 2; ++starts) {  // killed before the file went
            OpenWithRun(file);
            EXPECT_FALSE(IsOffered());
            const CurrencyState& now = Game().MetaContext().State().Currency();
            EXPECT_EQ(now.Soft().Get(), coins + found);
            EXPECT_EQ(now.Hard().Get(), gems);
            EXPECT_FALSE(std::filesystem::exists(GameProgressSaveService::Location()));
            // The makers' sums come out: these gems were told of as spent.
            const auto isReturn = [](const std::string& call) {
                return call.starts_with("analytics hard_received") && call.find("ROOM_AGAIN") != call.npos;
            };
            EXPECT_EQ(std::ranges::count_if(Platform().Desktop.Calls(), isReturn), starts == 0 ? 1 : 0);
        }
    }
}

TEST_F(SavedRunTest, WhatItHadFoundStaysWhenTheNextRoomIsMissing) {
    OpenWithRun(R"({"Raid":"buttercup","LevelIndex":3,"PlayerHp":5,"RewardState":{"SoftCurrency":66}})");
    const auto& chapter = *configuration::FindRaid(Game().GameConfig().Logic(), "buttercup");
    // Index 3 is the room that the saved run wants next. It loses its layouts after the game has
    // opened, so the run is still offered and fails when it is started.
    const_cast<std::vector<std::string>&>(chapter.StagesNormal.at(3).Levels).clear();
    // Read after opening and before the start, so the 66 coins must come from the failed start and
    // not from loading the file.
    const int32_t coins = Game().MetaContext().State().Currency().Soft().Get();
    const QuietLog quiet;
    Run(60);
    engine::FindShown("ButtonStart").GetComponent<engine::Button>()->Clicked.Raise();
    Run(120);
    EXPECT_TRUE(IsIn(GameNodeFactory::StateId::MainMenu));
    EXPECT_EQ(Game().MetaContext().State().Currency().Soft().Get(), coins + 66);
    EXPECT_FALSE(std::filesystem::exists(GameProgressSaveService::Location()));
}

// As an older game, or one that had nothing to write, may have left it.
TEST_F(SavedRunTest, ARunGoesOnWithoutItsLists) {
    // The first run lacks the lists, the second has null in their place. The capital in
    // "Buttercup" must not keep the chapter from being found.
    for (const std::string run : {
             R"({"Raid":"Buttercup","LevelIndex":3,"PlayerHp":5})",
             R"({"Raid":"buttercup","LevelIndex":3,"PlayerHp":5,"CompletedLevels":null,"AbilityState":null,
                 "RewardState":{"Items":null},"State":{"Materials":null},"AchievementCounters":null})",
         }) {
        SCOPED_TRACE(run);
        OpenWithRun(run);
        ASSERT_TRUE(IsOffered());
        Run(60);
        engine::FindShown("ButtonStart").GetComponent<engine::Button>()->Clicked.Raise();
        Run(120);
        // The checks below go through both pointers, so the test has to stop here if either is
        // null.
        ASSERT_TRUE(Game().Journey() && Game().Journey()->Level());
        EXPECT_EQ(Game().Journey()->CurrentLevelIndex(), 3);
        EXPECT_EQ(Game().Journey()->PlayerHp()->Hp(), 5);
    }
}

TEST_F(SavedRunTest, NumbersThatMakeNoSenseAreMended) {
    // Each number is out of range in its own way, yet the run must start. Values are brought to a
    // limit instead of the whole run being refused.
    OpenWithRun(R"({"Raid":"buttercup","LevelIndex":3,"PlayerHp":-5,"PlayerLevel":1000,"PlayerExperience":-1,
        "AbilityState":{"AbilitiesList":["backshot","backshot","backshot","backshot","nonsense"]},
        "RewardState":{"SoftCurrency":-100,"Items":[{"Item":"hazel_bow","Rarity":99}]},
        "State":{"EnemiesKilled":-7}})");
    Run(60);
    engine::FindShown("ButtonStart").GetComponent<engine::Button>()->Clicked.Raise();
    Run(120);
    ASSERT_TRUE(Game().Journey() && Game().Journey()->Level());
    const auto& run = *Game().Journey();
    // Four entries of the same ability count as two, and the unknown name beside them does no
    // harm.
    EXPECT_EQ(run.Abilities().GetAbility(configuration::PlayerAbilityId::BackShot), 2);
    EXPECT_LE(run.PlayerLevel(), 20);
    EXPECT_EQ(run.CompletionReward().SoftCurrency, 0);
    // The item itself survives: 99 comes down to Mythic. Had it been dropped, at(0) would throw.
    EXPECT_EQ(run.CompletionReward().Items.at(0).Rarity, configuration::ItemRarity::Mythic);
}

}  // namespace
}  // namespace game
