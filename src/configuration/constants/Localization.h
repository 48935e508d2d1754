#pragma once
#include <array>
#include <string>

#include "configuration/rules/ItemKinds.h"
#include "configuration/rules/PlayerCharacteristic.h"
#include "configuration/rules/Raids.h"
#include "configuration/rules/TalentKinds.h"

// Keys of the localisation table, and the few texts that are needed before it is there.
namespace configuration::Constants::Localization {

constexpr const char* WANDERING_VENDOR_DURATION_DAYS = "wandering-vendor-duration-days";
constexpr const char* WANDERING_VENDOR_DURATION_HOURS = "wandering-vendor-duration-hours";
constexpr const char* DURATION_DAYS = "offer-timer-days";
constexpr const char* DURATION_HOURS = "offer-timer-hours";
constexpr const char* SOFT_ADS_LEFT = "soft-ads-left";
constexpr const char* FREE_CHEST_UNAVAILABLE = "chest-ads-unavailable";
constexpr const char* TALENTS_TIER_HEADER = "talents-tier-header";
constexpr const char* MIGRATION_TALENTS_V2_DESCRIPTION = "dialog-migration-talents-v2-description";
constexpr const char* POPUP_PUSH_PERMISSION_TITLE = "popup-push-permission-title";
constexpr const char* POPUP_PUSH_PERMISSION_DESCRIPTION = "popup-push-permission-description";
constexpr const char* POPUP_PUSH_PERMISSION_ACCEPT = "popup-push-permission-accept";
constexpr const char* POPUP_PUSH_PERMISSION_REJECT = "popup-push-permission-reject";
constexpr const char* HERO_ABILITY_LEVEL = "hero-description-ability-level";
constexpr const char* HERO_ATTACK = "hero-description-attack";
constexpr const char* HERO_MAX_HP = "hero-description-maxhp";
constexpr const char* EVENT_ATTEMPTS_LEFT = "tab-events-attempts-left";
constexpr const char* EVENT_ATTEMPTS_ENDED = "tab-events-attempts-ended";
constexpr const char* EVENT_ATTEMPTS_ENDED_TIMER = "tab-events-attempts-ended-timer";
constexpr const char* EVENTS_ENDS_IN_D = "tab-events-ends-in-d";
constexpr const char* EVENTS_ENDS_IN_H = "tab-events-ends-in-h";
constexpr const char* EVENTS_STARTS_IN_D = "tab-events-starts-in-d";
constexpr const char* EVENTS_STARTS_IN_H = "tab-events-starts-in-h";
constexpr const char* AWARD_ENERGY_NAME = "award-energy-label";
constexpr const char* AWARD_GOLDEN_KEY_NAME = "award-golden-key-label";
constexpr const char* AWARD_OBSIDIAN_KEY_NAME = "award-obsidian-key-label";
constexpr const char* AWARD_HARD_NAME = "award-hard-label";
constexpr const char* AWARD_TABLET_NAME = "award-tablet-label";
constexpr const char* AWARD_TABLET_DESCRIPTION = "award-tablet-desc";
constexpr const char* AWARD_TICKET_NAME = "award-ticket-label";
constexpr const char* AWARD_TICKET_DESCRIPTION = "award-ticket-desc";
constexpr const char* AWARD_TOKEN_NAME = "award-token-label";
constexpr const char* AWARD_TOKEN_DESCRIPTION = "award-token-desc";
constexpr const char* AWARD_REVIVE_NAME = "award-revive-label";
constexpr const char* AWARD_REVIVE_DESCRIPTION = "award-revive-desc";
constexpr const char* ENERGY_AD_PACKS_COUNT = "dialog-energy-ads-available";
constexpr const char* ROULETTE_ADS_COUNT = "roulette-ads-available";
constexpr const char* UPDATE_AVAILABLE_DESCRIPTION = "application-update-available";
constexpr const char* UPDATE_REQUIRED_DESCRIPTION = "application-update-required";
constexpr const char* UPDATE_BUTTON_OK = "application-update-button-ok";
constexpr const char* UPDATE_BUTTON_SKIP = "application-update-button-skip";
constexpr const char* OPTION_ENABLED = "option-enabled";
constexpr const char* OPTION_DISABLED = "option-disabled";
constexpr const char* RAID_COMPLETED = "adventure-raid-completed";
constexpr const char* RAID_TOP_STAGE = "adventure-top-stage";
constexpr const char* RAID_REQUIREMENTS = "dialog-raids-requirements";
constexpr const char* RAID_LENGTH = "dialog-raids-length";
constexpr const char* STAGE_REWARD_DESCRIPTION = "dialog-stage-rewards-desc";
constexpr const char* STAGE_REWARD_TITLE_SHORT = "dialog-stage-rewards-title-short";
constexpr const char* STAGE_REWARD_COLLECTED = "dialog-stage-rewards-collected";
constexpr const char* STAGE_REWARD_BLOCKED = "dialog-stage-rewards-blocked";
constexpr const char* ITEM_MAX_LEVEL = "item-max-level";
constexpr const char* ITEM_PROPERTY_NEW = "item-new-property";
constexpr const char* TALENT_UNKNOWN = "talent-unknown";
constexpr const char* TALENT_REQUIREMENT = "talents-upgrade-requirement";
constexpr const char* TALENTS_OBTAINED = "talents-upgrade-obtained";
constexpr const char* FREE_CHEST_TIMER_DAYS = "shop-free-chest-timer-days";
constexpr const char* FREE_CHEST_TIMER_HOURS = "shop-free-chest-timer-hours";
constexpr const char* GUARANTEE_EPIC_FROM_CHEST = "shop-guarantee-epic-in";
constexpr const char* OFFER_SOFT_ENTRY = "offer-soft-entry";
constexpr const char* OFFER_HARD_ENTRY = "offer-hard-entry";
constexpr const char* OFFER_EPIC_ITEMS_ENTRY = "offer-epic-items-entry";
constexpr const char* OFFER_OBSIDIAN_KEYS_ENTRY = "offer-obsidian-keys-entry";
constexpr const char* OFFER_MATERIALS_ENTRY = "offer-materials-entry";
constexpr const char* OFFER_REVIVES_ENTRY = "offer-revives-entry";
constexpr const char* OFFER_GOLDEN_KEYS_ENTRY = "offer-golden-keys-entry";
constexpr const char* OFFER_SILVER_KEYS_ENTRY = "offer-silver-keys-entry";
constexpr const char* OFFER_MATERIALS_KEYS_ENTRY = "offer-material-keys-entry";
constexpr const char* OFFER_TABLETS_ENTRY = "offer-tablets-entry";
constexpr const char* OFFER_ENERGY_ENTRY = "offer-energy-entry";
constexpr const char* OFFER_HERO_ENTRY = "offer-hero-entry";
constexpr const char* JOURNEY_END_BEATS_PLAYERS = "journey-end-bets-player";
constexpr const char* JOURNEY_END_CHAPTER = "journey-end-chapter";
constexpr const char* TIME_REWARDS_GAME_TIME = "dialog-timerewards-desc";
constexpr const char* ADS_UNAVAILABLE_TITLE = "ads-unavailable-title";
constexpr const char* ADS_UNAVAILABLE = "ads-unavailable-text";
constexpr const char* START_PROFILE_UNREADABLE = "start-profile-unreadable";
constexpr const char* START_MENU_FAILED = "start-menu-failed";
constexpr const char* POPUP_NO_INTERNET_TITLE = "internet-unavailable-title";
constexpr const char* POPUP_NO_INTERNET_DESCRIPTION = "internet-unavailable-description";
constexpr const char* POPUP_NO_INTERNET_ACCEPT = "internet-unavailable-accept";
constexpr const char* EVENT_SELECT_LEVEL_LEFT = "dialog-event-select-level-left";
constexpr const char* EVENT_SELECT_LEVEL_FORWARD = "dialog-event-select-level-forward";
constexpr const char* EVENT_SELECT_LEVEL_RIGHT = "dialog-event-select-level-right";
constexpr const char* EVENT_SELECT_LEVEL_REWARD = "dialog-event-select-level-reward";

constexpr const char* OFFER_RANDOM_ITEM_COMMON = "offer-random-item-common-entry";
constexpr const char* OFFER_RANDOM_ITEM_GREAT = "offer-random-item-great-entry";
constexpr const char* OFFER_RANDOM_ITEM_RARE = "offer-random-item-rare-entry";
constexpr const char* OFFER_RANDOM_ITEM_EPIC = "offer-random-item-epic-entry";
constexpr const char* OFFER_RANDOM_ARMOR_COMMON = "offer-random-armor-common-entry";
constexpr const char* OFFER_RANDOM_ARMOR_GREAT = "offer-random-armor-great-entry";
constexpr const char* OFFER_RANDOM_ARMOR_RARE = "offer-random-armor-rare-entry";
constexpr const char* OFFER_RANDOM_ARMOR_EPIC = "offer-random-armor-epic-entry";
constexpr const char* OFFER_RANDOM_WEAPON_COMMON = "offer-random-weapon-common-entry";
constexpr const char* OFFER_RANDOM_WEAPON_GREAT = "offer-random-weapon-great-entry";
constexpr const char* OFFER_RANDOM_WEAPON_RARE = "offer-random-weapon-rare-entry";
constexpr const char* OFFER_RANDOM_WEAPON_EPIC = "offer-random-weapon-epic-entry";
constexpr const char* OFFER_RANDOM_PET_COMMON = "offer-random-pet-common-entry";
constexpr const char* OFFER_RANDOM_PET_GREAT = "offer-random-pet-great-entry";
constexpr const char* OFFER_RANDOM_PET_RARE = "offer-random-pet-rare-entry";
constexpr const char* OFFER_RANDOM_PET_EPIC = "offer-random-pet-epic-entry";
constexpr const char* OFFER_RANDOM_RING_COMMON = "offer-random-ring-common-entry";
constexpr const char* OFFER_RANDOM_RING_GREAT = "offer-random-ring-great-entry";
constexpr const char* OFFER_RANDOM_RING_RARE = "offer-random-ring-rare-entry";
constexpr const char* OFFER_RANDOM_RING_EPIC = "offer-random-ring-epic-entry";
constexpr const char* OFFER_RANDOM_BRACELET_COMMON = "offer-random-bracelet-common-entry";
constexpr const char* OFFER_RANDOM_BRACELET_GREAT = "offer-random-bracelet-great-entry";
constexpr const char* OFFER_RANDOM_BRACELET_RARE = "offer-random-bracelet-rare-entry";
constexpr const char* OFFER_RANDOM_BRACELET_EPIC = "offer-random-bracelet-epic-entry";
constexpr const char* OFFER_RANDOM_LOCKET_COMMON = "offer-random-locket-common-entry";
constexpr const char* OFFER_RANDOM_LOCKET_GREAT = "offer-random-locket-great-entry";
constexpr const char* OFFER_RANDOM_LOCKET_RARE = "offer-random-locket-rare-entry";
constexpr const char* OFFER_RANDOM_LOCKET_EPIC = "offer-random-locket-epic-entry";

constexpr const char* PROMOTION_MATERIALS_WEAPON = "dialog-promotion-materials-title-weapon";
constexpr const char* PROMOTION_MATERIALS_ARMOR = "dialog-promotion-materials-title-armor";
constexpr const char* PROMOTION_MATERIALS_RING = "dialog-promotion-materials-title-ring";
constexpr const char* PROMOTION_MATERIALS_PET = "dialog-promotion-materials-title-pet";
constexpr const char* PROMOTION_MATERIALS_BRACELET = "dialog-promotion-materials-title-bracelet";
constexpr const char* PROMOTION_MATERIALS_NECK = "dialog-promotion-materials-title-neck";

namespace DialogItem {

constexpr const char* LEVEL_SHORT = "item-level-short";
constexpr const char* LEVEL = "item-dialog-level";

}  // namespace DialogItem

std::string ItemRarity(configuration::ItemRarity rarity);
std::string PlayerCharacteristic(configuration::PlayerCharacteristic characteristic);
std::string Talent(configuration::Talent talent);
inline const std::string& Raid(const RaidsConfiguration::Raid& raid) { return raid.Localization; }
inline const std::string& RaidDescription(const RaidsConfiguration::Raid& raid) {
    return raid.LocalizationDescription;
}

// A label, the colour as hexadecimal digits, how many there are and how many are needed.
constexpr const char* HIDES_REQUIREMENT = "{0} <color={1}>{2}</color>/{3}";

// Both boot dialogs speak Russian when "ru" is chosen, else English.
constexpr const char* ENG_NO_INTERNET_TEXT = "No internet connection found\nCheck your connection";
constexpr const char* ENG_NO_INTERNET_BUTTON = "Try Again";
constexpr const char* RUS_NO_INTERNET_TEXT = "Нет связи с интернетом\nПроверьте соединение";
constexpr const char* RUS_NO_INTERNET_BUTTON = "Ещё раз";
constexpr const char* UPDATE_AVAILABLE_DESCRIPTION_EN = "Application update available";
constexpr const char* UPDATE_REQUIRED_DESCRIPTION_EN = "Application update required";
constexpr const char* UPDATE_BUTTON_SKIP_EN = "Skip";
constexpr const char* UPDATE_BUTTON_OK_EN = "Update";
constexpr const char* UPDATE_AVAILABLE_DESCRIPTION_RU = "Доступно обновление приложения";
constexpr const char* UPDATE_REQUIRED_DESCRIPTION_RU = "Требуется обновить приложение";
constexpr const char* UPDATE_BUTTON_SKIP_RU = "Пропустить";
constexpr const char* UPDATE_BUTTON_OK_RU = "Обновить";

struct SupportedLanguage {
    const char* Key;
    const char* Name;

    bool operator==(const SupportedLanguage&) const = default;
};

// What the player can choose from, in this order.
inline constexpr std::array<SupportedLanguage, 4> SupportedLanguages{{
    {"en", "English"},
    {"es", "Español"},
    {"pt", "Português "},
    {"ru", "Русский"},
}};

}  // namespace configuration::Constants::Localization
