/*
 * Callers look texts up by the constant keys or by keys that are put together from enum values,
 * while a raid carries its own keys as data. The compiler can't check a key against the table, so
 * a key and its row have to be changed together. The texts of the boot dialogs stand here in full
 * and need no lookup.
 */
#pragma once
#include <array>
#include <string>

#include "configuration/rules/ItemKinds.h"
#include "configuration/rules/PlayerCharacteristic.h"
#include "configuration/rules/Raids.h"
#include "configuration/rules/TalentKinds.h"

// Keys of the localisation table, and the few texts that are needed before it is there.
namespace configuration::Constants::Localization {

constexpr const char* MIGRATION_TALENTS_V2_DESCRIPTION = "dialog-migration-talents-v2-description";
constexpr const char* POPUP_PUSH_PERMISSION_TITLE = "popup-push-permission-title";
constexpr const char* POPUP_PUSH_PERMISSION_DESCRIPTION = "popup-push-permission-description";
constexpr const char* POPUP_PUSH_PERMISSION_ACCEPT = "popup-push-permission-accept";
constexpr const char* POPUP_PUSH_PERMISSION_REJECT = "popup-push-permission-reject";
// The tablet, ticket and token keys are spelled out again in Constants::Meta, so a change here
// must be made there too. The revive keys below have no such twin.
constexpr const char* AWARD_TABLET_NAME = "award-tablet-label";
constexpr const char* AWARD_TABLET_DESCRIPTION = "award-tablet-desc";
constexpr const char* AWARD_TICKET_NAME = "award-ticket-label";
constexpr const char* AWARD_TICKET_DESCRIPTION = "award-ticket-desc";
constexpr const char* AWARD_TOKEN_NAME = "award-token-label";
constexpr const char* AWARD_TOKEN_DESCRIPTION = "award-token-desc";
constexpr const char* AWARD_REVIVE_NAME = "award-revive-label";
constexpr const char* AWARD_REVIVE_DESCRIPTION = "award-revive-desc";
constexpr const char* ENERGY_AD_PACKS_COUNT = "dialog-energy-ads-available";
constexpr const char* ITEM_PROPERTY_NEW = "item-new-property";
constexpr const char* ADS_UNAVAILABLE_TITLE = "ads-unavailable-title";
constexpr const char* ADS_UNAVAILABLE = "ads-unavailable-text";
constexpr const char* START_PROFILE_UNREADABLE = "start-profile-unreadable";
constexpr const char* START_MENU_FAILED = "start-menu-failed";
// These four are keys and need the loaded table. ENG_NO_INTERNET_TEXT and its companions further
// down are finished texts that can be shown without it.
constexpr const char* POPUP_NO_INTERNET_TITLE = "internet-unavailable-title";
constexpr const char* POPUP_NO_INTERNET_DESCRIPTION = "internet-unavailable-description";
constexpr const char* POPUP_NO_INTERNET_ACCEPT = "internet-unavailable-accept";
constexpr const char* POPUP_NO_INTERNET_LEAVE = "internet-unavailable-leave";

namespace DialogItem {

constexpr const char* LEVEL = "item-dialog-level";

}  // namespace DialogItem

// The parameter types of these three need their namespace in front, because inside this one the
// bare name means the function.
std::string ItemRarity(configuration::ItemRarity rarity);
std::string PlayerCharacteristic(configuration::PlayerCharacteristic characteristic);
std::string Talent(configuration::Talent talent);
// This and RaidDescription return a reference into the raid, not a copy, so the result must not
// outlive the raid that was passed in.
inline const std::string& Raid(const RaidsConfiguration::Raid& raid) { return raid.Localization; }
inline const std::string& RaidDescription(const RaidsConfiguration::Raid& raid) {
    return raid.LocalizationDescription;
}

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

// The defaulted comparison compares the two pointers, not the letters. Copies of one entry of
// SupportedLanguages are equal everywhere, since the inline array exists once in the program. A
// new entry there also needs a larger array size: five entries in an array of four don't compile,
// and a size that is too large leaves entries with null pointers.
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
