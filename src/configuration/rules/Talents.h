#pragma once
#include <cstdint>
#include <string>
#include <vector>

#include "configuration/rules/TalentKinds.h"
#include "engine/core/Describe.h"

namespace configuration {

// The talent tree of the profile.
struct TalentsTable {
    struct DefinitionEntry {
        configuration::Talent Talent = configuration::Talent::Glory;
        std::string Tier;
        std::string Icon;
        std::string Ability;
        TalentRarity Rarity = TalentRarity::Common;
        bool Valid = false;  // the row's name is the name of a talent
    };

    struct SequenceEntry {
        int32_t Level = 0;  // profile level of this step
        int32_t Cost = 0;
        configuration::Talent Talent = configuration::Talent::Glory;
    };

    std::vector<DefinitionEntry> Definitions;
    std::vector<SequenceEntry> Sequence;
};

DESCRIBED(TalentsTable::DefinitionEntry)
DESCRIBED(TalentsTable::SequenceEntry)
DESCRIBED(TalentsTable)

}  // namespace configuration
