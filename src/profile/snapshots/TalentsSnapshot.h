#pragma once
#include <cstdint>
#include <vector>

#include "configuration/rules/TalentKinds.h"
#include "engine/core/Describe.h"

namespace game {

struct TalentsSnapshot {
    struct Entry {
        configuration::Talent Talent = configuration::Talent::Glory;
        int32_t Level = 0;
    };

    std::vector<Entry> Obtained;  // levels of the first talent system; written empty
    int32_t Upgrades = 0;         // steps of the sequence that were bought
};

DESCRIBE(TalentsSnapshot::Entry, Talent, Level)
DESCRIBE(TalentsSnapshot, Obtained, Upgrades)

}  // namespace game
