#include "ui/adventure/PotionPickerWindow.h"

#include "framework/ui/ReactiveCollectionPresenter.h"
#include "ui/shell/parts/OpenOnClick.h"

namespace game {

void PotionPickerWindow::OnOpen(engine::Handle<DialogRaidStartPotionsUIView> view,
                                framework::IDisposeProvider& scope) {
    using List = framework::ReactiveCollectionPresenter<PotionSelection::PotionPtr, PotionEntryUIView>;
    auto& slots = _selection->Slots();
    for (std::size_t i = 0; i < slots.size(); ++i) {
        const auto group = view->Groups.at(i);
        const auto bind = [this, &slot = slots[i]](const auto& potion, auto cell) {
            return BindPotion(slot, potion, cell);
        };
        scope.AddDisposable(
            framework::Make<List>(_selection->PotionsOf(slots[i].Group), bind)->Bind(group->Collection));
        _selection->ShowEffect(slots[i], scope, group->Effect);
    }
    Subscribe(view->ButtonSelect->Clicked, scope, [this] { Close(); });
    OpenOnClick(view->ButtonBuy, scope, *this, [this] { return Context().CreateDialogPotionShop(); });
}

std::shared_ptr<framework::IDisposable> PotionPickerWindow::BindPotion(
    Slot& slot, const PotionSelection::PotionPtr& potion, engine::Handle<PotionEntryUIView> cell) {
    const auto scope = framework::Make<framework::CompositeDisposable>();
    potion->Count().Subscribe(*scope, [this, potion, cell](std::int32_t count) {
        _selection->ShowPotion(*potion, *cell);
        cell->SetActive(count > 0);
    });
    const auto isTaken = Derive([potion](const PotionSelection::PotionPtr& chosen,
                                         bool selected) { return selected && chosen == potion; },
                                slot.Potion, slot.Selected);
    isTaken.Subscribe(*scope, [cell](bool taken) { cell->Selection->SetActive(taken); });
    Subscribe(cell->Button->Clicked, *scope, [&slot, potion, isTaken] {
        const bool takes = !isTaken.Get();
        slot.Potion.Set(potion);
        slot.Selected.Set(takes);
    });
    return scope;
}

}  // namespace game
