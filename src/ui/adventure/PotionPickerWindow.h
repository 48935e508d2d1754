/*
 * Declares the potion picker, which works on a selection handed in by its opener. The view has a
 * group for each slot of that selection, and each group has its own list of potions and its own
 * effect display.
 */
#pragma once
#include "framework/ui/ReactiveCollectionLayoutUIView.h"
#include "ui/adventure/PotionSelection.h"
#include "ui/shell/AMainWindow.h"

namespace game {

class PotionCategoryUIView final : public framework::AUIView {
public:
    engine::Handle<framework::ReactiveCollectionLayoutUIView> Collection;
    // Shows the effect of the slot this group belongs to, not of a single cell.
    engine::Handle<PotionEffectUIView> Effect;
};
DESCRIBE(PotionCategoryUIView, Collection, Effect)

class DialogRaidStartPotionsUIView final : public framework::AUIView {
public:
    std::vector<engine::Handle<PotionCategoryUIView>> Groups;  // as the selection's slots
    engine::Handle<engine::Button> ButtonBuy, ButtonSelect;
};
DESCRIBE(DialogRaidStartPotionsUIView, Groups, ButtonBuy, ButtonSelect)

// All potions of the player, to choose those that go into the run. The selection changes with each tap.
class PotionPickerWindow final : public AMainWindow<DialogRaidStartPotionsUIView> {
public:
    PotionPickerWindow(IMainScreenCtx& main, std::shared_ptr<PotionSelection> selection)
        : AWindow(main, "views/potion-picker"), _selection(std::move(selection)) {}

private:
    using Slot = PotionSelection::Slot;

    void OnOpen(engine::Handle<DialogRaidStartPotionsUIView> view,
                framework::IDisposeProvider& scope) override;
    // The callbacks made here keep the reference to the slot, so it has to stay in place as long
    // as the scope lives.
    void BindPotion(Slot& slot, const PotionSelection::PotionPtr& potion,
                    engine::Handle<PotionEntryUIView> cell, framework::IDisposeProvider& scope);

    // Shared with the opener, so the choice outlasts this window and there is nothing to pass back
    // on closing.
    std::shared_ptr<PotionSelection> _selection;
};

}  // namespace game
