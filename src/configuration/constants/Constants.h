#pragma once
#include <array>
#include <glm/gtc/quaternion.hpp>
#include <string>
#include <string_view>

#include "configuration/rules/FightKinds.h"
#include "configuration/rules/PlayerAbilityId.h"

// Names and numbers that the whole game shares and that files, services and analytics know. What designers
// tune stands in the rules. Layers and localisation keys have headers of their own.
namespace configuration::Constants {

// Turns what looks forward to look straight up.
constexpr glm::quat Up{0.70710678f, -0.70710678f, 0, 0};

// clang-format off
inline constexpr std::array AdditionalDamageFlags{
    AdditionalDamageTarget::Flying, AdditionalDamageTarget::Ground, AdditionalDamageTarget::Melee,
    AdditionalDamageTarget::Ranged, AdditionalDamageTarget::Common, AdditionalDamageTarget::Boss
};
// clang-format on

// The application's page in the store. From settings.cmake.
extern const char* const GOOGLE_PLAY_UPDATE_URL;

// The ability's key in the rules.
std::string AbilityKey(PlayerAbilityId ability);

// From settings.cmake.
namespace Social {

extern const char* const AppId;
extern const char* const ClientToken;

}  // namespace Social

namespace Notifications {

constexpr const char* SPAM = "spam";
constexpr const char* SILVER_CHEST = "silver-chest";
constexpr const char* GOLDEN_CHEST = "golden-chest";
constexpr const char* OBSIDIAN_CHEST = "obsidian-chest";
constexpr const char* ENERGY = "energy";
constexpr const char* TIME_REWARD = "time-reward";
constexpr const char* L_5_DAYS = "left-5-days";
constexpr const char* L_7_DAYS = "left-7-days";
constexpr const char* EVENT = "event";
constexpr const char* NEW_BATTLEPASS = "new-battlepass";
constexpr const char* END_BATTLEPASS_3 = "end-battlepass-3";
constexpr const char* END_BATTLEPASS_2 = "end-battlepass-2";
constexpr const char* END_BATTLEPASS_1 = "end-battlepass-1";

}  // namespace Notifications

namespace AdPlacements {

constexpr const char* DAILY_PACKS = "DAILY_PACKS";
constexpr const char* JOURNEY_REWARDS = "JOURNEY_REWARDS";
constexpr const char* WANDERING_VENDOR = "WANDERING_VENDOR";
constexpr const char* ENERGY_PACK = "ENERGY_PACK";
constexpr const char* TIME_REWARD = "TIME_REWARD";
constexpr const char* REVIVE = "REVIVE";
constexpr const char* SHOP_SOFT = "SHOP_SOFT";
constexpr const char* ROULETTE_CORE = "ROULETTE_CORE";
constexpr const char* CHEST_GOLDEN = "CHEST_GOLDEN";
constexpr const char* CHEST_SILVER = "CHEST_SILVER";
constexpr const char* REROLL_ABILITIES = "REROLL_ABILITIES";
constexpr const char* EVENT = "EVENT_ATTEMPTS";

}  // namespace AdPlacements

// What gems are spent on.
namespace HardCurrencyConsumers {

constexpr const char* HERO_PURCHASE = "HERO_PURCHASE";
constexpr const char* BATTLE_PASS_STEP = "BATTLE_PASS_STEP";
constexpr const char* EVENT_RESET = "EVENT_RESET";
constexpr const char* ENERGY_PACK = "ENERGY_PACK";
constexpr const char* REVIVE = "REVIVE";
constexpr const char* CHEST_OBSIDIAN_PACK = "CHEST_OBSIDIAN_PACK";
constexpr const char* SOFT_CURRENCY_PACK = "SOFT_CURRENCY_PACK";
constexpr const char* SOFT_CURRENCY_CONVERSION = "SOFT_CURRENCY_CONVERSION";
constexpr const char* CHEST_SILVER = "CHEST_SILVER";
constexpr const char* CHEST_GOLDEN = "CHEST_GOLDEN";
constexpr const char* CHEST_OBSIDIAN = "CHEST_OBSIDIAN";
constexpr const char* CHEST_MATERIALS = "CHEST_MATERIALS";
constexpr const char* WANDERING_VENDOR = "WANDERING_VENDOR";
constexpr const char* REROLL_ABILITIES = "REROLL_ABILITIES";
constexpr const char* ROULETTE = "ROULETTE";
constexpr const char* PROMOTION = "PROMOTION_PACK";
constexpr const char* SHOP_POTIONS = "SHOP_POTIONS";
constexpr const char* LADDER = "LADDER";
constexpr const char* TOKEN_PACK = "TOKEN_PACK";

}  // namespace HardCurrencyConsumers

// What gold is spent on.
namespace SoftCurrencyConsumers {

constexpr const char* TALENT = "TALENT";
constexpr const char* ITEM_UPGRADE = "ITEM_UPGRADE";
constexpr const char* HERO_PURCHASE = "HERO_PURCHASE";
constexpr const char* WANDERING_VENDOR = "WANDERING_VENDOR";
constexpr const char* HERO_UPGRADE = "HERO_UPGRADE";
constexpr const char* PROMOTION = "PROMOTION_PACK";
constexpr const char* SHOP_POTIONS = "SHOP_POTIONS";

}  // namespace SoftCurrencyConsumers

// Where rewards come from.
namespace AssetSource {

constexpr const char* TIME_REWARD = "TIME_REWARD";
constexpr const char* STAGE_REWARD = "STAGE_REWARD";
constexpr const char* LADDER_PACK = "LADDER_PACK";
constexpr const char* DAILY_QUEST = "DAILY_QUEST";
constexpr const char* MIGRATION = "MIGRATION";
constexpr const char* WISH_REWARD = "WISH_REWARD";
constexpr const char* WANDERING_VENDOR = "WANDERING_VENDOR";
constexpr const char* OFFER_PACK = "OFFER_PACK";
constexpr const char* SHOP_SOFT = "SHOP_SOFT";
constexpr const char* HARD_TO_SOFT = "HARD_TO_SOFT";
constexpr const char* PUSH_REWARD = "PUSH_REWARD";
constexpr const char* SHOP_OFFER = "SHOP_OFFER";
constexpr const char* FUSE = "FUSE";
constexpr const char* DISMANTLE = "DISMANTLE";
constexpr const char* RAID = "RAID";
constexpr const char* HARDMODE = "HARDMODE";
constexpr const char* EVENT = "EVENT";
constexpr const char* DAILY_PACK = "DAILY_PACK";
constexpr const char* BATTLE_PASS = "BATTLE_PASS";
constexpr const char* SHOP_HARD = "SHOP_HARD";
constexpr const char* LEVEL_UP = "LEVEL_UP";
constexpr const char* CHEST = "CHEST";
constexpr const char* PROMOTION = "PROMOTION_PACK";
constexpr const char* LEVELUP_ADVENTURE = "LEVELUP_ADVENTURE";
constexpr const char* TOKEN_USE = "TOKEN_USE";
constexpr const char* TOKENPACK_BUY = "TOKENPACK_BUY";
constexpr const char* EXPEDITIONS = "EXPEDITION";
constexpr const char* CHEATS = "CHEATS";

}  // namespace AssetSource

// Awards that are neither items nor currencies.
namespace Meta {

constexpr const char* TABLET_KEY = "tablet";
constexpr const char* TABLET_SPRITE = "tablet";
constexpr const char* TABLET_NAME_KEY = "award-tablet-label";
constexpr const char* TABLET_DESCRIPTION_KEY = "award-tablet-desc";
constexpr const char* TICKET_KEY = "ticket";
constexpr const char* TICKET_SPRITE = "map_small";
constexpr const char* TICKET_NAME_KEY = "award-ticket-label";
constexpr const char* TICKET_DESCRIPTION_KEY = "award-ticket-desc";
constexpr const char* TOKEN_KEY = "token";
constexpr const char* TOKEN_SPRITE = "booster_passing";
constexpr const char* TOKEN_NAME_KEY = "award-token-label";
constexpr const char* TOKEN_DESCRIPTION_KEY = "award-token-desc";

// Keys of the settings that outlive the program; both are deleted at every start of the game.
constexpr const char* BATTLEPASS_POPUP = "BATTLEPASS_POPUP";    // 1 once the offer of the pass has been shown
constexpr const char* WISH_REWARD_POPUP = "WISH_REWARD_POPUP";  // the raid whose wish reward is to be shown

}  // namespace Meta

// Parameters and clips of the figures' animators.
namespace Animation {

constexpr const char* HERO_IDLE_LOBBY_ANIM_ID = "Lobby";
constexpr const char* HERO_GLORY_LOBBY_ANIM_ID = "Glory";

}  // namespace Animation

// Kinds of levels, by the word that stands in the rules.
namespace Level {

constexpr const char* ANGEL = "angel";
constexpr const char* BOSS = "boss";
constexpr const char* STARTING = "starting";

constexpr const char* ENEMY_SPAWN_VISUAL_EFFECT = "enemy_wave_spawn";

constexpr float WallCheckRadius = 0.4f;  // metres: how near a wall turns an enemy back

// Letter case doesn't matter.
bool IsAngel(std::string_view type);
bool IsBoss(std::string_view type);
bool IsStarting(std::string_view type);

}  // namespace Level

// Environments of the online services.
namespace Services {

constexpr const char* PRODUCTION = "production";
constexpr const char* Environment = PRODUCTION;

}  // namespace Services

}  // namespace configuration::Constants
