#pragma once
#include <cstdint>
#include <map>
#include <string>
#include <vector>

#include "engine/services/IAnalytics.h"

namespace game {

// What analytics are told, read like a diary: it adds up what the player has, and each entry must go on from
// where the last one ended.
class Diary {
public:
    void Write(const std::string& event, std::span<const engine::AnalyticsParameter> parameters);

    std::map<std::string, int> Events;             // how often, by name
    std::map<std::string, std::int64_t> Balances;  // "soft", "materials material_weapon"
    std::map<std::string, std::int64_t> Flows;     // "soft_received RAID"
    std::vector<std::string> Contradictions;
};

}  // namespace game
