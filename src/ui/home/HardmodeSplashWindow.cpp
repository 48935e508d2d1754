/*
 * Announces the raids unlocked on harder modes. OnOpen goes through the unlocked modes once and
 * builds two things side by side: a numbered list of raid names for the description, and one pool
 * of the stage rewards those raids pay. Both are shown after the loop, when every mode has been
 * added.
 */
#include <algorithm>

#include "configuration/ConfigurationExtensions.h"
#include "framework/services/ILocalizationService.h"
#include "meta/common/MetaCommonController.h"
#include "profile/chapters/ChapterState.h"
#include "profile/chapters/ChaptersProgressionState.h"
#include "profile/chapters/StageRewardState.h"
#include "profile/chapters/UnlockedRaidsInfo.h"
#include "ui/screen/HomeWindows.h"
#include "ui/window/MainWindow.h"

namespace game {
namespace {

struct HardmodeSplashView final : View {
    Text Description;
    List Awards;
};
COMPONENT(HardmodeSplashView, Description, Awards)

// Chapters that can now be played on a harder mode: who waits there, and what their rooms pay.
class HardmodeSplashContext final : public MainWindow<HardmodeSplashView> {
public:
    HardmodeSplashContext(IMainScreenCtx& main, UnlockedRaidsInfo unlocks)
        : MainWindow(main, "views/home/hardmode-splash"), _unlocks(std::move(unlocks)) {}

private:
    void OnOpen(Handle<HardmodeSplashView> view, Scope& scope) override {
        const auto& game = Game();
        const auto& texts = game.LocalizationService();
        std::string list;
        int number = 0;
        Awards awards;
        for (const auto& mode : _unlocks.Modes) {
            const auto* raid = configuration::FindRaid(game.GameConfig().Logic(), mode.Raid);
            // A raid the configuration doesn't know is passed over before the number goes up, so
            // the list has no gaps: with the second of three unknown, the others are 1 and 2.
            if (!raid) continue;
            list += "\n" + std::to_string(++number) + ". " + texts.Localize(raid->Localization);
            for (const auto& reward : Profile().ChaptersProgression().Rewards(mode.Difficulty)) {
                // Rewards are kept by difficulty for all chapters together, so those of other
                // chapters are sorted out here.
                if (reward->ChapterIndex() != raid->Index) continue;
                std::ranges::move(Meta().Common().GetAwards(AwardTextsOf(reward->Configuration())),
                                  std::back_inserter(awards));
            }
        }
        Show::Awards(scope, game, AddUp(awards), view->Awards, &Main());
        // Each entry starts with a line break, so the list begins on a line of its own wherever
        // the text places it.
        view->Description->SetText(texts.Localize("dialog-hardmode-splash-body", list));
    }

    UnlockedRaidsInfo _unlocks;
};

}  // namespace

Window<> HardmodeSplashWindow(IMainScreenCtx& main, UnlockedRaidsInfo unlocks) {
    return Make<HardmodeSplashContext>(main, std::move(unlocks));
}

// A sample with a single mode, the second configured raid on Hard.
const NamedWindow HardmodeSplash("hardmode-splash", [](auto& main) {
    const auto& raids = main.GameCtx().GameConfig().Logic().Raids.Raids;
    return HardmodeSplashWindow(main, {{}, {{raids[1].Name, configuration::GameDifficulty::Hard}}});
});

}  // namespace game
