#pragma once
#include <array>
#include <memory>

#include "framework/lifetime/ADisposable.h"
#include "framework/lifetime/CompositeDisposable.h"
#include "profile/IPersistentState.h"
#include "profile/snapshots/InnkeeperSnapshot.h"
#include "profile/tavern/InnkeeperOrderState.h"

namespace game {

struct ProfileServices;

// The order board of the tavern: hides for rewards. Every day brings new orders. Has no orders before it is
// restored.
class InnkeeperState final : public framework::ADisposable, public IPersistentState<InnkeeperSnapshot> {
public:
    using OrderPtr = std::shared_ptr<InnkeeperOrderState>;
    using Slot = framework::ReadOnlyProperty<OrderPtr>;

    InnkeeperState(const ProfileServices& services, const InventoryState& inventory,
                   const framework::ReadOnlyProperty<int32_t>& maximumAvailableRaidIndex);

    const framework::ReadOnlyProperty<bool>& TavernAvailable() const { return _tavernAvailable; }
    const framework::ReadOnlyProperty<int64_t>& RefreshesIn() const {
        return _refreshesIn;
    }  // seconds to the new orders
    // The five places of the board; empty ones hold null.
    const std::vector<Slot>& Orders() const { return _shownSlots; }
    // Numbers that change whenever any order's status does, or whether any can be collected.
    const framework::ReadOnlyProperty<uint32_t>& AnyOrderActivated() const { return _statusChanges; }
    const framework::ReadOnlyProperty<uint32_t>& AnyOderCompleted() const { return _coverChanges; }
    // Some order isn't on the board yet.
    const framework::ReadOnlyProperty<bool>& RerollAvailable() const { return _rerollAvailable; }

    // Orders leave the board with their day, even while the player looks at them: ask before taking a
    // payment, which is the caller's business.
    bool IsOnBoard(const InnkeeperOrderState& order) const;
    bool CanReroll(const InnkeeperOrderState& order, const InnkeeperOrderState& next) const;

    // Both put another order in its place. False when it can't be done.
    bool Collect(const InnkeeperOrderState& order);
    // Three to choose from; null where there are fewer.
    std::vector<OrderPtr> PickOrdersToReroll() const;
    bool RerollOrder(const InnkeeperOrderState& order, const InnkeeperOrderState& next);

    InnkeeperSnapshot Store() const override;
    void Restore(const InnkeeperSnapshot* snapshot) override;

private:
    using SlotValue = framework::ReactiveProperty<OrderPtr>;

    void Update();
    void UpdateTimes();
    void RefreshOffers();
    void SetOrders(std::vector<OrderPtr> orders);
    void UpdateActiveOffers();
    SlotValue& SlotOf(const InnkeeperOrderState& order);
    void Activate(SlotValue& slot, OrderPtr order);
    void Fill(SlotValue& slot);

    const std::vector<InnkeeperOrderState::Row>* RowsForRaid() const;
    OrderPtr FindOrder(const std::string& id) const;

    const ProfileServices& _services;
    const InventoryState& _inventory;
    framework::ReadOnlyProperty<int32_t> _raid;
    framework::ReadOnlyProperty<bool> _tavernAvailable;
    framework::ReactiveProperty<int64_t> _refreshesIn;
    std::array<SlotValue, 5> _slots;
    std::vector<Slot> _shownSlots;
    framework::ReactiveProperty<uint32_t> _statusChanges;
    framework::ReactiveProperty<uint32_t> _coverChanges;
    framework::ReactiveProperty<bool> _rerollAvailable;
    std::vector<OrderPtr> _orders;                             // of the day
    framework::Ref<framework::CompositeDisposable> _watching;  // them
    int64_t _refreshedAt = 0;
};

}  // namespace game
