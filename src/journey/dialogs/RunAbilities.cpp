/*
 * Picks the abilities of a run that are to be shown and draws them as a list of cells. AbilitiesOf
 * filters what the journey holds into a fresh vector, and ShowAbilities hands that to Show::List
 * with a binder that fills each cell. The vector is a snapshot, so an ability taken later needs
 * another call.
 */
#include "journey/dialogs/RunAbilities.h"

#include <algorithm>

#include "abilities/AbilitiesService.h"
#include "configuration/ConfigurationExtensions.h"
#include "configuration/GameConfiguration.h"
#include "configuration/constants/Constants.h"
#include "framework/collections/Collections.h"
#include "services/IGameCtx.h"
#include "ui/parts/Show.h"

namespace game {

using configuration::PlayerAbilityId;

std::vector<PlayerAbilityId> AbilitiesOf(const IJourneyCtx& journey) {
    const auto& rows = journey.GameCtx().GameConfig().Logic().Abilities.AbilitiesLookup;
    std::vector<PlayerAbilityId> shown;
    for (const auto ability : journey.Abilities().GetAbilitiesList()) {
        const auto* row = rows.Find(configuration::Constants::AbilityKey(ability));
        const bool isListed = std::ranges::find(shown, ability) != shown.end();
        // An ability without a row or with a hidden one is skipped, and a repeated one keeps its
        // first place.
        if (row && !(*row)->Hidden() && !isListed) shown.push_back(ability);
    }
    return shown;
}

void ShowAbilities(framework::IDisposeProvider& scope, const IJourneyCtx& journey,
                   engine::Handle<framework::ReactiveCollectionLayoutUIView> list,
                   engine::Callback<void(PlayerAbilityId)> onClick) {
    // The binder refers to the journey, which must outlive it; onClick is copied.
    const auto bind = [&journey, onClick](PlayerAbilityId ability, auto cell, auto& ofCell) {
        const auto& game = journey.GameCtx();
        const auto& ui = game.GameConfig().View().UI;
        const bool hasLevels = game.AbilitiesService().GetAbilityMaximumLevel(ability) > 1;
        // An ability with a single level uses index 0. One with three levels, held at 2, uses
        // index 2 in both sprite lists.
        const auto level = hasLevels ? journey.Abilities().GetAbility(ability) : 0;
        cell->Icon->SetSprite(GetAbilityIcon(game.GameConfig(), ability));
        cell->Background->SetSprite(framework::ByIndexClamped(ui.AbilityBorders, level).Get());
        cell->Level->SetSprite(framework::ByIndexClamped(ui.AbilityLevels, level).Get());
        if (onClick) Subscribe(cell->Button->Clicked, ofCell, [onClick, ability] { onClick(ability); });
    };
    Show::List<RunAbilityView>(scope, AbilitiesOf(journey), list, bind);
}

}  // namespace game
