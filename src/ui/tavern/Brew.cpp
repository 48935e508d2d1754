/*
 * Fills a BrewView from the first potion among a recipe's awards, taking name, rarity and ability
 * from that potion's configuration row. Without a potion it returns false before it touches the
 * view, so the caller has to hide what may still stand there.
 */
#include "ui/tavern/Brew.h"

#include <algorithm>

#include "abilities/AbilitiesService.h"
#include "configuration/ConfigurationExtensions.h"
#include "configuration/constants/Localization.h"
#include "configuration/rules/RowKey.h"
#include "meta/common/MetaCommonController.h"

namespace game {

bool ShowBrew(Scope& scope, IMainScreenCtx& main, const WitchRecipeState& recipe, const BrewView& view) {
    const IGameCtx& game = main.GameCtx();
    const auto awards = game.MetaContext().Common().GetAwards(recipe.Configuration().Awards);
    const auto output = std::ranges::find_if(
        awards, [](const Award& award) { return std::holds_alternative<PotionAward>(award); });
    if (output == awards.end()) return false;

    const auto& potion = game.GameConfig().Logic().Items.Potions.at(
        configuration::RowKey(std::get<PotionAward>(*output).Potion));
    Show::Award(scope, game, *output, view.Output, &main);
    // Has to follow Show::Award: the recipe's own picture replaces what the award put into the
    // cell, and without one the award's stays.
    if (const auto& picture = recipe.Configuration().SpriteRecipe; !picture.empty())
        view.Output->Image->SetSprite(GetRecipeSprite(game.GameConfig().View().UI, picture));
    framework::Localize(*view.Name, potion.NameKey);
    framework::Localize(*view.Rarity, configuration::Constants::Localization::ItemRarity(potion.Rarity));
    const auto ability = engine::ParseEnum<configuration::PlayerAbilityId>(potion.Ability);
    // An ability that does not parse clears the text, so no earlier effect is left in it.
    view.Effect->SetText(ability ? game.AbilitiesService().GetAbilityLocalizedDescription(*ability, 1) : "");
    return true;
}

}  // namespace game
