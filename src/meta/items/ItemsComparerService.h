#pragma once
#include <string>
#include <vector>

#include "configuration/rules/Items.h"
#include "framework/reactive/ReactiveProperty.h"

namespace game {

class AbilitiesService;
class Item;

// What a higher rarity changes about an item.
struct ItemComparison {
    struct Entry {
        std::string Title;          // key of a text
        std::string Value;          // as it is shown
        std::string ValuePrevious;  // empty for something new
        bool New = false;

        bool operator==(const Entry&) const = default;
    };
    std::vector<Entry> Entries;
};

class ItemsComparerService final {
public:
    using Abilities = framework::Callback<const AbilitiesService&()>;

    // `abilities` may be there only later.
    ItemsComparerService(const configuration::ItemsConfiguration& table, Abilities abilities,
                         const framework::ReadOnlyProperty<bool>& tutorialItemUpgraded)
        : _table(table), _abilities(std::move(abilities)), _tutorialItemUpgraded(tutorialItemUpgraded) {}

    ItemComparison Compare(const configuration::ItemsConfiguration::Item& configuration,
                           configuration::ItemRarity previous, configuration::ItemRarity next,
                           int32_t level) const;

private:
    void AddAbilities(std::vector<ItemComparison::Entry>& entries, const Item& before,
                      const Item& after) const;

    const configuration::ItemsConfiguration& _table;
    Abilities _abilities;
    framework::ReadOnlyProperty<bool> _tutorialItemUpgraded;
};

}  // namespace game
