#pragma once
#include "profile/talents/TalentsTier.h"

namespace game {

// Permanent bonuses. The rules fix the sequence in which they are bought; the player chooses only when.
class ITalentsState {
public:
    virtual ~ITalentsState() = default;

    // Throws a GameError for a talent that the rules don't have.
    virtual const TalentEntry& Get(configuration::Talent talent) const = 0;
    // In the order of the rules, as the tiers.
    virtual const TalentsTier::Entries& Entries() const = 0;
    virtual const std::vector<std::unique_ptr<const TalentsTier>>& Tiers() const = 0;

    virtual const framework::ReadOnlyProperty<int32_t>& Obtained() const = 0;  // steps bought
    // The next step; after the last one what that cost.
    virtual const framework::ReadOnlyProperty<int32_t>& LevelRequired() const = 0;
    virtual const framework::ReadOnlyProperty<int32_t>& Cost() const = 0;
    virtual const framework::ReadOnlyProperty<bool>& IncreaseAvailable() const = 0;
};

}  // namespace game
