#pragma once
#include <cstdint>
#include <string>
#include <vector>

#include "configuration/rules/ItemKinds.h"
#include "configuration/rules/Shop.h"

namespace configuration {

// Reads the cohort sheets, whose rows and columns are named by numbers, and groups the chest chances.
struct ShopConfigurationBuilder {
    static ShopConfiguration Build(const ShopTable& source);

    // Numbers that can't be read leave out their row or cell.
    static engine::OrderedMap<int32_t, std::vector<CohortBinding>> BuildCohorts(const ShopTable& source);
    static engine::OrderedMap<std::string, std::vector<CohortInApp>> BuildInApps(const ShopTable& source);

    static engine::OrderedMap<Chest, std::vector<ShopConfiguration::ChestsProbabilityEntry>>
    BuildChestsProbabilities(const std::vector<ShopTable::ChestProbabilityEntry>& source);
};

}  // namespace configuration
