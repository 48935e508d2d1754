#pragma once
#include <string>

#include "configuration/rules/GameDifficulty.h"
#include "configuration/rules/ItemKinds.h"
#include "framework/reactive/ReactiveProperty.h"

namespace game {

// What the game counts about the player. Some of it steers the game, too.
class IAnalyticsState {
public:
    virtual ~IAnalyticsState() = default;

    virtual const std::string& RunId() const = 0;  // of the present run
    virtual int32_t Upgrades(configuration::ItemType type) const = 0;
    virtual const framework::ReadOnlyProperty<int32_t>& Fuses() const = 0;
    virtual const framework::ReadOnlyProperty<int64_t>& FuseTimestamp() const = 0;  // of the last; 0: none
    virtual const framework::ReadOnlyProperty<int32_t>& Spends() const = 0;         // money, in whole units
    // Players are sold different things, by what they have paid and how far they are.
    virtual const framework::ReadOnlyProperty<int32_t>& Cohort() const = 0;

    virtual int32_t GetRaidStarts(int32_t index) const = 0;
    virtual int32_t GetRaidCompletions(int32_t index) const = 0;
    // Of this raid and all later ones. Normal and Hard only.
    virtual int32_t GetConsecutiveRaidTries(int32_t index,
                                            configuration::GameDifficulty difficulty) const = 0;
    virtual framework::ReadOnlyProperty<int32_t> GetRaidDeaths(int32_t index) const = 0;
};

}  // namespace game
