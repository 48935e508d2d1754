/*
 * Announces the chapter named by the main line of the unlock info, with its texts, its image and
 * the abilities it unlocks. Below that it lists the modes that opened along with it. The window
 * closes itself if the chapter isn't in the configuration.
 */
#include "ui/adventure/RaidAvailableWindow.h"

#include "abilities/IAbilitiesService.h"
#include "configuration/ConfigurationExtensions.h"
#include "configuration/GameConfiguration.h"
#include "configuration/rules/LogicalConfiguration.h"
#include "framework/services/ILocalizationService.h"
#include "ui/shell/parts/Show.h"

namespace game {

using configuration::GameDifficulty;

namespace {

// The default case takes in all difficulties besides Normal and Hard.
const char* TitleOf(GameDifficulty difficulty) {
    switch (difficulty) {
        case GameDifficulty::Normal: return "unlock-title-normal";
        case GameDifficulty::Hard: return "unlock-title-hard";
        default: return "unlock-title-nightmare";
    }
}

}  // namespace

void RaidAvailableWindow::OnOpen(engine::Handle<DialogRaidAvailableUIView> view,
                                 framework::IDisposeProvider& scope) {
    const auto& game = Context().GameCtx();
    const auto* raid = configuration::FindRaid(game.GameConfig().Logic(), _unlocks.Mainline.value_or(""));
    // Leaves before the view is filled; the code below relies on a raid.
    if (!raid) return Close();
    const auto& texts = game.LocalizationService();
    view->Title->SetText(texts.Localize(raid->Localization));
    view->Description->SetText(texts.Localize(raid->LocalizationDescription));
    view->Image->SetSprite(GetRaidImage(game.GameConfig().View().UI, raid->Image));

    const auto abilities = game.AbilitiesService().GetUnlockedAbilitiesForRaid(raid->Index);
    // With no abilities the block goes as a whole, while the list is still bound, just empty.
    view->Abilities->SetActive(!abilities.empty());
    const auto bindAbility = [&game](configuration::PlayerAbilityId ability, auto cell, auto&) {
        cell->Icon->SetSprite(GetAbilityIcon(game.GameConfig(), ability));
    };
    Show::List<AbilityEntryUIView>(scope, abilities, view->AbilitiesCollection, bindAbility);

    std::string modes;
    for (const auto& mode : _unlocks.Modes) {
        const auto* harder = configuration::FindRaid(game.GameConfig().Logic(), mode.Raid);
        // Skips modes whose raid isn't found. The title shows the index plus one, so index 0 reads
        // as chapter 1.
        if (harder)
            modes +=
                (modes.empty() ? "" : "\n") + texts.Localize(TitleOf(mode.Difficulty), harder->Index + 1);
    }
    // Stays hidden if no mode was listed, even when Modes had entries that weren't found.
    view->Modes->Owner().SetActive(!modes.empty());
    view->Modes->SetText(modes);
}

}  // namespace game
