#pragma once
#include <string>

#include "profile/Enumerations.h"
#include "profile/tavern/HidesCostState.h"

namespace game {

// One order of the day. Only the innkeeper state changes it.
class InnkeeperOrderState {
public:
    using Row = configuration::TavernTable::InnkeeperOrder;

    InnkeeperOrderState(const Row& row, const InventoryState& inventory);
    InnkeeperOrderState(const InnkeeperOrderState&) = delete;
    InnkeeperOrderState& operator=(const InnkeeperOrderState&) = delete;

    const std::string& Id() const { return _id; }
    const Row& Configuration() const { return _row; }
    const framework::ReadOnlyProperty<InnkeeperOrderStatus>& Status() const { return _status; }
    // Seconds until another order takes its place; while it is on the board.
    const framework::ReadOnlyProperty<int64_t>& RefreshesIn() const { return _refreshesIn; }
    const framework::ReadOnlyProperty<HidesCostState>& CostState() const { return _cost; }
    const framework::ReadOnlyProperty<bool>& CanBeCollected() const { return _canBeCollected; }

private:
    friend class InnkeeperState;

    const Row& _row;
    std::string _id;  // as files name it
    int64_t _activatedAt = 0;
    framework::ReactiveProperty<InnkeeperOrderStatus> _status;
    framework::ReactiveProperty<int64_t> _refreshesIn;
    framework::ReadOnlyProperty<HidesCostState> _cost;
    framework::ReadOnlyProperty<bool> _canBeCollected;
};

}  // namespace game
