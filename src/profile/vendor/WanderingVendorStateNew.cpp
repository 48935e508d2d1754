/*
 * Runs the visits of the vendor: it unlocks him, times his goods, replaces them when their time is
 * up, and saves and restores them. Each change of the time leads to Update, which waits for the
 * unlocking at first and later calls Reset once the goods have expired. Reset builds the racks
 * through VendorRackFiller and sets _startIn last, so whoever listens to it finds them complete.
 */
#include "profile/vendor/WanderingVendorStateNew.h"

#include <algorithm>

#include "configuration/rules/LogicalConfiguration.h"
#include "profile/ProfileServices.h"
#include "profile/vendor/VendorRackFiller.h"

namespace game {

WanderingVendorStateNew::WanderingVendorStateNew(const ProfileServices& services, Sources sources)
    : _services(services), _sources(std::move(sources)), _initIn(services.Now()) {
    services.Time.SubscribeChanges(*this, [this](auto&) { Update(); });
}

void WanderingVendorStateNew::Update() {
    const auto& constants = _services.Rules.Constants;
    const int64_t now = _services.Now();
    if (!_available.Get()) {
        _services.Clock.Mend(_initIn);
        // Either is enough: the wait since _initIn is over, or the raid has been reached. The
        // goods are looked at with the next change of the time.
        _available.Set(now - _initIn > constants.WanderingVendorCooldown ||
                       _sources.MaximumAvailableRaidIndex.Get() >= constants.WanderingVendorOpenOnRaidIndex);
        return;
    }
    _services.Clock.Mend(_startIn);
    // A start in the future counts as now, so the rest never exceeds the full period. With 100
    // seconds available and a start at 1000, 1040 leaves 60. At 1100 it is 0 and the goods stay,
    // at 1101 it is -1 and new ones come.
    _remain.Set(constants.WanderingVendorSecAvailable - std::max(int64_t{0}, now - _startIn.Get()));
    if (_remain.Get() >= 0) return;
    Reset();
    _services.Save();
}

void WanderingVendorStateNew::Reset() {
    std::vector<const VendorRack::Row*> rows;
    for (const auto& [name, row] : _services.Rules.WanderingVendor.Racks) {
        if (row.SlotAmount > 0) rows.push_back(&row);
    }
    // The highest Index of the rules comes first and gets position 0 below. Rows with equal Index
    // keep the order of the rules.
    std::ranges::stable_sort(rows, std::ranges::greater(), &VendorRack::Row::Index);

    if (_racks.Count() > 0) _racks.Clear();
    const VendorCustomer customer{_sources.Inventory, _sources.Equipment, _sources.ExperienceLevel.Get(),
                                  _sources.Cohort.Get()};
    for (const auto* row : rows) {
        VendorRack::SlotList slots;
        for (const auto& entry : VendorRackFiller(_services, customer, *row).Fill()) {
            slots.push_back(std::make_shared<VendorSlot>(entry));
        }
        _racks.Add(
            std::make_shared<VendorRack>(*row, static_cast<int32_t>(_racks.Count()), std::move(slots)));
    }
    _startIn.Set(_services.Now());
    // Reset can also be called from outside, before the vendor has been unlocked.
    _available.Set(true);
}

void WanderingVendorStateNew::MarkPurchasedRack(VendorRack& rack) {
    rack._purchased.Set(true);
    for (const auto& slot : rack.Slots()) MarkPurchasedSlot(*slot);
}

WanderingVendorSnapshotNew WanderingVendorStateNew::Store() const {
    WanderingVendorSnapshotNew snapshot;
    snapshot.InitDate = _initIn;
    snapshot.StartIn = _startIn.Get();
    auto& racks = snapshot.Racks.emplace();
    for (const auto& rack : _racks) {
        const auto& row = rack->Configuration();
        auto& saved = racks.emplace_back(RackSnapshotEntry{
            row.Name, rack->Index(), std::max(0, row.RackSalePercent), rack->Purchased().Get(), {}});
        for (const auto& slot : rack->Slots()) {
            saved.Slots.push_back(slot->_entry);
            // The entry still holds the value the slot was made with, so the present one is
            // written over it.
            saved.Slots.back().Purchased = slot->Purchased().Get();
        }
    }
    return snapshot;
}

bool WanderingVendorStateNew::IsKnown(const SlotSnapshotEntry& goods) const {
    const auto award = VendorSlot::AwardOf(goods);
    if (!award) return false;
    const auto& rules = _services.Rules.Items;
    if (const auto* item = std::get_if<ItemAward>(&*award)) return rules.Items.contains(item->Item);
    const auto* material = std::get_if<MaterialAward>(&*award);
    // Coins and tablets have no name to look up and are always known.
    return !material || rules.Materials.contains(material->Material);
}

// Goods and racks that the rules don't have any more are dropped, and with a good the rack that is sold as a
// whole.
void WanderingVendorStateNew::Restore(const WanderingVendorSnapshotNew* snapshot) {
    // The next Update decides anew whether he is there.
    _available.Set(false);
    _startIn.Set(snapshot ? snapshot->StartIn : 0);
    _initIn = snapshot && snapshot->InitDate > 0 ? snapshot->InitDate : _services.Now();
    if (!snapshot) return;
    if (_racks.Count() > 0) _racks.Clear();
    if (!snapshot->Racks) return;
    for (const auto& saved : *snapshot->Racks) {
        const auto* row = _services.Rules.WanderingVendor.Racks.Find(saved.Name);
        VendorRack::SlotList slots;
        for (const auto& entry : saved.Slots) {
            if (IsKnown(entry)) slots.push_back(std::make_shared<VendorSlot>(entry));
        }
        const bool isHalfEmpty = slots.size() < saved.Slots.size();
        // Of three goods with one unknown, two remain: the rack is kept if its RackLot is empty,
        // else dropped, since the whole is no longer there to sell.
        if (!row || slots.empty() || (isHalfEmpty && !row->RackLot.empty())) continue;
        auto rack = std::make_shared<VendorRack>(*row, saved.Index, std::move(slots));
        rack->_purchased.Set(saved.Purchased);
        _racks.Add(std::move(rack));
    }
    // With a start of 0 the time is long up, so Update brings new goods as soon as the vendor is
    // available.
    if (_racks.Count() == 0 && !snapshot->Racks->empty()) _startIn.Set(0);  // nobody waits for new ones
}

}  // namespace game
