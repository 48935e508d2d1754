#pragma once
#include "framework/lifetime/ADisposable.h"
#include "framework/reactive/ReactiveCollection.h"
#include "profile/IPersistentState.h"
#include "profile/vendor/VendorRack.h"

namespace game {

class EquipmentState;
class InventoryState;
struct ProfileServices;

// A merchant who comes with new goods every few hours.
class WanderingVendorStateNew final : public framework::ADisposable,
                                      public IPersistentState<WanderingVendorSnapshotNew> {
public:
    using RackList = framework::ReadOnlyCollection<std::shared_ptr<VendorRack>>;

    // What the goods depend on.
    struct Sources {
        const InventoryState& Inventory;
        const EquipmentState& Equipment;
        framework::ReadOnlyProperty<int32_t> ExperienceLevel;
        framework::ReadOnlyProperty<int32_t> Cohort;
        framework::ReadOnlyProperty<int32_t> MaximumAvailableRaidIndex;
    };

    WanderingVendorStateNew(const ProfileServices& services, Sources sources);

    const framework::ReadOnlyProperty<bool>& Available() const { return _available; }
    const framework::ReadOnlyProperty<int64_t>& Remain() const {
        return _remain;
    }  // seconds to the next goods
    const RackList& Racks() const { return _racks; }
    // When the present goods came; told when all of them are there. 0: never.
    const framework::ReadOnlyProperty<int64_t>& StartIn() const { return _startIn; }

    void MarkPurchasedSlot(VendorSlot& slot) { slot._purchased.Set(true); }
    void MarkPurchasedRack(VendorRack& rack);  // with all that is on it
    // Brings new goods at once.
    void Reset();

    WanderingVendorSnapshotNew Store() const override;
    void Restore(const WanderingVendorSnapshotNew* snapshot) override;

private:
    void Update();
    bool IsKnown(const SlotSnapshotEntry& goods) const;

    const ProfileServices& _services;
    Sources _sources;
    framework::ReactiveProperty<bool> _available;
    framework::ReactiveProperty<int64_t> _remain;
    framework::ReactiveProperty<int64_t> _startIn;
    framework::ReactiveCollection<std::shared_ptr<VendorRack>> _racks;
    int64_t _initIn;  // from when the first visit is waited for
};

}  // namespace game
