/*
 * Builds text keys from enum values and compares the words for level types. The text from
 * engine::ToText becomes part of the key, so a change to it changes the key that is looked up.
 */
#include "configuration/constants/Constants.h"

#include "configuration/constants/Localization.h"
#include "engine/core/Text.h"

namespace configuration::Constants {

std::string AbilityKey(PlayerAbilityId ability) { return engine::ToLower(engine::ToText(ability)); }

namespace Level {

bool IsAngel(std::string_view type) { return engine::SameIgnoringCase(type, ANGEL); }
bool IsBoss(std::string_view type) { return engine::SameIgnoringCase(type, BOSS); }
bool IsStarting(std::string_view type) { return engine::SameIgnoringCase(type, STARTING); }

}  // namespace Level

namespace Localization {

// The text keeps its letter case, unlike in AbilityKey: a rarity whose text is "Epic" gives
// "item-rarity-Epic".
std::string ItemRarity(configuration::ItemRarity rarity) { return "item-rarity-" + engine::ToText(rarity); }
std::string PlayerCharacteristic(configuration::PlayerCharacteristic characteristic) {
    return "player-characteristic-" + engine::ToText(characteristic);
}
std::string Talent(configuration::Talent talent) { return "talent-" + engine::ToText(talent); }

}  // namespace Localization

}  // namespace configuration::Constants
