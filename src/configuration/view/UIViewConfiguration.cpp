/*
 * Lists the members of the menu and dialog configuration, by which the reader finds them in the
 * file. A new member must be added here as well as in the struct, or its name in the file is
 * reported as a fault. None carries a NOTE, so the reader gathers no names to check from these
 * records.
 */
#include "configuration/view/UIViewConfiguration.h"

namespace configuration {

// Colors is a record within the record and needs a description of its own: the attributes of its
// element, such as Positive, are sought in this list.
DESCRIPTION(UIViewConfiguration::ColorSettings, RTFPositive, RTFNegative, RTFNeutral, Positive, Negative,
            Neutral)
DESCRIPTION(UIViewConfiguration::DialogItemSettings, LevelUpPunchScale, LevelUpAnimationPunchDuration)
DESCRIPTION(UIViewConfiguration, DefaultItem, DefaultMaterial, DefaultHide, DefaultPotion,
            DefaultInnkeeperRecipe, DefaultTalent, DefaultPromotion, DefaultAbility, DefaultRaid,
            DefaultEventBackground, DefaultHeroPortrait, DefaultHeroPortraitThumb, DefaultLeagueIcon, Coin,
            Gem, Tablet, SilverKey, GoldenKey, ObsidianKey, MaterialsKey, Experience, Energy, Heal, Revives,
            Tickets, Tokens, RandomMaterial, RandomItem, RandomWeapon, RandomArmor, RandomRing, RandomPet,
            RandomBracelet, RandomLocket, LeaderboardScoreRaid, LeaderboardScoreTavern, ManyCoins,
            ManyMaterials, Items, Materials, Hides, Potions, InnkeeperRecipes, Abilities, Raids, EventRewards,
            EventBackgrounds, EventSplashBackgrounds, HeroPortraits, HeroPortraitsThumbs, Talents, Promotions,
            Leagues, RandomItemSprite, RaritySprites, RarityColors, Slots, TalentRarityBackgrounds,
            TalentRarityColors, RandomItemSlot, RandomMaterialBackground, HideSlot, PotionSlot, Colors,
            DialogItem, AbilityCards, AbilityBorders, AbilityLevels, TimeRewardFull, TimeRewardFrames,
            PauseHudView)

}  // namespace configuration
