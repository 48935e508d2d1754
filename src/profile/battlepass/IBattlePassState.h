#pragma once
#include <memory>
#include <optional>
#include <vector>

#include "profile/Enumerations.h"
#include "profile/battlepass/BattlePassStep.h"

namespace game {

// The battle pass of the season. Killed enemies lead from level to level; each level rewards everybody, and
// those who bought the pass once more.
class IBattlePassState {
public:
    using Season = configuration::BattlePassesTable::BattlePass;

    virtual ~IBattlePassState() = default;

    // Chosen when the game starts; null when there is none.
    virtual const Season* CurrentBattlePass() const = 0;
    virtual const framework::ReadOnlyProperty<int64_t>& EndsIn() const = 0;  // seconds
    virtual const std::vector<std::shared_ptr<BattlePassStep>>& Steps() const = 0;
    virtual const framework::ReadOnlyProperty<BattlePassLevelInformation>& LevelInformation() const = 0;
    // Blocks of kills after the last level whose rewards wait.
    virtual const framework::ReadOnlyProperty<int32_t>& InfiniteStepsAvailable() const = 0;

    // Nothing while no pass is open to the player.
    virtual const framework::ReadOnlyProperty<std::optional<BattlePassStatus>>& Status() const = 0;
    virtual const framework::ReadOnlyProperty<bool>& Available() const = 0;
    virtual const framework::ReadOnlyProperty<bool>& Purchased() const = 0;

    // What a bought pass gives elsewhere.
    // Bought in this season: the next ones come with the advanced pass.
    virtual bool HasNextSeasons() const = 0;
    virtual const framework::ReadOnlyProperty<bool>& AdsDisabled() const = 0;
    virtual const framework::ReadOnlyProperty<int32_t>& BonusEnergy() const = 0;
    virtual const framework::ReadOnlyProperty<int32_t>& BonusEvents() const = 0;
    virtual const framework::ReadOnlyProperty<int32_t>& BonusAbility() const = 0;
};

}  // namespace game
