/*
 * Lists the player's potions by group and writes taps straight into the shared selection. OnOpen
 * pairs the selection's slots with the groups of the view, and BindPotion keeps each cell in step
 * with its potion's count and its slot. The select button merely closes the window, as the choice
 * is already made by then.
 */
#include "ui/adventure/PotionPickerWindow.h"

#include "ui/shell/parts/OpenOnClick.h"
#include "ui/shell/parts/Show.h"

namespace game {

void PotionPickerWindow::OnOpen(engine::Handle<DialogRaidStartPotionsUIView> view,
                                framework::IDisposeProvider& scope) {
    auto& slots = _selection->Slots();
    for (std::size_t i = 0; i < slots.size(); ++i) {
        // Slots and groups match by position; at() throws if the view has fewer groups than there
        // are slots.
        const auto group = view->Groups.at(i);
        Show::List<PotionEntryUIView>(
            scope, _selection->PotionsOf(slots[i].Group), group->Collection,
            [this, &slot = slots[i]](const PotionSelection::PotionPtr& potion, auto cell, auto& ofCell) {
                BindPotion(slot, potion, cell, ofCell);
            });
        _selection->ShowEffect(slots[i], scope, group->Effect);
    }
    Subscribe(view->ButtonSelect->Clicked, scope, [this] { Close(); });
    OpenOnClick(view->ButtonBuy, scope, *this, [this] { return Context().CreateDialogPotionShop(); });
}

void PotionPickerWindow::BindPotion(Slot& slot, const PotionSelection::PotionPtr& potion,
                                    engine::Handle<PotionEntryUIView> cell,
                                    framework::IDisposeProvider& scope) {
    potion->Count().Subscribe(scope, [this, potion, cell](std::int32_t count) {
        _selection->ShowPotion(*potion, *cell);
        // A potion that runs out disappears from the list and returns once its count is above
        // zero.
        cell->SetActive(count > 0);
    });
    // Both must hold, because a slot keeps its potion when it is deselected.
    const auto isTaken = Derive([potion](const PotionSelection::PotionPtr& chosen,
                                         bool selected) { return selected && chosen == potion; },
                                slot.Potion, slot.Selected);
    isTaken.Subscribe(scope, [cell](bool taken) { cell->Selection->SetActive(taken); });
    Subscribe(cell->Button->Clicked, scope, [&slot, potion, isTaken] {
        // Read before the slot changes. With A taken, a tap on B gives true here; after
        // Set(potion) the slot would hold B and still be selected, and the same question would
        // give false.
        const bool takes = !isTaken.Get();
        slot.Potion.Set(potion);
        slot.Selected.Set(takes);
    });
}

}  // namespace game
