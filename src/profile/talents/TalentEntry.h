#pragma once
#include "configuration/rules/Talents.h"
#include "framework/reactive/ReactiveProperty.h"

namespace game {

// One talent. Only the talents state changes it.
class TalentEntry {
public:
    // A row of the rules, how often the purchase sequence names it, and the player level of the first time.
    TalentEntry(const configuration::TalentsTable::DefinitionEntry& row, int32_t maximumLevel,
                int32_t metaLevelRequired)
        : _row(row),
          _maximumLevel(maximumLevel),
          _metaLevelRequired(metaLevelRequired),
          _completed(Derive([maximumLevel](int32_t level) { return level >= maximumLevel; }, _level)) {}
    TalentEntry(const TalentEntry&) = delete;
    TalentEntry& operator=(const TalentEntry&) = delete;

    configuration::Talent Talent() const { return _row.Talent; }
    const std::string& Ability() const { return _row.Ability; }
    const std::string& Icon() const { return _row.Icon; }
    configuration::TalentRarity Rarity() const { return _row.Rarity; }
    int32_t MaximumLevel() const { return _maximumLevel; }
    int32_t MetaLevelRequired() const { return _metaLevelRequired; }

    const framework::ReadOnlyProperty<int32_t>& Level() const { return _level; }
    const framework::ReadOnlyProperty<bool>& Completed() const { return _completed; }

private:
    friend class TalentsState;

    const configuration::TalentsTable::DefinitionEntry& _row;
    int32_t _maximumLevel;
    int32_t _metaLevelRequired;
    framework::ReactiveProperty<int32_t> _level;
    framework::ReadOnlyProperty<bool> _completed;
};

}  // namespace game
