#pragma once
#include "profile/tavern/WitchRecipeState.h"
#include "ui/window/MainWindow.h"

namespace game {

// The potion of a recipe. Its strengths share name and picture: rarity and effect tell them apart.
struct BrewView final : View {
    Handle<AwardEntryUIView> Output;
    Text Name, Rarity, Effect;
};
COMPONENT(BrewView, Output, Name, Rarity, Effect)

using Recipe = std::shared_ptr<const WitchRecipeState>;

// False: the recipe makes no potion.
bool ShowBrew(Scope& scope, IMainScreenCtx& main, const WitchRecipeState& recipe, const BrewView& view);

inline Price PriceOf(const WitchRecipeState& recipe) {
    return recipe.HaveCost().Get() ? Price::Coins(recipe.Configuration().SoftCurrencyCost) : Price();
}

}  // namespace game
