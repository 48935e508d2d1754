#pragma once
#include "framework/reactive/ReactiveCollection.h"
#include "profile/items/Item.h"
#include "profile/items/Pocket.h"

namespace game {

// What the player owns but doesn't wear.
class IInventoryState {
public:
    virtual ~IInventoryState() = default;

    // In the order in which they came.
    virtual const framework::ReadOnlyCollection<std::shared_ptr<IItemState>>& Items() const = 0;

    // One pocket for each kind in the rules. The materials also hold the tablets.
    virtual const Pockets<MaterialPocket>& Materials() const = 0;
    virtual const Pockets<HidePocket>& Hides() const = 0;
    virtual const Pockets<PotionPocket>& Potions() const = 0;

    virtual const framework::ReadOnlyProperty<int32_t>& Revives() const = 0;
    virtual const framework::ReadOnlyProperty<int32_t>& Tablets() const = 0;
    virtual const framework::ReadOnlyProperty<int32_t>& Tickets() const = 0;
    virtual const framework::ReadOnlyProperty<int32_t>& Tokens() const = 0;
    // The last two with their names and pictures.
    virtual const MaterialPocket& TicketsEvent() const = 0;
    virtual const MaterialPocket& SkipJourneyTokens() const = 0;
};

}  // namespace game
