#include "app/RootView.h"
#include "app/RunningGame.h"
#include "configuration/resolver/StoredDocument.h"
#include "engine/storage/Files.h"
#include "engine/ui/Button.h"
#include "engine/ui/Inspection.h"
#include "framework/TestContext.h"
#include "framework/services/LocalizationServiceProvider.h"

namespace game {
namespace {

using State = GameNodeFactory::StateId;
using configuration::StoredDocument;
using testing::Contains;
using testing::HasSubstr;

class StartTest : public RunningGame {
protected:
    static std::filesystem::path Beside(const char* name) { return engine::AppFolder::Path() / name; }
    bool HasMenu() { return Root().Game() && IsIn(State::MainMenu); }
};

TEST_F(StartTest, RulesThatCannotBePlayedGiveWayToTheEmbeddedOnes) {
    const auto embedded = engine::ReadFile("build/content/Configuration/fbase.txt");
    for (const std::string missing : {"\"Items\":", "\"HeroesLevels\":"}) {
        const framework::CapturedLog log;
        std::string rules = StoredDocument::Decrypt(embedded.value()).value();
        for (std::size_t at = 0; (at = rules.find(missing, at)) != rules.npos;) rules[at + 1] = '-';
        engine::ReplaceFile(Beside("Configuration/fbase.info"), StoredDocument::Encrypt(rules));
        Reopen();
        EXPECT_TRUE(HasMenu()) << missing;
        EXPECT_FALSE(std::filesystem::exists(Beside("Configuration/fbase.info")));
        EXPECT_THAT(log.lines, Contains(HasSubstr("can't be played by these rules")));
    }
}

TEST_F(StartTest, TextsThatTheCachedTableLacksAreThoseOfTheGame) {
    engine::ReplaceFile(Beside("Localization/nunit.info"),
                        StoredDocument::Encrypt("key,en\naward-tablet-label,Wax\n"));
    Reopen();
    const auto& texts = *framework::LocalizationServiceProvider::Value();
    EXPECT_EQ(texts.Localize("award-tablet-label"), "Wax");
    EXPECT_EQ(texts.Localize("award-tablet-desc"), "Heroes learn from them.");
}

TEST_F(StartTest, AProfileThatCannotBeReadNowWaitsForThePlayer) {
    const framework::CapturedLog log;
    const auto file = Beside("snapshot.json"), away = Beside("elsewhere");
    Close();
    const auto player = [&file] { return engine::ReadFile(file).value().substr(0, 40); };  // the identifier
    const std::string before = player();
    std::filesystem::rename(file, away);
    std::filesystem::create_directory(file);  // reading it fails
    Open();
    ASSERT_FALSE(HasMenu());
    std::filesystem::remove(file);
    std::filesystem::rename(away, file);
    engine::FindShown("ButtonRestart").GetComponent<engine::Button>()->Clicked.Raise();
    Run(100);
    EXPECT_TRUE(HasMenu());
    EXPECT_EQ(player(), before);
}

TEST_F(StartTest, AStartThatFailsCanBeTriedAgainAnyNumberOfTimes) {
    const framework::CapturedLog log;
    ConnectionFails = true;
    Reopen();
    for (int attempt = 0; attempt < 3; ++attempt) {
        ASSERT_EQ(Root().State(), RootStateId::Error);
        engine::FindShown("ButtonRestart").GetComponent<engine::Button>()->Clicked.Raise();
        Run(100);
    }
    EXPECT_FALSE(Root().Game());
}

TEST_F(StartTest, ALoaderThatIsWantedAgainStays) {
    const auto loader = Root().View().Loader;
    Root().ShowLoader();
    Run(60);
    bool hidden = false;
    Root().HideLoader().Then([&](framework::Unit) { hidden = true; });
    Run(5);
    Root().ShowLoader();
    EXPECT_TRUE(hidden) << "whoever waited must go on";
    Run(60);
    EXPECT_TRUE(loader->Owner().ActiveSelf());
    EXPECT_EQ(loader->Alpha(), 1);
    Root().HideLoader();
    Run(60);
    EXPECT_FALSE(loader->Owner().ActiveSelf());
}

}  // namespace
}  // namespace game
