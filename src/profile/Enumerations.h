#pragma once
#include "engine/core/Describe.h"

// The enumerations of the profile. Saved by name: never rename a member.
namespace game {

enum class EquipmentSlot { None, Weapon, Armor, Ring1, Ring2, Pet1, Pet2, Bracelet, Locket };
DESCRIBE_ENUM(EquipmentSlot, None, Weapon, Armor, Ring1, Ring2, Pet1, Pet2, Bracelet, Locket);

// How the next opening of a chest is paid: HardCurrency is the first price in gems, HardCurrencyRepeatable
// the one after that.
enum class ChestOpeningMode { Key, HardCurrency, HardCurrencyRepeatable, Free };
DESCRIBE_ENUM(ChestOpeningMode, Key, HardCurrency, HardCurrencyRepeatable, Free);

enum class BattlePassStatus { Default, Normal, Advanced };
DESCRIBE_ENUM(BattlePassStatus, Default, Normal, Advanced);

enum class PromotionCompletionType { Empty, Expired, Purchased };
DESCRIBE_ENUM(PromotionCompletionType, Empty, Expired, Purchased);

enum class WanderingVendorLotType { FOR_ADS, FOR_GEMS, FOR_REAL };
DESCRIBE_ENUM(WanderingVendorLotType, FOR_ADS, FOR_GEMS, FOR_REAL);

// NeedInit: not yet looked at. UnavailableByLevel: no expedition is easy enough for the hero.
enum class ExpeditionStatus { NeedInit, UnavailableByLevel, NeedBuyHero, Ready, InProgress, Finished };
DESCRIBE_ENUM(ExpeditionStatus, NeedInit, UnavailableByLevel, NeedBuyHero, Ready, InProgress, Finished);

enum class InnkeeperOrderStatus { Available, Active, Collected };
DESCRIBE_ENUM(InnkeeperOrderStatus, Available, Active, Collected);

// Completed: time is up, and the player hasn't taken the outcome yet.
enum class LeagueStatus { Inactive, Active, Completed };
DESCRIBE_ENUM(LeagueStatus, Inactive, Active, Completed);

enum class LeagueCompletionResult { Down, Stay, Next };
DESCRIBE_ENUM(LeagueCompletionResult, Down, Stay, Next);

// What achievements count during a run: enemies killed by kind, head shots and freezes.
enum class CoreAchievementCounter { Ground, Flying, Melee, Ranged, Boss, Headshot, Freeze };
DESCRIBE_ENUM(CoreAchievementCounter, Ground, Flying, Melee, Ranged, Boss, Headshot, Freeze);

}  // namespace game
