#include <algorithm>

#include "ui/home/PotionSelection.h"
#include "ui/window/HomeWindows.h"
#include "ui/window/MainWindow.h"
#include "ui/window/ShopWindows.h"

namespace game {
namespace {

struct PotionCategoryUIView final : View {
    List Collection;
    Handle<PotionEffectUIView> Effect;
    Widget Empty;  // says where they come from
};
COMPONENT(PotionCategoryUIView, Collection, Effect, Empty)

struct PotionPickerView final : View {
    std::vector<Handle<PotionCategoryUIView>> Groups;  // as the selection's slots
    Button ButtonBuy, ButtonSelect;
};
COMPONENT(PotionPickerView, Groups, ButtonBuy, ButtonSelect)

// All potions of the player, to choose those that go into the run. The selection changes with each tap.
class PotionPickerContext final : public MainWindow<PotionPickerView> {
public:
    PotionPickerContext(IMainScreenCtx& main, std::shared_ptr<PotionSelection> selection)
        : MainWindow(main, "views/home/potion-picker"), _selection(std::move(selection)) {}

private:
    using Slot = PotionSelection::Slot;

    void OnOpen(Handle<PotionPickerView> view, Scope& scope) override {
        auto& slots = _selection->Slots();
        for (std::size_t i = 0; i < slots.size(); ++i) {
            const auto group = view->Groups.at(i);
            Show::List<PotionEntryUIView>(
                scope, _selection->PotionsOf(slots[i].Group), group->Collection,
                [this, &slot = slots[i]](const PotionSelection::PotionPtr& potion, auto cell, auto& ofCell) {
                    BindPotion(slot, potion, cell, ofCell);
                });
            _selection->ShowEffect(slots[i], scope, group->Effect);
            const auto hasNone = [potions = _selection->PotionsOf(slots[i].Group)] {
                return std::ranges::none_of(potions, [](auto& potion) { return potion->Count().Get() > 0; });
            };
            _selection->Count().Subscribe(
                scope, [group, hasNone](std::int32_t) { group->Empty->SetActive(hasNone()); });
        }
        Subscribe(view->ButtonSelect->Clicked, scope, [this] { Close(); });
        OpenOnClick(view->ButtonBuy, scope, *this, [this] { return PotionShopWindow(Main()); });
    }

    void BindPotion(Slot& slot, const PotionSelection::PotionPtr& potion, Handle<PotionEntryUIView> cell,
                    Scope& scope) {
        potion->Count().Subscribe(scope, [this, potion, cell](std::int32_t count) {
            _selection->ShowPotion(*potion, *cell);
            cell->SetActive(count > 0);
        });
        const auto isTaken = Derive([potion](const PotionSelection::PotionPtr& chosen,
                                             bool selected) { return selected && chosen == potion; },
                                    slot.Potion, slot.Selected);
        isTaken.Subscribe(scope, [cell](bool taken) { cell->Selection->SetActive(taken); });
        Subscribe(cell->Button->Clicked, scope, [&slot, potion, isTaken] {
            const bool takes = !isTaken.Get();
            slot.Potion.Set(potion);
            slot.Selected.Set(takes);
        });
    }

    std::shared_ptr<PotionSelection> _selection;
};

}  // namespace

Window<> PotionPickerWindow(IMainScreenCtx& main, std::shared_ptr<PotionSelection> selection) {
    return Make<PotionPickerContext>(main, std::move(selection));
}

const NamedWindow PotionPicker("potion-picker", [](auto& main) {
    return PotionPickerWindow(main, Make<PotionSelection>(main.GameCtx()));
});

}  // namespace game
