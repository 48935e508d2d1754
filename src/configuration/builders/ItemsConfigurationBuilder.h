#pragma once
#include "configuration/rules/Items.h"

namespace configuration {

// Works out each item's values by rarity and level, and the abilities that each rarity grants.
struct ItemsConfigurationBuilder {
    static ItemsConfiguration Build(const ItemsTable& source);
    static ItemsConfiguration::Item Build(const ItemsTable::Item& source);
};

}  // namespace configuration
