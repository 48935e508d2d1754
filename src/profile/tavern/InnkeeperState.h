#pragma once
#include <array>

#include "framework/lifetime/ADisposable.h"
#include "framework/lifetime/CompositeDisposable.h"
#include "profile/IPersistentState.h"
#include "profile/snapshots/InnkeeperSnapshot.h"
#include "profile/tavern/IInnkeeperState.h"

namespace game {

struct ProfileServices;

// Has no orders before it is restored.
class InnkeeperState final : public framework::ADisposable,
                             public IInnkeeperState,
                             public IPersistentState<InnkeeperSnapshot> {
public:
    InnkeeperState(const ProfileServices& services, const IInventoryState& inventory,
                   const framework::ReadOnlyProperty<int32_t>& maximumAvailableRaidIndex);

    const framework::ReadOnlyProperty<bool>& TavernAvailable() const override { return _tavernAvailable; }
    const framework::ReadOnlyProperty<int64_t>& RefreshesIn() const override { return _refreshesIn; }
    const std::vector<Slot>& Orders() const override { return _shownSlots; }
    const framework::ReadOnlyProperty<uint32_t>& AnyOrderActivated() const override { return _statusChanges; }
    const framework::ReadOnlyProperty<uint32_t>& AnyOderCompleted() const override { return _coverChanges; }
    const framework::ReadOnlyProperty<bool>& RerollAvailable() const override { return _rerollAvailable; }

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
    const IInventoryState& _inventory;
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
