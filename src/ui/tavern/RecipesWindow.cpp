#include <algorithm>

#include "configuration/rules/RowKey.h"
#include "meta/tavern/WitchController.h"
#include "profile/items/InventoryState.h"
#include "profile/tavern/WitchState.h"
#include "ui/tavern/Brew.h"
#include "ui/tavern/TrophyCost.h"
#include "ui/window/TavernWindows.h"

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
        ResourcesInfoPresenter::Bind(view->Resources, Profile(), scope);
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
        std::ranges::stable_sort(recipes, {}, [](const Recipe& recipe) {
            return std::pair(!recipe->CanBeSelected().Get(), recipe->HaveCost().Get());
        });
        return recipes;
    }

    // Of all trophies together; of none counts more than it takes.
    void ShowProgress(const std::vector<configuration::TavernTable::HideCost>& cost,
                      const RecipeRowView& row) {
        std::int32_t has = 0, required = 0;
        for (const auto& [hide, count] : cost) {
            const auto* pocket = Profile().Inventory().Hides().Find(configuration::RowKey(hide));
            has += pocket ? std::min((*pocket)->Count().Get(), count) : 0;
            required += count;
        }
        row.Progress->SetFillAmount(required > 0 ? static_cast<float>(has) / static_cast<float>(required)
                                                 : 1);
        row.ProgressText->SetText(std::to_string(has) + "/" + std::to_string(required));
    }

    void BindRecipe(const Recipe& recipe, const RecipeRowView& row, Scope& scope) {
        const std::int32_t points = recipe->Configuration().LeaderboardPoints;
        row.Brew->SetActive(ShowBrew(scope, Main(), *recipe, *row.Brew));
        ShowTrophyCost(scope, Game(), recipe->Configuration().Cost, row.Trophies);
        ShowProgress(recipe->Configuration().Cost, row);
        row.Points->SetText("+" + std::to_string(points));
        row.League->SetActive(points > 0);
        ShowPrice(scope, Game(), row.Choose, PriceOf(*recipe));
        recipe->CanBeSelected().Subscribe(
            scope, [button = row.Choose->Button](bool can) { button->SetInteractable(can); });
        Subscribe(row.Choose->Button->Clicked, scope, [this, recipe] { Close(recipe); });
    }
};

}  // namespace

Window<std::shared_ptr<const WitchRecipeState>> RecipesWindow(IMainScreenCtx& main) {
    return Make<RecipesContext>(main);
}

const NamedWindow Recipes("recipes", RecipesWindow);

}  // namespace game
