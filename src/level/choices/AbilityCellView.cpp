/*
 * Fills one ability cell with the ability's icon, name, frame, card and description, taken from
 * the configuration and the levels held in the run. Show sets icon and name and leaves the rest to
 * ShowLevel. ShowLevel and HideLevel both go through ShowFrame, so a single index picks border and
 * stars together. An owner that sets icon and name itself can use just these two.
 */
#include "level/choices/AbilityCellView.h"

#include "abilities/AbilitiesService.h"
#include "configuration/ConfigurationExtensions.h"
#include "configuration/GameConfiguration.h"
#include "configuration/constants/Constants.h"
#include "framework/collections/Collections.h"
#include "run/IJourneyCtx.h"
#include "run/level/ILevelCtx.h"
#include "services/IGameCtx.h"

namespace game {

void AbilityCellView::Show(ILevelCtx& level, configuration::PlayerAbilityId ability) {
    const IGameCtx& game = level.JourneyCtx().GameCtx();
    Icon->SetSprite(configuration::GetAbilityIcon(game.GameConfig(), ability));
    Name->SetText(game.AbilitiesService().GetAbilityLocalizedName(ability));
    ShowLevel(level, ability);
}

void AbilityCellView::ShowLevel(ILevelCtx& level, configuration::PlayerAbilityId ability) {
    const IJourneyCtx& journey = level.JourneyCtx();
    const auto& abilities = journey.GameCtx().AbilitiesService();
    const std::int32_t held = journey.Abilities().GetAbility(ability);
    // With a maximum of 2 or more, the frame is that of the level to come: 1 held gives index 2.
    // Other abilities take entry 0, as in HideLevel.
    ShowFrame(level, abilities.GetAbilityMaximumLevel(ability) >= 2 ? held + 1 : 0);
    if (Card) {
        const auto& configuration = journey.GameCtx().GameConfig();
        const auto* row =
            configuration.Logic().Abilities.AbilitiesLookup.at(configuration::Constants::AbilityKey(ability));
        const auto kind = static_cast<std::int32_t>(row->Kind);
        // The number of the kind is the index, so the cards must be configured in the order of its
        // values.
        Card->SetSprite(framework::ByIndexClamped(configuration.View().UI.AbilityCards, kind).Get());
        Card->SetAlpha(1);
    }
    Description->SetText(abilities.GetAbilityLocalizedImprovement(ability, held));
}

void AbilityCellView::HideLevel(ILevelCtx& level) {
    ShowFrame(level, 0);
    if (Card) Card->SetAlpha(0);
    Description->SetText("");
}

void AbilityCellView::ShowFrame(ILevelCtx& level, std::int32_t index) {
    const auto& ui = level.JourneyCtx().GameCtx().GameConfig().View().UI;
    Border->SetSprite(framework::ByIndexClamped(ui.AbilityBorders, index).Get());
    Stars->SetSprite(framework::ByIndexClamped(ui.AbilityLevels, index).Get());
}

}  // namespace game
