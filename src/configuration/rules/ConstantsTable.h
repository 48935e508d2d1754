#pragma once
#include <cstdint>
#include <optional>
#include <string>
#include <vector>

#include "configuration/rules/ValueTypes.h"
#include "engine/core/Describe.h"

namespace configuration {

// The scalar tuning values of the game. Times are in seconds. Some raid numbers count from 0 and some from 1:
// content/README.md says which.
struct ConstantsTable {
    // One profile level: a row of the sheet "LevelExp".
    struct MetaLevel {
        int32_t Experience = 0;      // needed for the level
        int32_t TimeRewardRate = 0;  // idle time reward at this level
        std::string Rewards;         // granted on reaching it
    };

    // Levels and level abilities
    std::vector<MetaLevel> PlayerLevels;  // of the profile, in order
    float DamageSphereOrbitRadius = 0;
    float DamageSphereFrequency = 0;
    float DamageSphereDamageRadius = 0;
    float DamageSphereScale = 0;
    float RotatingSwordOrbitRadius = 0;
    float RotatingSwordFrequency = 0;
    float RotatingSwordWidth = 0;
    float RotatingSwordLength = 0;
    float PushPower = 0;
    float PushDuration = 0;
    float PushFactorMelee = 0;
    float HealingItemDelayBeforeReceive = 0;
    float HealingItemReceiveTime = 0;
    float RewardReceiveTime = 0;
    float AngelHealing = 0;
    std::vector<DevilProbability> DevilProbabilityBoss;   // after a boss level, by hits taken
    std::vector<DevilProbability> DevilProbabilityLevel;  // after any other level

    // Roulette, ads and spawning
    int32_t RouletteAdHardSmall = 10;
    int32_t RouletteAdHardBig = 20;
    int32_t RouletteAdSpinsPerDay = 5;
    int32_t AdsHourOfDayReset = 5;
    int32_t AdsRevivesPerDay = 5;
    float RouletteBossXpFactorSmall = 0.25f;
    float RouletteBossXpFactorMedium = 0.45f;
    float RouletteBossXpFactorBig = 0.65f;
    float RouletteBossSoftFactor = 2.5f;
    float RouletteHealing = 0.2f;  // roulette: share of health of the healing prize
    std::string PlacementId;
    std::string AppIdAdsAndroid;
    std::string AppIdAdsIos;
    float MobSpawnDelaySec = 0.01f;
    float WaveMobSpawnDelaySec = 0.01f;
    std::vector<float> DropRarityWeights;  // drops in a run, by `ItemRarity`
    float PoisonTick = 1;
    float FlameTick = 0.3f;

    // Meta economy
    int32_t DisassembleSoftCurrency = 500;
    int32_t DisassembleMaterials = 5;
    int32_t IdleEnergyMaximum = 20;
    int32_t IdleEnergyTick = 2;
    int32_t TimeRewardAvailableAfter = 60;
    int32_t TimeRewardMaxDuration = 259200;
    int32_t TimeRewardUpdatePeriod = 5;
    float TimeRewardSoftCurrencyRate = 1;
    float TimeRewardMaterialsRate = 2;
    float TimeRewardAdMultiplier = 1.5f;  // multiplier of a time reward doubled by an ad
    int32_t TimeRewardUnlocksWithRaid = 2;
    int32_t ExpeditionsUnlocksWithRaid = 2;
    int32_t ReviveGemsCost = 20;
    int32_t ReviveTimer = 5;
    int32_t StartSoftCurrency = 2000;
    int32_t StartHardCurrency = 200;
    int32_t StartEnergy = 20;

    // Chests
    int32_t SilverChestCost = 80;
    int32_t SilverChestRepeatCost = 60;
    std::vector<float> SilverChestRarityWeight{60, 40, 0, 0, 0};  // by `ItemRarity`, as for the other chests
    int32_t SilverChestFreeInterval = 86400;
    int32_t GoldenChestCost = 80;
    int32_t GoldenChestRepeatCost = 60;
    std::vector<float> GoldenChestRarityWeight{60, 40, 0, 0, 0};
    int32_t GoldenChestFreeInterval = 259200;
    int32_t ObsidianChestCost = 300;
    int32_t ObsidianChestRepeatCost = 260;
    std::vector<float> ObsidianChestRarityWeight{0, 50, 40, 10, 0};
    int32_t ObsidianChestFreeInterval = 604800;
    int32_t MaterialsChestCost = 80;
    int32_t MaterialsChestRepeatCost = 60;
    int32_t MaterialsChestCount = 50;
    int32_t MaterialsChestFreeInterval = 259200;
    int32_t ObsidianGuaranteeEpic = 10;
    int32_t ObsidianPackCost = 2600;
    int32_t ObsidianPackCount = 10;

