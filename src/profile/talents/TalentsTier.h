#pragma once
#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "profile/talents/TalentEntry.h"

namespace game {

// Talents that open together: when the tier before them is completed and the player's level is high enough.
class TalentsTier {
public:
    using Entries = std::vector<std::shared_ptr<TalentEntry>>;

    // The first tier has none before it.
    TalentsTier(std::string key, Entries talents, const framework::ReadOnlyProperty<int32_t>& metaLevel,
                const TalentsTier* previous);

    const std::string& Key() const { return _key; }
    const Entries& Talents() const { return _talents; }
    int32_t UnlockLevel() const { return _unlockLevel; }
    const framework::ReadOnlyProperty<bool>& Completed() const { return _completed; }
    const framework::ReadOnlyProperty<bool>& Available() const { return _available; }

private:
    friend class TalentsState;

    std::string _key;
    Entries _talents;
    int32_t _unlockLevel;
    framework::ReadOnlyProperty<bool> _completed;
    framework::ReadOnlyProperty<bool> _available;
};

}  // namespace game
