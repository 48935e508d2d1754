/*
 * Lists what changes when an item goes from one rarity to another at the same level. Compare
 * builds the item twice, once for each rarity, and puts down the differences in a fixed order:
 * maximum level, main characteristic, abilities. Things that stay the same get no entry, so equal
 * rarities give an empty list.
 */
#include "meta/items/ItemsComparerService.h"

#include <cmath>
#include <cstdio>
#include <limits>

#include "abilities/AbilitiesService.h"
#include "engine/core/Numbers.h"
#include "profile/items/Item.h"

namespace game {
namespace {

using Entry = ItemComparison::Entry;
using AbilityLevels = engine::OrderedMap<configuration::PlayerAbilityId, int32_t>;

std::string Show(float value) {
    // Values from zero up are shown as whole numbers, negative ones with two decimals: 12.7
    // becomes 13, and -0.25 stays -0.25.
    if (value >= 0) return engine::FormatNumber(int64_t{engine::Round(value)});
    char text[32];
    std::snprintf(text, sizeof text, "%.2f", static_cast<double>(value));
    return text;
}

AbilityLevels LevelsOf(const Item& item) {
    AbilityLevels levels;
    // An ability's level is the number of times the item lists it: A, A, B gives A level 2 and B
    // level 1.
    for (auto ability : item.Abilities().Get()) ++levels[ability];
    return levels;
}

}  // namespace

ItemComparison ItemsComparerService::Compare(const configuration::ItemsConfiguration::Item& row,
                                             configuration::ItemRarity previous,
                                             configuration::ItemRarity next, int32_t level) const {
    ItemComparison comparison;
    auto& entries = comparison.Entries;
    const Item before(row, _table, _tutorialItemUpgraded, previous, level);
    const Item after(row, _table, _tutorialItemUpgraded, next, level);

    const int64_t maximumBefore = _table.GetMaxLevelForRarity(previous);
    const int64_t maximumAfter = _table.GetMaxLevelForRarity(next);
    if (maximumBefore != maximumAfter) {
        entries.push_back({"item-max-level", engine::FormatNumber(maximumAfter),
                           engine::FormatNumber(maximumBefore), false});
    }
    const float valueBefore = before.CharacteristicValue().Get();
    const float valueAfter = after.CharacteristicValue().Get();
    // The threshold is the smallest positive float, so practically every difference counts.
    if (std::abs(valueAfter - valueBefore) > std::numeric_limits<float>::denorm_min()) {
        entries.push_back({"player-characteristic-" + engine::ToText(row.MainCharacteristic),
                           Show(valueAfter), Show(valueBefore), false});
    }
    AddAbilities(entries, before, after);
    return comparison;
}

void ItemsComparerService::AddAbilities(std::vector<Entry>& entries, const Item& before,
                                        const Item& after) const {
    // Fetched at each comparison and not in the constructor, when the service may not exist yet.
    const AbilitiesService& abilities = _abilities();
    const AbilityLevels levelsBefore = LevelsOf(before);
    // Goes through the abilities of the later item, so one that only the earlier item has is not
    // listed.
    for (const auto& [ability, level] : LevelsOf(after)) {
        const int32_t* known = levelsBefore.Find(ability);
        const int32_t levelBefore = known ? *known : 0;
        if (levelBefore == level) continue;
        for (const auto& parameter : abilities.GetParametersDescription(ability)) {
            const auto text = [&, id = ability](int32_t at) {
                // Without a template the text is empty. A new ability still gets its entry, with
                // no value; a known one gets none, as both texts are equal.
                return parameter.ValueTemplate.empty()
                           ? ""
                           : abilities.InjectAbilityDescriptionParameters(id, parameter.ValueTemplate, at);
            };
            if (levelBefore == 0) {
                entries.push_back({parameter.Description, text(level), "", true});
            } else if (text(level) != text(levelBefore)) {
                // Levels may differ while a parameter reads the same at both, so the texts are
                // compared as well.
                entries.push_back({parameter.Description, text(level), text(levelBefore), false});
            }
        }
    }
}

}  // namespace game
