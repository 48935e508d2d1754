/*
 * Fills three announcements: a new chapter, chapters that opened on other modes, and a new level.
 * The first two turn the unlock info they were built with into text by looking up raids in the
 * configuration, and skip modes whose raid isn't found. The level window instead takes its rewards
 * from the core controller while it opens.
 */
#include "ui/adventure/NewsWindows.h"

#include "abilities/IAbilitiesService.h"
#include "configuration/ConfigurationExtensions.h"
#include "configuration/GameConfiguration.h"
#include "configuration/rules/LogicalConfiguration.h"
#include "framework/services/ILocalizationService.h"
#include "framework/ui/ReactiveCollectionPresenter.h"
#include "meta/IMetaContext.h"
#include "meta/journey/IMetaCoreController.h"
#include "services/AudioSystem.h"
#include "ui/shell/parts/PopIn.h"

namespace game {

using configuration::GameDifficulty;

namespace {

// Whatever is neither Normal nor Hard gets the nightmare title.
const char* TitleOf(GameDifficulty difficulty) {
    switch (difficulty) {
        case GameDifficulty::Normal: return "unlock-title-normal";
        case GameDifficulty::Hard: return "unlock-title-hard";
        default: return "unlock-title-nightmare";
    }
}

// The upper limits differ: 10 and 50 already belong to the next band, but 25 is still green, and
// purple starts at 26.
const char* RibbonOf(std::int32_t level) {
    if (level < 10) return "ribbon-blue";
    if (level <= 25) return "ribbon-green";
    return level < 50 ? "ribbon-purple" : "ribbon-yellow";
}

}  // namespace

void RaidAvailableWindow::OnOpen(engine::Handle<DialogRaidAvailableUIView> view,
                                 framework::IDisposeProvider& scope) {
    const auto& game = Context().GameCtx();
    const auto* raid = configuration::FindRaid(game.GameConfig().Logic(), _unlocks.Mainline.value_or(""));
    // Without a raid for the main line there is nothing to announce, so the window closes before
    // it touches the view.
    if (!raid) return Close();
    const auto& texts = game.LocalizationService();
    view->Title->SetText(texts.Localize(raid->Localization));
    view->Description->SetText(texts.Localize(raid->LocalizationDescription));
    view->Image->SetSprite(GetRaidImage(game.GameConfig().View().UI, raid->Image));

    const auto abilities = game.AbilitiesService().GetUnlockedAbilitiesForRaid(raid->Index);
    // Hides the whole block, not just the empty collection, when the chapter brings no abilities.
    view->Abilities->SetActive(!abilities.empty());
    scope.AddDisposable(
        framework::Make<
            framework::ReactiveCollectionPresenter<configuration::PlayerAbilityId, AbilityEntryUIView>>(
            abilities,
            [&game](configuration::PlayerAbilityId ability,
                    engine::Handle<AbilityEntryUIView> cell) -> std::shared_ptr<framework::IDisposable> {
                cell->Icon->SetSprite(GetAbilityIcon(game.GameConfig(), ability));
                // The cell gets an icon and subscribes to nothing, so there is nothing to hand
                // back for disposal.
                return nullptr;
            })
            ->Bind(view->AbilitiesCollection));

    std::string modes;
    for (const auto& mode : _unlocks.Modes) {
        const auto* harder = configuration::FindRaid(game.GameConfig().Logic(), mode.Raid);
        // Indices start at zero but titles count from one: index 4 is shown as 5. The line break
        // goes in front of all entries but the first.
        if (harder)
            modes +=
                (modes.empty() ? "" : "\n") + texts.Localize(TitleOf(mode.Difficulty), harder->Index + 1);
    }
    // Switches off the object that carries the label, so an empty list leaves no blank line.
    view->Modes->Owner().SetActive(!modes.empty());
    view->Modes->SetText(modes);
}

void HardmodeSplashWindow::OnOpen(engine::Handle<DialogHardmodeSplashUIView> view,
                                  framework::IDisposeProvider&) {
    const auto& game = Context().GameCtx();
    const auto& texts = game.LocalizationService();
    std::string list;
    int number = 0;
    for (const auto& mode : _unlocks.Modes) {
        const auto* raid = configuration::FindRaid(game.GameConfig().Logic(), mode.Raid);
        // Counts up after the lookup has succeeded, which keeps the numbers without gaps.
        if (raid) list += "\n" + std::to_string(++number) + ". " + texts.Localize(raid->Localization);
    }
    view->Description->SetText(texts.Localize("dialog-hardmode-splash-body", list));
}

void LevelUpWindow::OnOpen(engine::Handle<DialogAdventureLevelUIView> view,
                           framework::IDisposeProvider& scope) {
    auto& game = Context().GameCtx();
    view->Level->SetText(std::to_string(_level));
    view->BannerImage->SetSprite(RibbonOf(_level));
    // Taking them is part of opening. If nothing is returned, an empty collection is bound.
    const auto taken = game.MetaContext().Core().TakeLevelUpRewards();
    scope.AddDisposable(AwardEntryPresenter::BindAwardsCollection(game, &Context(), view->Collection,
                                                                  taken ? *taken : Awards()));
    game.Audio().PlaySound("level_up_meta");
    // Comes last, when the level, the ribbon and the rewards are already in place.
    PopIn(view->Steps, scope);
}

}  // namespace game
