#pragma once
#include <memory>

#include "profile/tavern/InnkeeperOrderState.h"

namespace game {

// The order board of the tavern: hides for rewards. Every day brings new orders.
class IInnkeeperState {
public:
    using OrderPtr = std::shared_ptr<InnkeeperOrderState>;
    using Slot = framework::ReadOnlyProperty<OrderPtr>;

    virtual ~IInnkeeperState() = default;

    virtual const framework::ReadOnlyProperty<bool>& TavernAvailable() const = 0;
    virtual const framework::ReadOnlyProperty<int64_t>& RefreshesIn() const = 0;  // seconds to the new orders
    // The five places of the board; empty ones hold null.
    virtual const std::vector<Slot>& Orders() const = 0;
    // Numbers that change whenever any order's status does, or whether any can be collected.
    virtual const framework::ReadOnlyProperty<uint32_t>& AnyOrderActivated() const = 0;
    virtual const framework::ReadOnlyProperty<uint32_t>& AnyOderCompleted() const = 0;
    // Some order isn't on the board yet.
    virtual const framework::ReadOnlyProperty<bool>& RerollAvailable() const = 0;
};

}  // namespace game