    // Services, hero abilities and level effects
    std::string ReferralDevKey;  // of the install-attribution service
    std::string ReferralAppId;
    float RotatingShieldOrbitRadius = 0;
    float RotatingShieldFrequency = 0;
    float RotatingShieldScale = 0;
    int32_t LevelUpGemsReward = 20;
    int32_t AdsEnergyPacksPerDay = 5;
    int32_t AdEnergyPackSize = 5;
    int32_t HardEnergyPackSize = 20;
    int32_t HardEnergyPackCost = 60;
    int32_t AdsSoftPerDay = 3;
    int32_t HeartsHealing = 200;
    int32_t BigHeartsHealing = 400;
    float MultiShotDistance = 3;
    float DeathNovaBulletSpeed = 5;
    float SpreadAfterSpawnDistance = 1.5f;  // distance enemies spread out after spawning
    float SpreadAfterSpawnDuration = 0.5f;
    float LandedBulletsTimeout = 0.5f;  // lifetime of bullets that landed
    float FreezeCooldown = 4;
    bool FreezeBreakable = false;
    std::string TutorialRaid = "Tutor";

    // Wandering vendor (first form), run end and pets
    int32_t WanderingVendorDaysAvailable = 1;
    int32_t WanderingVendorDaysUnavailable = 1;
    int32_t WanderingVendorCostSoft = 500;
    int32_t WanderingVendorCostSoftPerLevel = 100;
    int32_t WanderingVendorCostHard = 50;
    int32_t WanderingVendorCostHardPerLevel = 12;
    int32_t WanderingVendorMaterialsAds = 5;
    float WanderingVendorMaterialsAdsPerLevel = 0.2f;
    int32_t WanderingVendorMaterialsSoft = 7;
    float WanderingVendorMaterialsSoftPerLevel = 0.3f;
    int32_t WanderingVendorMaterialsHard = 10;
    float WanderingVendorMaterialsHardPerLevel = 0.4f;
    float JourneyEndAdBonus = 1.5f;
    float PetRadiusForbidden = 2;
    float PetRadiusClose = 4;
    float PetRadiusWide = 8;
    float PetCriticalChance = 0;
    float PetCriticalMultiplier = 2;
    float FlamethrowerDurationIdle = 5;
    float FlamethrowerDurationAttack = 2;
    std::string PlayerInvincibilityEffectName = "invincibility_shield";
    std::string FlyingSwordView = "flying_sword";          // projectile view
    std::string FlyingSwordBehaviour = "horiz_12_swords";  // projectile behaviour
    float FlyingSwordSpawnTime = 1;

    // Unlocks, offers and the hero in a level
    int32_t UnlocksEventsAfterRaid = 3;
    int32_t UnlocksBattlePassAfterRaid = 2;
    int32_t RateUsCooldown = 0;
    int32_t UnlockRateUsAfterRaid = 0;
    int32_t UnlockDailyPacksAfterRaid = 2;
    int32_t UnlockDailyPacksNewAfterRaid = 2;
    int32_t DailyPacksNewDurationInDays = 3;
    std::vector<int32_t> HeroAbilitiesUnlocks;  // hero levels at which hero abilities unlock
    int64_t PushNotificationsCooldown = 86400;
    int32_t HeroOfferUnlockWithRaid = 1;
    int32_t HeroOfferDuration = 86400;
    int32_t HeroOfferCooldown = 28800;
    int32_t HeroOfferPurchasedCooldown = 93600;
    int32_t OfferPackUnlockWithRaid = 0;
    int32_t OfferPackDuration = 86400;
    int32_t OfferPackCooldown = 28800;
    int32_t OfferPackPurchasedCooldown = 9360000;
    std::string OfferPandaLot = "hero.redfox.1.sale";       // in-app product of the first hero offer
    std::string OfferWitchLot = "hero.witch.1.sale";        // in-app product of the witch hero offer
    std::string OfferNewbiePackLot = "pack.newbie.1.sale";  // in-app product of the newbie pack
    float PairShotOffset = 0.33f;                           // sideways offset of paired shots
    float PlayerSpeed = 5;
    float PlayerBulletHeight = 1.2f;  // height at which the hero's bullets fly
    float PlayerDamageDt = 0.25f;     // minimum time between two hits on the hero
    float PlayerCriticalChance = 0.2f;
    float PlayerCriticalDamageMultiplier = 1.5f;
    float PlayerMinShootingCooldown = 0.5f;
    std::vector<int32_t> PlayerCoreLevels;  // experience needed for each hero level within a run
    float PlayerLastChance = 0.5f;
    std::string PuddleVisualEffect = "damage_zone_fire";  // of damage puddles
    int32_t BattlePassBonusEnergy = 10;
    int32_t BattlePassBonusEventAttempts = 1;
    int32_t FreeEventsAttempt = 2;

