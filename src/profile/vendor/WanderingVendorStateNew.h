#pragma once
#include "framework/lifetime/ADisposable.h"
#include "profile/IPersistentState.h"
#include "profile/vendor/IWanderingVendorStateNew.h"

namespace game {

class IEquipmentState;
class IInventoryState;
struct ProfileServices;

class WanderingVendorStateNew final : public framework::ADisposable,
                                      public IWanderingVendorStateNew,
                                      public IPersistentState<WanderingVendorSnapshotNew> {
public:
    // What the goods depend on.
    struct Sources {
        const IInventoryState& Inventory;
        const IEquipmentState& Equipment;
        framework::ReadOnlyProperty<int32_t> ExperienceLevel;
        framework::ReadOnlyProperty<int32_t> Cohort;
        framework::ReadOnlyProperty<int32_t> MaximumAvailableRaidIndex;
    };

    WanderingVendorStateNew(const ProfileServices& services, Sources sources);

    const framework::ReadOnlyProperty<bool>& Available() const override { return _available; }
    const framework::ReadOnlyProperty<int64_t>& Remain() const override { return _remain; }
    const RackList& Racks() const override { return _racks; }
    const framework::ReadOnlyProperty<int64_t>& StartIn() const override { return _startIn; }

    void MarkPurchasedSlot(VendorSlot& slot) { slot._purchased.Set(true); }
    void MarkPurchasedRack(VendorRack& rack);  // with all that is on it
    // Brings new goods at once.
    void Reset();

    WanderingVendorSnapshotNew Store() const override;
    void Restore(const WanderingVendorSnapshotNew* snapshot) override;

private:
    void Update();

    const ProfileServices& _services;
    Sources _sources;
    framework::ReactiveProperty<bool> _available;
    framework::ReactiveProperty<int64_t> _remain;
    framework::ReactiveProperty<int64_t> _startIn;
    framework::ReactiveCollection<std::shared_ptr<VendorRack>> _racks;
    int64_t _initIn;  // from when the first visit is waited for
};

}  // namespace game
