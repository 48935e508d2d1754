/*
 * The build's context, the player's language and the pause state are each driven through their
 * inputs and read back. The first two depend on the folders and memory of a RunningGame, while the
 * pause service needs just reactive properties.
 */
#include <gmock/gmock.h>

#include "configuration/RunningGame.h"
#include "configuration/application/ApplicationContext.h"
#include "configuration/application/GameSettings.h"
#include "configuration/application/PauseService.h"

namespace configuration {

using testing::ElementsAre;

TEST(ApplicationContext, IsReadFromTheBuild) {
    const struct {
        const char *text, *type, *version;
    } cases[] = {{"beta;1.2;\n", "beta", "1.2"}, {"beta", "beta", ""}, {";;1.2", "1.2", ""}, {"", "", ""}};
    for (const auto& c : cases) {
        RunningGame game;
        // The empty row writes no file, so it covers a build without a context.
        if (*c.text) game.WriteContent("APP_CONTEXT.txt", c.text);
        const auto context = ApplicationContext::Restore();
        EXPECT_EQ(context.Type(), c.type) << c.text;
        EXPECT_EQ(context.Version(), c.version) << c.text;
    }
}

TEST(GameSettings, SpeakTheLanguageOfTheDevice) {
    RunningGame game;
    auto& memory = game.Platform->Memory;
    for (const auto& [device, language] : {std::pair("ca", "es"), {"pt", "pt"}, {"ru", "ru"}, {"de", "en"}}) {
        // The first choice is stored, so it must be forgotten before the next device is tried.
        memory.Delete("SETTINGS_LANGUAGE_V2");
        EXPECT_EQ(GameSettings(memory, {"", device}).Language().Get(), language);
    }
    // The loop's last device, "de", left "en" in memory, and that outweighs the "ru" given here.
    GameSettings settings(memory, {"", "ru"});
    EXPECT_EQ(settings.Language().Get(), "en") << "the first choice holds";
    EXPECT_FALSE(settings.UpdateLanguage("en"));
    EXPECT_TRUE(settings.UpdateLanguage("es"));
    EXPECT_EQ(memory.GetText("SETTINGS_LANGUAGE_V2"), "es");
}

TEST(PauseService, PausesWhileAnyReasonHolds) {
    framework::ReactiveProperty<bool> away, menu;
    const auto service = framework::Make<PauseService>(away);
    std::vector<bool> told;
    const auto subscription = service->Pause().Subscribe([&](bool pause) { told.push_back(pause); });
    const auto first = service->RegisterPauseHandle(menu), second = service->RegisterPauseHandle(menu);

    menu.Set(true);
    away.Set(true);
    menu.Set(false);
    // Switching from one reason to the other tells nothing new, as `away` took over before `menu`
    // ended.
    EXPECT_THAT(told, ElementsAre(false, true));
    away.Set(false);
    menu.Set(true);
    // The second handle still watches `menu`, so the pause goes on.
    first->Dispose();
    EXPECT_THAT(told, ElementsAre(false, true, false, true));
    second->Dispose();
    second->Dispose();
    EXPECT_THAT(told, ElementsAre(false, true, false, true, false));
    service->Dispose();
}

}  // namespace configuration
