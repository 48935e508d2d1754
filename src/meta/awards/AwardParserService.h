#pragma once
#include <string_view>

#include "engine/core/OrderedMap.h"
#include "profile/Award.h"

namespace configuration {
struct LogicalConfiguration;
}

namespace game {

// Reads the award texts of the rules, such as "soft_1000" or "weapon_rnd_rare". The first word decides, then
// names of materials, hides, potions and items, in the order of the rules: no name may begin with another.
class AwardParserService {
public:
    explicit AwardParserService(const configuration::LogicalConfiguration& rules);

    // What it can't read becomes 404 coins, which players report; the log tells it once. Nobody can buy them:
    // see MetaCommonController::CanGive.
    Award Parse(std::string_view text) const;

private:
    Award TryParse(const std::string& key) const;

    // Beginnings of texts, and the names that they stand for.
    std::vector<std::pair<std::string, std::string>> _materials, _hides, _potions, _items;
    mutable engine::OrderedMap<std::string, Award> _known;
};

}  // namespace game
