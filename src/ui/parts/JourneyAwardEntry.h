#pragma once
#include "engine/scene/ComponentTypes.h"
#include "ui/parts/AwardEntry.h"
#include "ui/parts/ChestItemEntryView.h"

namespace game {

enum class AwardViewType { Unknown, Resource, Item };

// A reward of a run, which is revealed after the others: `<use part="journey-award-cell"/>`. Items and hides
// are cards, everything else is a plain cell. The reveal shows the counts.
class JourneyAwardEntryUIView final : public framework::AUIView {
public:
    engine::Handle<AwardEntryUIView> ResouceAward;
    engine::Handle<ChestItemEntryView> ItemAward;
    engine::Handle<engine::Picture> RasourceGlow;

    // Without its count, which the reveal shows.
    void Show(const Award& award, const IGameCtx& game);

    // What the reveal needs to know; set by Show.
    AwardViewType Type = AwardViewType::Unknown;
    configuration::ItemRarity Rarity = configuration::ItemRarity::Common;
    std::int32_t Count = 0;
};
COMPONENT(JourneyAwardEntryUIView, ResouceAward, ItemAward, RasourceGlow)

}  // namespace game
