/*
 * Chooses goods and prices for one rack, slot by slot. Fill finds the rule row of a slot, and
 * FillSlot draws a reward through PeekReward, which picks a reward group and hands over to the
 * method for its type. What was drawn is remembered in the members, and later draws steer away
 * from it, so the order of slots matters. The limits on redrawing let a repeat through when the
 * rules offer too little. An entry whose counts are all 0 means that nothing was found, and its
 * slot is left out.
 */
#include "profile/vendor/VendorRackFiller.h"

#include <algorithm>
#include <array>
#include <map>

#include "configuration/rules/CellText.h"
#include "configuration/rules/LogicalConfiguration.h"
#include "engine/core/IRandom.h"
#include "engine/core/Numbers.h"
#include "profile/ItemGeneratorRequest.h"
#include "profile/ProfileServices.h"
#include "profile/items/EquipmentState.h"
#include "profile/items/InventoryState.h"

namespace game {

using configuration::ItemRarity;
using configuration::ItemType;
using configuration::RewardType;

namespace {

// PeekRarity draws from these, and OwnedItem falls back on them when the player's own item has
// another rarity.
constexpr std::array SoldRarities{ItemRarity::Common, ItemRarity::Great, ItemRarity::Rare, ItemRarity::Epic};

bool Contains(const auto& list, const auto& value) { return std::ranges::find(list, value) != list.end(); }

// How many items there are of each name and rarity. Three of them can be fused.
using Kind = std::pair<std::string, ItemRarity>;
using Stock = std::map<Kind, int>;

Kind KindOf(IItemState& item) { return {item.Configuration().Name, item.Rarity().Get()}; }

// True for 2, 5, 8 and so on: with 2 owned, one more makes 3 and completes a set. A count of 3 or
// 4 is not enough, since one more leaves an incomplete set.
bool LacksOneToFuse(const Stock::value_type& kind) { return (kind.second + 1) % 3 == 0; }

int32_t Cost(const configuration::WanderingVendorTable::WonderingGroupReward& group, ItemRarity rarity) {
    switch (rarity) {
        case ItemRarity::Common: return group.CommonCost;
        case ItemRarity::Great: return group.GreatCost;
        case ItemRarity::Rare: return group.RareCost;
        default: return group.EpicCost;
    }
}

int32_t MaterialCost(const configuration::ConstantsTable& constants, const std::string& material) {
    if (material == "material_armor") return constants.WanderingVendorCostMaterialArmor;
    if (material == "material_ring") return constants.WanderingVendorCostMaterialRing;
    if (material == "material_pet") return constants.WanderingVendorCostMaterialPet;
    if (material == "material_bracelet") return constants.WanderingVendorCostMaterialBrace;
    return constants.WanderingVendorCostMaterialWeapon;
}

const char* MaterialFor(ItemType type) {
    switch (type) {
        case ItemType::Weapon: return "material_weapon";
        case ItemType::Armor: return "material_armor";
        case ItemType::Ring: return "material_ring";
        case ItemType::Pet: return "material_pet";
        case ItemType::Bracelet: return "material_bracelet";
        case ItemType::Locket: return "material_locket";
    }
    return "material_weapon";
}

// From "level:coins,level:coins": those of the highest level that the player has passed, or else of the
// lowest.
int32_t CoinsForLevel(std::string_view text, int32_t playerLevel) {
    // Sorted by level, whatever the order in the text. If a level is given twice, emplace keeps
    // the first. A part that is no number counts as 0.
    std::map<int32_t, int32_t> coins;
    for (const auto pair : configuration::Pieces(text, ",")) {
        const auto parts = configuration::Pieces(pair, ":");
        if (parts.size() != 2) continue;
        coins.emplace(configuration::ParseInteger(parts[0]).value_or(0),
                      configuration::ParseInteger(parts[1]).value_or(0));
    }
    if (coins.empty()) return 0;
    // With "1:100,5:200,10:300", level 6 finds 10 and steps back to 5, which gives 200. Level 5
    // finds 5 itself and steps back to 1, which gives 100: a level has to be exceeded before its
    // coins count. Level 1 finds the first entry, which has none before it, and takes its 100.
    const auto above = coins.lower_bound(playerLevel);
    return above == coins.begin() ? above->second : std::prev(above)->second;
}

}  // namespace

VendorRackFiller::VendorRackFiller(const ProfileServices& services, const VendorCustomer& customer,
                                   const Row& rack)
    : _services(services), _rules(services.Rules.WanderingVendor), _customer(customer), _rack(rack) {}

// A slot without a row or without goods adds nothing, so the result can be shorter than
// SlotAmount. The entries are moved out at the end, so a filler is good for one call.
std::vector<SlotSnapshotEntry> VendorRackFiller::Fill() {
    for (int32_t i = 0; i < _rack.SlotAmount; ++i) {
        if (const SlotRow* row = FindRow(i)) FillSlot(*row);
    }
    return std::move(_slots);
}

// The row for the player's cohort, or else the first of any.
const VendorRackFiller::SlotRow* VendorRackFiller::FindRow(int32_t slot) const {
    const SlotRow* any = nullptr;
    for (const auto& [name, row] : _rules.Slots) {
        if (row.RackName != _rack.Name || row.SlotIndex != slot) continue;
        if (row.Cohort == _customer.Cohort) return &row;
        if (!any) any = &row;
    }
    return any;
}

// The sale is drawn before the goods, so a slot that stays empty, or that takes over the sale of
// its twin, still uses up a percentage.
void VendorRackFiller::FillSlot(const SlotRow& row) {
    const int32_t sale = row.SalePercent > 0 ? row.SalePercent : PeekSale();
    Entry entry = PeekReward(row);
    // At most 15 redraws. Each one also leaves its traces in _types, _items and the other lists,
    // so a redraw prefers a reward type that hasn't been drawn yet.
    for (int again = 0; again < 15 && FindOffered(entry); ++again) entry = PeekReward(row);
    if (entry.ItemCount + entry.SoftCount + entry.MaterialCount + entry.TabletsCount == 0) return;

    // If the same item and rarity is still there twice, both show the same sale. The pointer leads
    // into _slots, so it must be read before push_back, which may move the elements.
    const Entry* twin = FindOffered(entry);
    entry.Sale = twin ? twin->Sale : sale;
    entry.IsFixedPrice = _rules.FuseSettingsLookup.contains(row.Name);
    entry.LotType = row.ForAds ? WanderingVendorLotType::FOR_ADS : WanderingVendorLotType::FOR_GEMS;
    entry.BuyWithRack = _rack.PayForAllRack;
    _slots.push_back(std::move(entry));
}

// The same item on the rack.
const SlotSnapshotEntry* VendorRackFiller::FindOffered(const Entry& entry) const {
    // Entries that hold no item are never twins, so coins, tablets and materials may stand on a
    // rack more than once.
    if (entry.ItemCount == 0) return nullptr;
    const auto twin = std::ranges::find_if(_slots, [&](const Entry& other) {
        return other.ItemName == entry.ItemName && other.Rarity == entry.Rarity;
    });
    return twin == _slots.end() ? nullptr : &*twin;
}

// Gives each of the five percentages once in random order before any comes again: the first five
// draws all differ, and the sixth starts a new round.
int32_t VendorRackFiller::PeekSale() {
    if (_freeSales.empty()) _freeSales = {10, 20, 30, 40, 50};
    const int32_t sale = _services.Random.Pick(_freeSales);
    std::erase(_freeSales, sale);
    return sale;
}

// ---- what is sold

// Kinds of rewards that aren't on the rack yet, or else materials, or else anything.
VendorRackFiller::Groups VendorRackFiller::CandidateGroups(const SlotRow& row) const {
    Groups fresh, materials, all;
    for (const auto& [name, group] : _rules.Rewards) {
        if (group.GroupName != row.RewardGroups) continue;
        all.push_back(&group);
        if (!Contains(_types, group.RewardType)) fresh.push_back(&group);
        if (group.RewardType == RewardType::material) materials.push_back(&group);
    }
    return !fresh.empty() ? fresh : !materials.empty() ? materials : all;
}

SlotSnapshotEntry VendorRackFiller::PeekReward(const SlotRow& row) {
    const Groups groups = CandidateGroups(row);
    // An entry with all counts 0, which FillSlot drops.
    if (groups.empty()) return {};
    const Group& group = *_services.Random.Pick(groups);
    // Noted before the goods are made, so a type counts as used even if its entry turns out empty
    // or is drawn again.
    _types.push_back(group.RewardType);
    switch (group.RewardType) {
        case RewardType::item: return PeekItem(row, groups, group);
        case RewardType::material: return Materials(group);
        case RewardType::tablet: return Tablets(group);
        default: return Soft(group);
    }
}

// Tries three sources in turn: an owned item by the fuse chance, an owned item by the equipment
// chance, then a generated one. For the first two the First chance holds until such an item has
// been found, and the Next chance from then on. A won roll without a suitable item changes no flag
// and falls through to the next source.
SlotSnapshotEntry VendorRackFiller::PeekItem(const SlotRow& row, const Groups& groups, const Group& group) {
    if (Wins(_fuseOffered ? row.NextFuseProb : row.FirstFuseProb)) {
        if (const auto* owned = FindEquipForFuse(row)) {
            _fuseOffered = true;
            return OwnedItem(*owned, row, groups, group);
        }
    }
    if (EquipCanBeFused() && Wins(_equipOffered ? row.NextAmunitionProb : row.FirstAmunitionProb)) {
        if (const auto* owned = FindEquipForFuse(row)) {
            _equipOffered = true;
            return OwnedItem(*owned, row, groups, group);
        }
    }
    const auto* settings = _rules.FuseSettingsLookup.Find(row.Name);
    // A row with fuse settings takes its rarities and price ranges from them, other rows take the
    // costs of the reward group.
    return settings ? PricedItem(*settings, group) : AnyItem(group);
}

SlotSnapshotEntry VendorRackFiller::Item(const std::string& name, ItemRarity rarity, int32_t cost) {
    Entry entry;
    entry.ItemName = name;
    entry.ItemCount = 1;
    entry.Rarity = rarity;
    entry.GemsCost = cost;
    return entry;
}

SlotSnapshotEntry VendorRackFiller::OwnedItem(IItemState& item, const SlotRow& row, const Groups& groups,
                                              const Group& group) {
    const ItemRarity own = item.Rarity().Get();
    // An owned item of a rarity that isn't sold, such as a mythic one, is offered in a random sold
    // rarity instead. The price below goes by the rarity offered.
    const ItemRarity rarity =
        OfferedRarity(Contains(SoldRarities, own) ? own : _services.Random.Pick(SoldRarities));
    int32_t cost = 0;
    if (const auto* settings = _rules.FuseSettingsLookup.Find(row.Name)) {
        cost = FixedPrice(*settings, rarity, PeekAmount(group));
    } else {
        Groups priced = groups;
        // The list can't run empty: this method is reached with an item group that was itself
        // picked from groups.
        std::erase_if(priced, [](auto* other) { return other->RewardType != RewardType::item; });
        cost = Cost(*_services.Random.Pick(priced), rarity);
    }
    return Item(item.Configuration().Name, rarity, cost);
}

SlotSnapshotEntry VendorRackFiller::AnyItem(const Group& group) {
    ItemGeneratorRequest request;
    request.Rarities.Add(PeekRarity(), 100);
    auto item = _services.GenerateItem(request);
    // Up to 50 more draws look for a name not used yet. The first item is kept until a fresh one
    // turns up, so a repeat is better than an empty slot.
    for (int again = 0; again < 50 && item && Contains(_items, item->Item); ++again) {
        auto other = _services.GenerateItem(request);
        if (other && !Contains(_items, other->Item)) item = std::move(other);
    }
    if (!item) return {};
    _items.push_back(item->Item);
    return Item(item->Item, OfferedRarity(item->Rarity), PeekAmount(group) * Cost(group, item->Rarity));
}

SlotSnapshotEntry VendorRackFiller::PricedItem(const FuseSettings& settings, const Group& group) {
    ItemGeneratorRequest request;
    for (const auto& [rarity, setting] : settings) request.Rarities.Add(rarity, setting.Propability);
    request.Items.emplace();
    for (const auto& [name, row] : _services.Rules.Items.Items) {
        // Used names are left out beforehand, all others weigh the same, so no redraws are needed
        // as in AnyItem.
        if (!Contains(_items, name)) request.Items->Add(name, 0.5f);
    }
    const auto item = _services.GenerateItem(request);
    if (!item) return {};
    _items.push_back(item->Item);
    return Item(item->Item, OfferedRarity(item->Rarity),
                FixedPrice(settings, item->Rarity, PeekAmount(group)));
}

SlotSnapshotEntry VendorRackFiller::Materials(const Group& group) {
    std::string material = _services.GenerateMaterial();
    // After 10 vain redraws the repeated material is accepted.
    for (int again = 0; again < 10 && Contains(_materials, material); ++again) {
        if (auto other = _services.GenerateMaterial(); !Contains(_materials, other)) material = other;
    }
    if (!Contains(_materials, material)) _materials.push_back(material);

    // For a group that doesn't scale, the material drawn above is replaced to match the slot
    // filled last: after a ring comes material_ring. If that slot holds no item, the lookup fails
    // and weapon material is taken. On a still empty rack the drawn material stays.
    if (!group.ScaleAmounttByUserLevel && !_slots.empty()) {
        // It goes with what stands beside it.
        const auto* item = _services.Rules.Items.Items.Find(_slots.back().ItemName);
        material = MaterialFor(item ? item->Type : ItemType::Weapon);
    }
    Entry entry;
    entry.MaterialName = material;
    entry.MaterialCount = MaterialAmount(group);
    entry.GemsCost = entry.MaterialCount * MaterialCost(_services.Rules.Constants, material);
    return entry;
}

SlotSnapshotEntry VendorRackFiller::Tablets(const Group& group) {
    Entry entry;
    entry.TabletsCount = MaterialAmount(group);
    entry.GemsCost = entry.TabletsCount * _services.Rules.Constants.WanderingVendorCostMaterialTablet;
    return entry;
}

SlotSnapshotEntry VendorRackFiller::Soft(const Group& group) const {
    Entry entry;
    // Coins follow the level steps of the rules, while the gems below grow with every level. If
    // the rules give no coins, SoftCount is 0 and the slot is left out.
    entry.SoftCount =
        CoinsForLevel(_services.Rules.Constants.SoftInFirstWanderingVendorSlot, _customer.Level);
    entry.GemsCost = engine::Ceiling(group.GemsForOneAmount * static_cast<float>(_customer.Level));
    return entry;
}

// ---- items the player has

bool VendorRackFiller::EquipCanBeFused() const {
    Stock owned;
    const auto count = [&](IItemState& item) {
        if (item.Rarity().Get() < ItemRarity::Mythic) ++owned[KindOf(item)];
    };
    for (const auto& item : _customer.Equipment.Items()) count(*item);
    for (const auto& item : _customer.Inventory.Items()) count(*item);
    return std::ranges::any_of(owned, LacksOneToFuse);
}

// An item of the inventory to be offered once more: one that can then be fused, by the wishes of the row.
IItemState* VendorRackFiller::FindEquipForFuse(const SlotRow& row) {
    std::vector<IItemState*> candidates;
    Stock wanted, worn;
    for (const auto& item : _customer.Inventory.Items()) {
        // Skips names that were drawn for this rack before, whatever their rarity.
        if (Contains(_items, item->Configuration().Name)) continue;
        candidates.push_back(item.get());
        ++wanted[KindOf(*item)];
    }
    for (const auto& item : _customer.Equipment.Items()) ++worn[KindOf(*item)];
    if (row.IsFusePriority) std::erase_if(wanted, std::not_fn(LacksOneToFuse));
    if (row.IsAmunitionPriority)
        std::erase_if(wanted, [&](auto& kind) { return !worn.contains(kind.first); });

    // Every item handed out goes through here, so that its name is barred from later draws.
    const auto offer = [this](IItemState* item) {
        _items.push_back(item->Configuration().Name);
        return item;
    };
    if (const auto* types = _rules.ItemTypeFusePriority.Find(row.Name); types && !types->empty()) {
        std::erase_if(candidates, [&](auto* item) { return !wanted.contains(KindOf(*item)); });
        // The order of the types decides, not that of the inventory: with ring before weapon, a
        // ring is taken even if a weapon comes first among the candidates.
        for (const ItemType type : *types) {
            const auto first =
                std::ranges::find(candidates, type, [](auto* item) { return item->Configuration().Type; });
            if (first != candidates.end()) return offer(*first);
        }
    }
    // Reached when the row names no types or none of them is found. Null tells PeekItem to go on
    // to its next source.
    return candidates.empty() ? nullptr : offer(_services.Random.Pick(candidates));
}

// ---- rarities, prices, amounts

ItemRarity VendorRackFiller::PeekRarity() {
    std::vector<ItemRarity> left;
    for (const ItemRarity rarity : SoldRarities) {
        if (!Contains(_rarities, rarity)) left.push_back(rarity);
    }
    if (left.empty()) {
        _rarities.clear();
        return ItemRarity::Common;
    }
    return _rarities.emplace_back(_services.Random.Pick(left));
}

// One rack holds nothing but epic items.
ItemRarity VendorRackFiller::OfferedRarity(ItemRarity rarity) const {
    // This is the index of the row in the rules, not the position that VendorRack::Index gives.
    return _rack.Index == 2 ? ItemRarity::Epic : rarity;
}

// No price stands twice on a rack, if the rules leave enough of them.
int32_t VendorRackFiller::FixedPrice(const FuseSettings& settings, ItemRarity rarity, int32_t amount) {
    if (settings.empty()) return 0;
    const auto* found = settings.Find(rarity);
    // A rarity without a setting of its own is priced by the first one, which exists because empty
    // settings have returned already.
    const auto& setting = found ? *found : settings.begin()->second;
    int32_t price = 0;
    for (int tries = 0; tries < 50; ++tries) {
        // The amount multiplies a unit price: 2 pieces at 30 give 60, and that product is what
        // must differ from the other prices. A PriceTo below PriceFrom is raised to it, so the
        // range is never reversed. After 50 tries the last price stands, even if it is taken.
        price =
            amount * _services.Random.Range(setting.PriceFrom, std::max(setting.PriceFrom, setting.PriceTo));
        if (!Contains(_prices, price)) break;
    }
    _prices.push_back(price);
    return price;
}

int32_t VendorRackFiller::PeekAmount(const Group& group) const {
    // A MaxCount below MinCount is raised to MinCount.
    return _services.Random.Range(group.MinCount, std::max(group.MinCount, group.MaxCount));
}

int32_t VendorRackFiller::MaterialAmount(const Group& group) const {
    if (!group.ScaleAmounttByUserLevel) return PeekAmount(group);
    // Scaled amounts ignore the counts of the group: level 10 gives 5, levels 11 to 20 give 10,
    // and from 21 on it is 15.
    return _customer.Level < 11 ? 5 : _customer.Level < 21 ? 10 : 15;
}

bool VendorRackFiller::Wins(float percent) const {
    // The draw is a whole number from 0 up, so 0 percent can't win, and 12.5 percent wins on 0 to
    // 12.
    return static_cast<float>(_services.Random.Range(0, 100)) < percent;
}

}  // namespace game
