/*
 * Shows an award either as a card or as a plain cell, and stores its type, rarity and count for
 * the reveal.
 */
#include "ui/parts/JourneyAwardEntry.h"

#include "services/IGameCtx.h"
#include "ui/parts/AwardLook.h"

namespace game {

void JourneyAwardEntryUIView::Show(const Award& award, const IGameCtx& game) {
    const AwardLook look = LookOf(award, game.GameConfig());
    const bool isItem =
        std::holds_alternative<game::ItemAward>(award) || std::holds_alternative<HideAward>(award);
    Type = isItem ? AwardViewType::Item : AwardViewType::Resource;
    Count = CountOf(award);
    // Items and hides must have a rarity in their look. For anything else the field keeps its
    // former value.
    if (isItem) Rarity = *look.Rarity;

    ItemAward->SetActive(isItem);
    ResouceAward->SetActive(!isItem);
    const std::string count = "x" + std::to_string(Count);
    if (isItem) {
        ItemAward->ShowLook(look);
        if (ItemAward->Count) ItemAward->Count->SetText(Count < 2 ? "" : count);
    } else {
        ResouceAward->ShowLook(look);
        ResouceAward->Count->SetText(count);
    }
    // The texts are set but hidden, ready for the reveal. A card may have no count label, while
    // the plain cell must have one.
    if (ItemAward->Count) ItemAward->Count->Owner().SetActive(false);
    ResouceAward->Count->Owner().SetActive(false);
}

}  // namespace game
