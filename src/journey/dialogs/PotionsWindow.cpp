#include "journey/dialogs/PotionsWindow.h"

#include <algorithm>

#include "configuration/rules/RowKey.h"
#include "meta/journey/MetaCoreController.h"
#include "profile/items/InventoryState.h"
#include "profile/shop/ShopState.h"
#include "ui/parts/OpenOnClick.h"
#include "ui/parts/PotionSelection.h"
#include "ui/screen/ShopWindows.h"
#include "ui/window/RunWindow.h"

namespace game {
namespace {

struct PotionsColumn final : View {
    Handle<PotionCategoryUIView> Potions;
    Widget Drunk;  // the run has had its one
};
COMPONENT(PotionsColumn, Potions, Drunk)

struct DialogPotionsView final : View {
    std::vector<Handle<PotionsColumn>> Columns;     // as the selection's slots
    Handle<engine::Button> ButtonPurchase, Button;  // the second drinks what is chosen
};
COMPONENT(DialogPotionsView, Columns, ButtonPurchase, Button)

class PotionsContext final : public RunWindow<DialogPotionsView> {
public:
    explicit PotionsContext(ILevelCtx& level)
        : RunWindow(level, "views/run/potions"),
          _selection(Add(Make<PotionSelection>(Game(), Journey().Abilities()))) {}

private:
    void OnOpen(Handle<DialogPotionsView> view, Scope& scope) override {
        auto& slots = _selection->Slots();
        for (std::size_t i = 0; i < slots.size(); ++i) {
            const auto column = view->Columns.at(i);
            const bool isDrunk = Meta().Core().IsDrunkInRun(slots[i].Group);
            column->Drunk->SetActive(isDrunk);
            if (isDrunk) {
                column->Potions->Empty->SetActive(false);
                _selection->ShowEffect(slots[i], scope, column->Potions->Effect);
            } else {
                _selection->ShowGroup(slots[i], scope, column->Potions);
            }
            slots[i].Selected.Subscribe(scope, [this, view](bool) {
                view->Button->SetInteractable(!_selection->Selected().empty());
            });
        }
        Subscribe(view->Button->Clicked, scope, [this] { Drink(); });
        OpenOnClick(view->ButtonPurchase, scope, *this, [this] { return PotionShopWindow(Level()); });
    }

    void Drink() {
        if (IsClosing()) return;
        for (const auto ability : Meta().Core().DrinkInRun(_selection->Selected(), *Journey().PlayerHp())) {
            Journey().IncreaseAbility(ability);
        }
        Close();
    }

    framework::Ref<PotionSelection> _selection;
};

}  // namespace

Window<> PotionsWindow(ILevelCtx& level) { return Make<PotionsContext>(level); }

const NamedRunWindow Potions("potions", PotionsWindow);

framework::ReadOnlyProperty<bool> CanDrinkPotions(const ILevelCtx& level) {
    const auto& profile = level.JourneyCtx().GameCtx().MetaContext().State();
    std::vector<framework::ReadOnlyProperty<std::int32_t>> counts;
    for (const auto& [name, potion] : profile.Inventory().Potions()) counts.push_back(potion->Count());
    const auto ownsAny = framework::DeriveFromAll(
        [](const auto& all) {
            return std::ranges::any_of(all, [](const auto& count) { return count.Get() > 0; });
        },
        counts);
    const bool mayDrink = !level.IsTutorial() && !level.JourneyCtx().PlayerHp()->Dead();
    return framework::Derive([mayDrink](bool owns, bool sells) { return mayDrink && (owns || sells); },
                             ownsAny, profile.Shop().AnyPotionAvailable());
}

}  // namespace game
