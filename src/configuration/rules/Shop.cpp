/*
 * Binds the shop's records to their sheets and tells in which raids chests may drop an item. The
 * quoted notes of ShopTable name the sheets that fill its members; the members of
 * ShopConfiguration carry no notes, so no sheet is bound to them here.
 */
#include "configuration/rules/Shop.h"

#include <iterator>

#include "configuration/rules/RowNote.h"

namespace configuration {

// A member noted with RowNameNote takes the row's name and is refused as a column heading.
DESCRIPTION(ShopTable::OfferEntry, NOTE(Name, RowNameNote), Condition, DisableCondition, Cohort, Group,
            Rarity, ProductId, Rewards)
DESCRIPTION(ShopTable::HardEntry, NOTE(Id, RowNameNote), Value, ProductId, Image, LocalizationKey)
DESCRIPTION(ShopTable::SoftEntry, Cost, StartValue, TimeRewardSeconds, Image, LocalizationKey)
DESCRIPTION(ShopTable::PotionEntry, Raid, CostSoft, CostHard, CostInApp, Potion, Count)
DESCRIPTION(ShopTable::InAppEntry, NOTE(ProductId, RowNameNote), GooglePlayId, AppStoreId, DebugPrice)
DESCRIPTION(ShopTable::ChestsDropEntry, NOTE(Item, RowNameNote), R1, R2, R3, R4, R5, R6, R7, R8, R9, R10, R11,
            R12)
DESCRIPTION(ShopTable::ChestProbabilityEntry, Chest, Tries, Common, Great, Rare, Epic, PerfectEpic, Legendary,
            Mythic)
DESCRIPTION(ShopTable, NOTE(Offers, "ShopOffers"), NOTE(Hard, "ShopHardCurrency"),
            NOTE(Soft, "ShopSoftCurrency"), NOTE(Potions, "ShopPotions"), NOTE(Products, "InAppPurchases"),
            NOTE(ChestsDrop, "ChestsDrop"), NOTE(ChestsProbabilities, "ChestsProbabilities"),
            NOTE(Cohorts, "Cohorts"), NOTE(InAppsByCohorts, "InAppsByCohorts"))
DESCRIPTION(ShopConfiguration::ChestsProbabilityEntry, Chest, Tries, Probabilities)
DESCRIPTION(ShopConfiguration, Offers, Hard, Soft, Potions, Products, ChestsDrop, Cohorts, InAppsByCohort,
            ChestsProbabilities)

bool ShopTable::ChestsDropEntry::Available(int32_t maximumAvailableRaid) const {
    // The position is the raid number, so the order must follow the columns, with R1 at 0.
    const int32_t raids[] = {R1, R2, R3, R4, R5, R6, R7, R8, R9, R10, R11, R12};
    // With twelve columns, raid 11 still reads R12; 12 and above, like negative numbers, count as
    // available.
    if (maximumAvailableRaid < 0 || maximumAvailableRaid >= std::ssize(raids)) return true;
    return raids[maximumAvailableRaid] != 0;
}

}  // namespace configuration
