#pragma once
#include <memory>
#include <optional>
#include <vector>

#include "configuration/rules/WanderingVendor.h"
#include "framework/reactive/ReactiveProperty.h"
#include "profile/Award.h"
#include "profile/snapshots/WanderingVendorSnapshotNew.h"

namespace game {

// One thing the wandering vendor sells. Only the vendor's state changes it.
class VendorSlot {
public:
    // A slot as the file keeps it. It sells something: see AwardOf.
    explicit VendorSlot(const SlotSnapshotEntry& entry) : _entry(entry), _purchased(entry.Purchased) {}
    VendorSlot(const VendorSlot&) = delete;
    VendorSlot& operator=(const VendorSlot&) = delete;

    static std::optional<game::Award> AwardOf(const SlotSnapshotEntry& entry);

    game::Award Award() const { return *AwardOf(_entry); }
    int32_t GemsCost() const { return _entry.GemsCost; }       // before the sale
    int32_t Sale() const { return _entry.Sale; }               // percent
    bool IsFixedPrice() const { return _entry.IsFixedPrice; }  // the sale is only shown
    bool IsSoldWithRack() const { return _entry.BuyWithRack; }
    WanderingVendorLotType LotType() const { return _entry.LotType; }
    const framework::ReadOnlyProperty<bool>& Purchased() const { return _purchased; }

private:
    friend class WanderingVendorStateNew;

    SlotSnapshotEntry _entry;
    framework::ReactiveProperty<bool> _purchased;
};

// A row of slots, which can also be bought as a whole.
class VendorRack {
public:
    using Row = configuration::WanderingVendorTable::WonderingRack;
    using SlotList = std::vector<std::shared_ptr<VendorSlot>>;

    VendorRack(const Row& row, int32_t index, SlotList slots)
        : _row(row), _index(index), _slots(std::move(slots)) {}
    VendorRack(const VendorRack&) = delete;
    VendorRack& operator=(const VendorRack&) = delete;

    const Row& Configuration() const { return _row; }
    int32_t Index() const { return _index; }  // from 0, as they stand
    const SlotList& Slots() const { return _slots; }
    const framework::ReadOnlyProperty<bool>& Purchased() const { return _purchased; }  // as a whole
    Awards GetReward() const;  // of every slot, also of those bought one by one

private:
    friend class WanderingVendorStateNew;

    const Row& _row;
    int32_t _index;
    SlotList _slots;
    framework::ReactiveProperty<bool> _purchased;
};

}  // namespace game
