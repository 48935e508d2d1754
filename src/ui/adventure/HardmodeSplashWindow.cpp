/*
 * Builds one numbered list of the chapters in the unlock info and passes it as an argument to the
 * localized body text.
 */
#include "ui/adventure/HardmodeSplashWindow.h"

#include "configuration/ConfigurationExtensions.h"
#include "configuration/GameConfiguration.h"
#include "configuration/rules/LogicalConfiguration.h"
#include "framework/services/ILocalizationService.h"

namespace game {

void HardmodeSplashWindow::OnOpen(engine::Handle<DialogHardmodeSplashUIView> view,
                                  framework::IDisposeProvider&) {
    const auto& game = Context().GameCtx();
    const auto& texts = game.LocalizationService();
    std::string list;
    int number = 0;
    for (const auto& mode : _unlocks.Modes) {
        const auto* raid = configuration::FindRaid(game.GameConfig().Logic(), mode.Raid);
        // The number grows just for chapters that were found, so a skipped one leaves no gap: 1,
        // 2, 3. Each entry brings its own line break, the first included.
        if (raid) list += "\n" + std::to_string(++number) + ". " + texts.Localize(raid->Localization);
    }
    view->Description->SetText(texts.Localize("dialog-hardmode-splash-body", list));
}

}  // namespace game
