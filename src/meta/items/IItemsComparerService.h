#pragma once
#include <string>
#include <vector>

#include "configuration/rules/Items.h"

namespace game {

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

class IItemsComparerService {
public:
    virtual ~IItemsComparerService() = default;

    virtual ItemComparison Compare(const configuration::ItemsConfiguration::Item& configuration,
                                   configuration::ItemRarity previous, configuration::ItemRarity next,
                                   int32_t level) const = 0;
};

}  // namespace game
