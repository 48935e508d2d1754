#include <algorithm>

#include "configuration/rules/RowKey.h"
#include "engine/ui/Greyscale.h"
#include "meta/tavern/WitchController.h"
#include "profile/chapters/ChaptersProgressionState.h"
#include "profile/items/InventoryState.h"
#include "profile/tavern/WitchState.h"
#include "services/AudioSystem.h"
#include "ui/screen/TavernWindows.h"
#include "ui/tavern/Brew.h"

namespace game {
namespace {

struct StockCellView final : View {
    Handle<AwardEntryUIView> Award;
    Handle<engine::Greyscale> Grey;
    Widget Used;
};
COMPONENT(StockCellView, Award, Grey, Used)

struct WitchView final : View {
    Handle<ResourcesInfoView> Resources;
    Handle<BrewView> Brew;
    Widget Hint, About;  // what she says: without a recipe, and with one
    Handle<AwardEntryUIView> Reagent1, Reagent2, Reagent3;
    Widget Lock;
    Button Recipes;
    Handle<NotifyCounter> RecipesNews;
    Handle<PriceButton> Craft;
    List Trophies, Potions;
    Widget NoTrophies, PotionStock;
};
COMPONENT(WitchView, Resources, Brew, Hint, About, Reagent1, Reagent2, Reagent3, Lock, Recipes, RecipesNews,
          Craft, Trophies, Potions, NoTrophies, PotionStock)

// Potions are brewed here, of trophies.
class WitchContext final : public MainWindow<WitchView> {
public:
    WitchContext(IMainScreenCtx& main, bool choosing)
        : MainWindow(main, "views/tavern/witch"), _choosing(choosing) {}

private:
    void OnOpen(Handle<WitchView> view, Scope& scope) override {
        _view = view;
        Show::Balances(scope, Profile(), view->Resources);
        const auto& inventory = Profile().Inventory();
        ShowStock<HideAward>(scope, inventory.Hides(), view->Trophies,
                             [view](bool any) { view->NoTrophies->SetActive(!any); });
        ShowStock<PotionAward>(scope, inventory.Potions(), view->Potions,
                               [view](bool any) { view->PotionStock->SetActive(any); });
        Profile().ChaptersProgression().MaximumAvailableRaidIndex().Subscribe(
            scope, [view, unlocks = Rules().Constants.RemoveWitchLockAtRaid](std::int32_t raid) {
                view->Lock->SetActive(raid + 1 < unlocks);
            });
        _recipe.Subscribe(scope, [this](const Recipe& recipe) { ShowRecipe(recipe.get()); });
        Show::News(scope,
                   Derive([](std::int32_t count) { return count > 0; }, Profile().Witch().NewRecipes()),
                   view->RecipesNews);
        Subscribe(view->Recipes->Clicked, scope, [this] { Choose(); });
        Sell(scope, Main(), view->Craft,
             Derive([](const Recipe& recipe) { return recipe ? PriceOf(*recipe) : Price(); }, _recipe),
             [this] { return Craft(); });
        if (_choosing) Choose();
    }

    void Choose() {
        RecipesWindow(Main())->Open(*this).Then(*this, [this](const Recipe& chosen) { _recipe.Set(chosen); });
    }

    Result<Awards> Craft() {
        const Recipe recipe = _recipe.Get();
        if (!recipe) return Refusal::Unavailable;
        const auto brewed = Meta().Witch().CraftPotion(*recipe);
        if (brewed) Game().Audio().PlaySound("potion_brewed");
        if (!recipe->CanBeSelected().Get()) _recipe.Set(nullptr);
        return brewed;
    }

    void ShowRecipe(const WitchRecipeState* recipe) {
        _ofRecipe->Dispose();
        const bool brews = recipe && ShowBrew(*_ofRecipe, Main(), *recipe, *_view->Brew);
        _view->Hint->SetActive(!brews);
        _view->About->SetActive(brews);
        _view->Brew->Output->SetActive(brews);
        _view->Craft->SetActive(recipe != nullptr);

        std::vector<HideAward> reagents;
        if (brews) {
            for (const auto& [hide, count] : recipe->Configuration().Cost) {
                const std::string name = configuration::RowKey(hide);
                if (Profile().Inventory().Hides().Find(name)) reagents.push_back({name, count});
            }
        }
        const std::array cells{_view->Reagent1, _view->Reagent2, _view->Reagent3};
        for (std::size_t i = 0; i < cells.size(); ++i) {
            cells[i]->SetActive(i < reagents.size());
            if (i < reagents.size()) Show::Award(*_ofRecipe, Game(), reagents[i], cells[i]);
        }
        std::vector<std::string> used;
        for (const auto& reagent : reagents) used.push_back(reagent.Hide);
        _used.Set(std::move(used));
    }

    // The rarest first. Only what the player has is seen, and what the recipe doesn't take is grey.
    template <class TAward, class TPocket>
    void ShowStock(Scope& scope, const Pockets<TPocket>& pockets, List list,
                   framework::Callback<void(bool)> showAny) {
        std::vector<std::shared_ptr<TPocket>> stock;
        std::vector<framework::ReadOnlyProperty<std::int32_t>> counts;
        for (const auto& [name, pocket] : pockets) {
            stock.push_back(pocket);
            counts.push_back(pocket->Count());
        }
        std::ranges::stable_sort(stock, std::greater<>(),
                                 [](const auto& pocket) { return pocket->Configuration().Rarity; });
        Show::List<StockCellView>(
            scope, stock, list, [this](const std::shared_ptr<TPocket>& pocket, auto cell, auto& ofCell) {
                const std::string name = configuration::RowKey(pocket->Configuration().Name);
                Show::Award(ofCell, Game(), TAward{name, 1}, cell->Award, &Main());
                cell->Award->Count->Owner().SetActive(true);
                pocket->Count().Subscribe(ofCell, [cell](std::int32_t count) {
                    cell->Award->Count->SetText("x" + std::to_string(count));
                    cell->SetActive(count > 0);
                });
                _used.Subscribe(ofCell, [cell, name](const std::vector<std::string>& used) {
                    const bool isUsed = std::ranges::find(used, name) != used.end();
                    const bool isIdle = std::same_as<TAward, HideAward> && !used.empty() && !isUsed;
                    cell->Used->SetActive(isUsed);
                    cell->Grey->SetValues(isIdle ? 0.75f : 0, isIdle ? 0.5f : 1);
                });
            });
        DeriveFromAll(
            [](const auto& all) {
                return std::ranges::any_of(all, [](const auto& count) { return count.Get() > 0; });
            },
            std::move(counts))
            .Subscribe(scope, std::move(showAny));
    }

    bool _choosing;
    Handle<WitchView> _view;
    framework::ReactiveProperty<Recipe> _recipe;
    framework::ReactiveProperty<std::vector<std::string>> _used;  // trophies that the recipe takes
    framework::Ref<framework::CompositeDisposable> _ofRecipe = Add(Make<framework::CompositeDisposable>());
};

}  // namespace

Window<> WitchWindow(IMainScreenCtx& main, bool choosing) { return Make<WitchContext>(main, choosing); }

const NamedWindow Witch("witch", [](auto& main) { return WitchWindow(main); });

}  // namespace game
