/*
 * Checks what the game sells: first the shop with its chests, offers, lots and daily packs, then
 * the promotions, then the wandering vendor. CheckShops runs the three parts on one checker; they
 * share _rules, report through Need and don't depend on their order. Promotions are also held
 * against the heroes they sell, since each such hero needs a price and a condition that keeps the
 * promotion from his owners.
 */
#include <map>
#include <set>

#include "RulesCheck.h"
#include "configuration/rules/RowKey.h"

using namespace configuration;

namespace {

// The values of Dialog that a promotion of group Hero may have. They are compared letter by
// letter, so case counts.
constexpr const char* HeroPromotions[] = {"promotion_pirate", "promotion_viking", "promotion_witch",
                                          "promotion_panda"};
// The same for group Chests. A new dialog must be added here before a row can name it.
constexpr const char* ChestPromotions[] = {"promotion_chests_golden", "promotion_chests_materials",
                                           "promotion_chests_obsidian", "promotion_chests_obsidian-x5"};

class ShopsCheck final : RulesCheck {
public:
    using RulesCheck::RulesCheck;

    void Check() {
        CheckShop();
        CheckPromotions();
        CheckVendor();
    }

private:
    void CheckShop() {
        const auto& shop = _rules.Shop;
        // Just these three must have probabilities; a chest of another kind isn't asked for.
        for (const Chest chest : {Chest::Silver, Chest::Golden, Chest::Obsidian}) {
            Need(shop.ChestsProbabilities.contains(chest), "ChestsProbabilities", "", "Chest",
                 "lacks " + engine::ToText(chest));
        }
        for (const auto& drop : shop.ChestsDrop) {
            Need(IsDropped(drop.Item), "ChestsDrop", drop.Item, "",
                 "drops in no chapter, so it can't be made");
            // Drop.Item is compared as a row key, so the constant's spelling is turned into one
            // first. The default weapon must be set by now, as it is dereferenced.
            Need(drop.Item != RowKey(_rules.Constants.DefaultWeapon->Item), "ChestsDrop", drop.Item, "",
                 "is never found");
        }
        // Chapters count from 0 here and from 1 in the headings: raid 0 is column R1, raid 11 is
        // R12.
        for (int32_t raid = 0; raid < 12; ++raid) {
            Need(Count(shop.ChestsDrop, [&](const auto& drop) { return drop.Available(raid); }) > 0,
                 "ChestsDrop", "", "R" + std::to_string(raid + 1), "is empty");
        }
        // A set, since the same cohort may be bound in several raids and should be asked for once.
        std::set<int32_t> cohorts;
        for (const auto& [raid, bindings] : shop.Cohorts) {
            for (const auto& binding : bindings) cohorts.insert(binding.Cohort);
        }
        // An offer is measured by its Group: with cohorts 1, 2 and 3, a group that has rows for 1
        // and 2 leaves out 3. Both rows then report it, since each offer is checked.
        for (const auto& offer : shop.Offers) {
            for (const int32_t cohort : cohorts) {
                const auto sold = Count(shop.Offers, [&](const auto& other) {
                    return other.Group == offer.Group && other.Cohort == cohort;
                });
                Need(sold > 0, "ShopOffers", offer.Name, "Cohort",
                     "leaves out players of cohort " + std::to_string(cohort) +
                         ": its Group needs a row for each");
            }
        }
        Need(shop.Hard.size() >= 2, "ShopHardCurrency", "", "", "has fewer than 2 lots");
        Need(shop.Soft.size() >= 2, "ShopSoftCurrency", "", "", "has fewer than 2 lots");
        // Raids without a potion row don't get into the map, so they pass; just too many rows are
        // reported.
        std::map<int32_t, int32_t> potions;
        for (const auto& row : shop.Potions) ++potions[row.Raid];
        for (const auto& [raid, count] : potions) {
            Need(count <= ShopTable::PotionPlaces, "ShopPotions", "", "Raid",
                 std::to_string(raid) + " stands in " + std::to_string(count) + " rows; allowed: " +
                     std::to_string(ShopTable::PotionPlaces) + ", as many as the shop shows");
        }
        // The ladder and its packs are held apart and joined by name; Find gives null when no pack
        // belongs to the ladder.
        for (const auto& [name, ladder] : _rules.DailyPacksNew.Ladders) {
            const auto* packs = _rules.DailyPacksNew.LadderLookup.Find(name);
            Need(packs && !packs->empty() && ladder.Duration >= 1, "Ladders", name, "",
                 "needs packs and a Duration");
        }
        // Needs a check of its own, because the loop above has nothing to report for an empty
        // table.
        Need(!_rules.DailyPacksNew.Ladders.empty(), "Ladders", "", "", "is empty");
        for (const auto& [name, pack] : _rules.DailyPacksNew.DailyPacksNew) {
            // One of three is enough: free, a price in gems, or the name of a purchase.
            Need(pack.IsFree || pack.GemsCost > 0 || !pack.InAppName.empty(), "DailyPacksNew", name, "",
                 "has no price");
        }
    }

