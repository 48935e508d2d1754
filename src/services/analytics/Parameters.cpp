/*
 * Merges by name: an entry already there keeps its value and place, the others follow in their
 * order.
 */
#include "services/analytics/Parameters.h"

#include <algorithm>

namespace game {

void Parameters::AddMissing(const Parameters& others) {
    for (const auto& other : others._all) {
        const bool known =
            std::ranges::find(_all, other.name, &engine::AnalyticsParameter::name) != _all.end();
        if (!known) _all.push_back(other);
    }
}

}  // namespace game