    // Default and debug outfit, tutorial, daily quests and camera
    std::optional<DebugItemConfig> DefaultWeapon;
    std::optional<DebugItemConfig> DebugWeapon;
    std::optional<DebugItemConfig> DebugArmor;
    std::optional<DebugItemConfig> DebugRing1;
    std::optional<DebugItemConfig> DebugRing2;
    std::optional<DebugItemConfig> DebugPet1;
    std::optional<DebugItemConfig> DebugPet2;
    std::optional<DebugItemConfig> DebugBracelet;
    std::optional<DebugItemConfig> DebugLocket;
    float PlayerDamageCoolDownTime = 2;
    std::string Luster;  // post-processing profile; empty for none
    int32_t TutorialFuseDisableAfterTimes = 3;
    int64_t TutorialFuseInterval = 172800;
    int32_t UseGoogleSave = 0;
    int32_t DailyQuestStartDate = 0;
    int32_t DailyQuestDuration = 86400;
    int32_t DailyQuestRaidIndex = 0;
    float CameraShakeCriticalDuration = 0.2f;
    float CameraShakeCriticalShift = 0.2f;
    float CameraShakeCriticalRotation = 0;
    float CameraShakeKillDuration = 0.2f;
    float CameraShakeKillShift = 0.2f;
    float CameraShakeKillRotation = 0;
    float CameraShakeKillBossDuration = 1.5f;
    float CameraShakeKillBossShift = 1;
    float CameraShakeKillBossRotation = 1.8f;

    // Wandering vendor (second form), rerolls, roulette and hero grades
    int32_t WanderingVendorCostMaterialArmor = 10;
    int32_t WanderingVendorCostMaterialWeapon = 10;
    int32_t WanderingVendorCostMaterialPet = 10;
    int32_t WanderingVendorCostMaterialRing = 10;
    int32_t WanderingVendorCostMaterialBrace = 10;
    int32_t WanderingVendorCostMaterialTablet = 10;
    int32_t WanderingVendorSecAvailable = 7200;
    int32_t WanderingVendorCooldown = 172800;
    int32_t WanderingVendorOpenOnRaidIndex = 0;
    int32_t DefaultFreeRevives = 3;
    int32_t ChestForbidMerge = 100;
    int32_t AbilitiesForAdReroll = 1;
    int32_t AbilitiesForHardReroll = 2;
    int32_t AbilitiesForHardRerollPrice = 20;
    int32_t RouletteFreeSpins = 0;
    float RouletteWeight1 = 0.5f;
    float RouletteWeight2 = 0.5f;
    float RouletteWeight3 = 0.5f;
    int32_t HeroDescLevelGrade1 = 16;
    int32_t HeroDescLevelGrade2 = 32;
    int32_t HeroDescLevelGrade3 = 48;
    int32_t HeroDescLevelGrade4 = 64;
    int32_t HeroDescLevelGrade5 = 80;
    float RouletteGemsCoef = 0.5f;  // factor that lowers the gem prize's weight after gem wins
    int32_t RouletteGemsCoefCooldown = 86400;
    int32_t ABWorkaroundSkipRaids = 1;
    int32_t MissingEnergyForNotification = 10;
    int32_t TavernHubUnlocksWithRaid = 4;
    int32_t RemoveWitchLockAtRaid = 6;
    int32_t WitchUnlocksWithRaid = 6;
    // Player level:soft currency, in ascending order.
    std::string SoftInFirstWanderingVendorSlot =
        "0:750,5:1300,10:1500,15:2000,20:2750,25:3250,30:3750,35:4250,40:5000,45:6000,55:6750";

    // Damage factors, event tickets, leagues and tokens
    float AdditionalGroundDamageFactor = 0;
    float AdditionalFlyingDamageFactor = 0;
    float AdditionalMeleeDamageFactor = 0;
    float AdditionalRangedDamageFactor = 0;
    int32_t TicketsForGems = 2;
    int32_t TicketsForAds = 1;
    int32_t TicketsPriceInGems = 200;
    int32_t TicketsAdsTimes = 1;
    int32_t RaidLeaderboardsUnlocksWithRaid = 4;
    int32_t LeaderboardsMinimumLevelDuration = 12;
    int32_t SkipRaidTokenPrice = 1;
    int32_t TokenPackCost = 2500;
    int32_t TokenPackPreviousCost = 5000;
    std::string TokenPackRewards = "revive_5,token_3,ticket_2,tablet_125";
    int32_t TokenPackReviveAmount = 5;
    int32_t TokenPackTokenAmount = 3;
    int32_t TokenPackTicketAmount = 2;
    int32_t TokenPackTabletAmount = 125;
    float LeaderboardsMultiplier = 0.1f;
    float LeaderboardsAfterDeathMultiplier = 0.3f;
    int32_t CommonExpeditionStartDeelaySec = 5;
};

DESCRIBED(ConstantsTable::MetaLevel)
DESCRIBED(ConstantsTable)

}  // namespace configuration