    void CheckPromotions() {
        std::set<PromotionGroup> begun;
        for (const auto& row : _rules.Promotions.Promotions) {
            // The insertion succeeds just for the first row of a group, so the order of rows in
            // the sheet counts. With Gold, Hard, Gold, the third row may wait for the first, but
            // the first two may wait for nothing.
            if (begun.insert(row.Group).second) {
                Need(row.RelativeCondition == PromotionRelativeCondition::Empty, "Promotions", row.Id,
                     "RelativeCondition", "waits for one before it, but is the first of its group");
            }
            // Gives false for a place beyond the end, so the cases below can ask for place 1
            // without a test of their own.
            const auto is = [&](std::size_t place, std::string_view start) {
                return place < row.Rewards.size() && row.Rewards[place].starts_with(start);
            };
            const std::size_t count = row.Rewards.size();
            // Empty rather than null, since it is appended to the message below.
            const char* fitting = "";
            // Stays true for a group without a rule, such as Chests, whose rewards may be
            // anything.
            bool fine = true;
            const auto fits = [&](bool does, const char* what) {
                fine = does;
                fitting = what;
            };
            switch (row.Group) {
                case PromotionGroup::Gold: fits(count == 1 && is(0, "soft_"), "soft_…"); break;
                case PromotionGroup::Hard: fits(count == 1 && is(0, "hard_"), "hard_…"); break;
                case PromotionGroup::Materials: fits(count == 1 && is(0, "material_"), "material_…"); break;
                // Only the number counts here, not what the two rewards are.
                case PromotionGroup::Weapon: fits(count == 2, "two"); break;
                // The first reward is free to be anything: hero_x with material_ring passes,
                // material_ring alone doesn't.
                case PromotionGroup::StarterPack:
                    fits(count >= 2 && is(1, "material_"), "two or more, the second material_…");
                    break;
                case PromotionGroup::Hero: fits(count == 1 && is(0, "hero_"), "hero_…"); break;
                case PromotionGroup::Chests: break;
            }
            Need(fine, "Promotions", row.Id, "Rewards",
                 std::string("don't fit the dialog of this group; allowed: ") + fitting);
            // Called for two groups only; promotions of other groups may name any dialog.
            const auto needOneOf = [&](const auto& dialogs) {
                std::string names;
                for (const std::string dialog : dialogs) names += (names.empty() ? "" : ", ") + dialog;
                Need(std::ranges::find(dialogs, row.Dialog) != std::end(dialogs), "Promotions", row.Id,
                     "Dialog", "\"" + row.Dialog + "\" is none of this group; allowed: " + names);
            };
            if (row.Group == PromotionGroup::Hero) needOneOf(HeroPromotions);
            if (row.Group == PromotionGroup::Chests) needOneOf(ChestPromotions);
            // Runs for rows of every group, because a hero may also be one of the rewards of a
            // starter pack or a weapon pair.
            CheckHeroesIn(row);
        }
    }

    // Nobody may pay for a hero whom they have. Who has paid already gets his price in gems.
    void CheckHeroesIn(const PromotionsTable::Entry& row) {
        for (const auto& [name, hero] : _rules.Heroes.Heroes) {
            // RowKey turns each reward into a key before the comparison, so its spelling in the
            // sheet may differ from the hero's key.
            if (std::ranges::find(row.Rewards, "hero_" + name, RowKey) == row.Rewards.end()) continue;
            // The condition must name this hero and nobody else. A row that sells two heroes
            // therefore can't pass, as its one condition can't equal both.
            Need(row.BlockCondition && row.BlockCondition->Type == "HeroOwned" &&
                     row.BlockCondition->Arguments == std::vector{name},
                 "Promotions", row.Id, "BlockCondition", "isn't HeroOwned(" + name + ")");
            Need(hero.CostHard > 0, "Heroes", name, "CostHard",
                 "is missing: promotion " + row.Id + " sells this hero");
        }
    }

    void CheckVendor() {
        const auto& vendor = _rules.WanderingVendor;
        for (const auto& [name, reward] : vendor.Rewards) {
            // The two must differ: 1 to 2 passes, 1 to 1 fails.
            Need(reward.MinCount >= 1 && reward.MaxCount > reward.MinCount, "WonderingGroupRewards", name,
                 "MaxCount", "must be above MinCount, and that above 0");
        }
        for (const auto& [name, rack] : vendor.Racks) {
            int32_t ownDiscounts = 0;
            // Slots point to their rack by name and must fill its places from 0 on: a SlotAmount
            // of 6 asks for 0 to 5.
            for (int32_t index = 0; index < rack.SlotAmount; ++index) {
                const WanderingVendorTable::WonderingSlot* slot = nullptr;
                for (const auto& [slotName, row] : vendor.Slots) {
                    // The first fitting row is kept. The pointer outlives the inner loop because
                    // it leads into the table, not to a copy.
                    if (row.RackName == name && row.SlotIndex == index && !slot) slot = &row;
                }
                Need(slot != nullptr, "WonderingSlots", "", "SlotIndex",
                     name + " lacks " + std::to_string(index));
                if (!slot) continue;
                // Adds 1 for a slot whose SalePercent is 0 or below.
                ownDiscounts += slot->SalePercent < 1;
                Need(Count(vendor.Rewards,
                           [&](const auto& reward) {
                               return reward.second.GroupName == slot->RewardGroups;
                           }) > 0,
                     "WonderingSlots", slot->Name, "RewardGroups",
                     "\"" + slot->RewardGroups + "\" has no rewards");
                const auto* prices = vendor.FuseSettingsLookup.Find(slot->Name);
                // Prices by rarity are optional; a slot without them is done here.
                if (!prices) continue;
                for (const auto& [rarity, price] : *prices) {
                    // Every slot of the rack gets a price of its own.
                    Need(price.PriceTo - price.PriceFrom > rack.SlotAmount, "WonderingSlots", slot->Name,
                         "FuseRaritySettings", "has too few prices for the rack");
                }
            }
            Need(ownDiscounts <= 5, "WonderingRacks", name, "",
                 "has more than 5 slots without a SalePercent");
        }
    }
};

}  // namespace

void CheckShops(Content& content) { ShopsCheck(content).Check(); }
