/*
 * Draws an award's look on a chest cell, hiding the slot badge when the look has none.
 */
#include "ui/shell/awards/ChestItemEntryView.h"

#include "ui/shell/awards/AwardLook.h"

namespace game {

void ChestItemEntryView::ShowLook(const AwardLook& look) {
    Rarity->SetSprite(look.Background);
    Icon->SetSprite(look.Icon);
    // Cells without a slot badge are done here.
    if (!Type) return;
    Type->SetSprite(look.Slot);
    Type->Owner().SetActive(look.Slot != nullptr);
}

}  // namespace game
