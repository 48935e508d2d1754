/*
 * Lists the recipes available to the player and closes with the one chosen, which is the window's
 * result. SortRecipes filters and orders them once, at opening; BindRecipe then fills a row with
 * the potion, the trophies needed, the progress, the league points and the price. Choosing neither
 * pays nor brews here: the recipe goes back to whoever opened the window.
 */
#include <algorithm>

#include "configuration/rules/RowKey.h"
#include "meta/tavern/WitchController.h"
#include "profile/items/InventoryState.h"
#include "profile/leagues/LeaderboardsState.h"
#include "profile/tavern/WitchState.h"
#include "ui/screen/TavernWindows.h"
#include "ui/tavern/Brew.h"
#include "ui/tavern/TrophyCost.h"

namespace game {
namespace {

struct RecipeRowView final : View {
    Handle<BrewView> Brew;
    List Trophies;
    Handle<PriceButton> Choose;
    Widget League;
    Text Points, ProgressText;
    Picture Progress;
};
COMPONENT(RecipeRowView, Brew, Trophies, Choose, League, Points, ProgressText, Progress)

struct RecipesView final : View {
    Handle<ResourcesInfoView> Resources;
    List Recipes;
};
COMPONENT(RecipesView, Resources, Recipes)

// All that the witch can brew by now, to choose one of it.
class RecipesContext final : public MainWindow<RecipesView, Recipe> {
public:
    explicit RecipesContext(IMainScreenCtx& main) : MainWindow(main, "views/tavern/recipes") {}

private:
    void OnOpen(Handle<RecipesView> view, Scope& scope) override {
        Show::Balances(scope, Profile(), view->Resources);
        Meta().Witch().LookAtRecipes();
        Show::List<RecipeRowView>(
            scope, SortRecipes(), view->Recipes,
            [this](const Recipe& recipe, auto row, auto& ofRow) { BindRecipe(recipe, *row, ofRow); });
    }

    // What can be brewed stands on top, and before the rest what is free.
    std::vector<Recipe> SortRecipes() const {
        std::vector<Recipe> recipes;
        std::ranges::copy_if(Profile().Witch().Recipes(), std::back_inserter(recipes),
                             [](const Recipe& recipe) { return recipe->Available().Get(); });
        // False comes first in both halves of the pair. A recipe that can be selected and is free
        // gives (false, false), one that can be selected for coins (false, true), and one that
        // cannot be selected but is free (true, false), so they stand in this order.
        std::ranges::stable_sort(recipes, {}, [](const Recipe& recipe) {
            return std::pair(!recipe->CanBeSelected().Get(), recipe->HaveCost().Get());
        });
        return recipes;
    }

    void BindRecipe(const Recipe& recipe, const RecipeRowView& row, Scope& scope) {
        const std::int32_t points = recipe->Configuration().LeaderboardPoints;
        // ShowBrew leaves the view as it was when there is no potion, so its answer decides
        // whether that part of the row is visible.
        row.Brew->SetActive(ShowBrew(scope, Main(), *recipe, *row.Brew));
        ShowTrophyCost(scope, Game(), recipe->Configuration().Cost, row.Trophies);
        ShowTrophyProgress(scope, recipe->CostState(), row.ProgressText, row.Progress);
        row.Points->SetText("+" + std::to_string(points));
        // Hidden for a recipe without points, where the text would read "+0", and while the
        // tavern's leaderboard does not count.
        row.League->SetActive(points > 0 && Profile().Leaderboards().Tavern().Counts());
        ShowPrice(scope, Game(), row.Choose, PriceOf(*recipe));
        // The button follows the recipe while the window is open; the order of the rows does not.
        recipe->CanBeSelected().Subscribe(
            scope, [button = row.Choose->Button](bool can) { button->SetInteractable(can); });
        // The recipe is captured as a shared pointer, so the row can hand it over as the result.
        Subscribe(row.Choose->Button->Clicked, scope, [this, recipe] { Close(recipe); });
    }
};

}  // namespace

Window<std::shared_ptr<const WitchRecipeState>> RecipesWindow(IMainScreenCtx& main) {
    return Make<RecipesContext>(main);
}

const NamedWindow Recipes("recipes", RecipesWindow);

}  // namespace game
