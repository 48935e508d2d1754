/*
 * Turns the shop table into the configuration that the game uses. Build passes six of the tables
 * through unchanged and gets the other three from the helpers, which share no state and work only
 * from their argument. The two cohort helpers get row and column names as text, parse them and
 * drop what they can't use, while the chest helper only groups rows whose cells already have
 * types.
 */
#include "configuration/builders/ShopConfigurationBuilder.h"

#include <utility>

#include "configuration/rules/CellText.h"
#include "configuration/rules/RowKey.h"

namespace configuration {

engine::OrderedMap<int32_t, std::vector<CohortBinding>> ShopConfigurationBuilder::BuildCohorts(
    const ShopTable& source) {
    engine::OrderedMap<int32_t, std::vector<CohortBinding>> cohorts;
    for (const auto& [name, cells] : source.Cohorts) {
        const auto raid = ParseInteger(name);
        if (!raid) continue;
        std::vector<CohortBinding> bindings;
        for (const auto& [column, cell] : cells) {
            // -1 marks a number that can't be read, so the test below drops unreadable and
            // negative values alike. Column "100" with cell "2" gives the pair {100, 2}; column
            // "note" gives -1 and is left out.
            const CohortBinding binding{ParseInteger(column).value_or(-1), ParseInteger(cell).value_or(-1)};
            if (binding.Spend >= 0 && binding.Cohort >= 0) bindings.push_back(binding);
        }
        // A row whose cells were all dropped is still added, with an empty list.
        cohorts.Add(*raid, std::move(bindings));
    }
    return cohorts;
}

engine::OrderedMap<std::string, std::vector<CohortInApp>> ShopConfigurationBuilder::BuildInApps(
    const ShopTable& source) {
    engine::OrderedMap<std::string, std::vector<CohortInApp>> products;
    for (const auto& [name, cells] : source.InAppsByCohorts) {
        const std::string product = RowKey(name);
        if (product.empty()) continue;
        std::vector<CohortInApp> replacements;
        for (const auto& [column, cell] : cells) {
            const int32_t cohort = ParseInteger(column).value_or(-1);
            // Only the column decides whether the cell counts. The cell's key isn't tested for
            // being empty, as the product's is above.
            if (cohort >= 0) replacements.push_back({cohort, RowKey(cell)});
        }
        products.Add(product, std::move(replacements));
    }
    return products;
}

engine::OrderedMap<Chest, std::vector<ShopConfiguration::ChestsProbabilityEntry>>
ShopConfigurationBuilder::BuildChestsProbabilities(
    const std::vector<ShopTable::ChestProbabilityEntry>& source) {
    engine::OrderedMap<Chest, std::vector<ShopConfiguration::ChestsProbabilityEntry>> chests;
    for (const auto& row : source) {
        // The first row of a chest starts its list, and later ones are appended, so each chest
        // keeps its rows in the order of the table.
        chests[row.Chest].push_back(
            {row.Chest,
             row.Tries,
             {row.Common, row.Great, row.Rare, row.Epic, row.PerfectEpic, row.Legendary, row.Mythic}});
    }
    return chests;
}

ShopConfiguration ShopConfigurationBuilder::Build(const ShopTable& source) {
    // The values are matched by position, so their order must follow that of ShopConfiguration.
    return {source.Offers,        source.Hard,         source.Soft,
            source.Potions,       source.Products,     source.ChestsDrop,
            BuildCohorts(source), BuildInApps(source), BuildChestsProbabilities(source.ChestsProbabilities)};
}

}  // namespace configuration
