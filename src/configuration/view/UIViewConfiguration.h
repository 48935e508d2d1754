#pragma once
#include <vector>

#include "configuration/rules/ItemKinds.h"
#include "configuration/rules/TalentKinds.h"
#include "configuration/view/SpriteSet.h"
#include "engine/core/Describe.h"
#include "engine/core/Vectors.h"

namespace configuration {

// The pictures and colours of menus and dialogs. ConfigurationExtensions finds the picture of a thing.
struct UIViewConfiguration {
    struct ColorSettings {
        std::string RTFPositive = "lime", RTFNegative = "red",
                    RTFNeutral = "white";  // in texts: <color=lime>
        glm::vec4 Positive{0, 1, 0, 1}, Negative{1, 0, 0, 1}, Neutral{1, 1, 1, 1};
    };

    // How an item shows that it has got a level more. Durations in seconds.
    struct DialogItemSettings {
        glm::vec3 LevelUpPunchScale{0.5f};
        float LevelUpAnimationPunchDuration = 0.5f;
    };

    // Shown for things without a picture of their own.
    SpriteAsset DefaultItem, DefaultMaterial, DefaultHide, DefaultPotion, DefaultInnkeeperRecipe,
        DefaultTalent, DefaultPromotion, DefaultAbility, DefaultRaid, DefaultEventBackground,
        DefaultHeroPortrait, DefaultHeroPortraitThumb, DefaultLeagueIcon;

    SpriteAsset Coin, Gem, Tablet, SilverKey, GoldenKey, ObsidianKey, MaterialsKey, Experience, Energy, Heal,
        Revives, Tickets, Tokens, RandomMaterial, RandomItem, RandomWeapon, RandomArmor, RandomRing,
        RandomPet, RandomBracelet, RandomLocket, LeaderboardScoreRaid, LeaderboardScoreTavern;
    SpriteAsset ManyCoins, ManyMaterials;  // the larger prizes of the merchant's wheel

    SpriteSet Items, Materials, Hides, Potions, InnkeeperRecipes, Abilities, Raids, EventRewards,
        EventBackgrounds, EventSplashBackgrounds, HeroPortraits, HeroPortraitsThumbs, Talents, Promotions,
        Leagues;

    // Each has an entry for every key.
    engine::OrderedMap<ItemRarity, SpriteAsset> RandomItemSprite, RaritySprites;
    engine::OrderedMap<ItemRarity, glm::vec4> RarityColors;
    engine::OrderedMap<ItemType, SpriteAsset> Slots;  // the sign of where it is worn
    engine::OrderedMap<TalentRarity, SpriteAsset> TalentRarityBackgrounds;
    engine::OrderedMap<TalentRarity, glm::vec4> TalentRarityColors;

    SpriteAsset RandomItemSlot, RandomMaterialBackground, HideSlot, PotionSlot;
    ColorSettings Colors;
    DialogItemSettings DialogItem;

    std::vector<SpriteAsset> AbilityCards;                   // by kind
    std::vector<SpriteAsset> AbilityBorders, AbilityLevels;  // by level; the last one also for all above
    SpriteAsset TimeRewardFull;
    std::vector<SpriteAsset> TimeRewardFrames;  // of the clock that fills
    TemplateAsset PauseHudView;                 // the layout of the pause menu
};

DESCRIBED(UIViewConfiguration::ColorSettings)
DESCRIBED(UIViewConfiguration::DialogItemSettings)
DESCRIBED(UIViewConfiguration)

}  // namespace configuration
