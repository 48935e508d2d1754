/*
 * Lists the described fields of heroes, their upgrades and both kinds of expedition, for the sheet
 * form and for the configuration form.
 */
#include "configuration/rules/Heroes.h"

#include "configuration/rules/RowNote.h"

namespace configuration {

// The two forms name their lists differently: HeroesUpgrade and HeroesExpeditions in the table are
// HeroesLevels and Expeditions in the configuration. Renaming a member means changing its entry
// here as well.
DESCRIPTION(HeroesTable::Hero, NOTE(Name, RowNameNote), NameKey, DescKey, Attack, AttackBonus, Hp, HpBonus,
            View, Portrait, PortraitThumb, Ability, AvailableAbilities, Rarity, CostSoft, CostHard,
            LotInAppName, CostSoftOffer, FreeOffer, OfferDuration, OfferCooldown, OfferAvailableAfterRaid,
            OfferEnabled, OfferType, ForcedFreeOffer, ExpeditionTime)
DESCRIPTION(HeroesTable::HeroUpgrade, NOTE(Name, RowNameNote), Level, CostGold, CostTablet)
DESCRIPTION(HeroesTable::HeroExpedition, NOTE(Name, RowNameNote), RaidIndex, HeroName, HeroLevel, Soft, Hides,
            Materials, Tablets, Items, Rarity)
DESCRIPTION(HeroesTable::CommonExpedition, NOTE(Name, RowNameNote), RaidIndex, HourReward, MaxReward)
DESCRIPTION(HeroesTable, NOTE(Heroes, "Heroes"), NOTE(HeroesUpgrade, "HeroesUpgrade"),
            NOTE(HeroesExpeditions, "HeroesExpeditions"), NOTE(CommonExpeditions, "CommonExpeditions"))
DESCRIPTION(HeroesConfiguration, Heroes, HeroesLevels, Expeditions, CommonExpeditions)

}  // namespace configuration
