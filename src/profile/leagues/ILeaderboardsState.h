#pragma once
#include "profile/leagues/LeagueState.h"

namespace game {

// The two leagues in which the player competes: in raids, and for the tavern.
class ILeaderboardsState {
public:
    virtual ~ILeaderboardsState() = default;

    virtual const framework::ReadOnlyProperty<bool>& Available() const = 0;  // one of them has started
    virtual const LeagueState& Raids() const = 0;
    virtual const LeagueState& Tavern() const = 0;
};

}  // namespace game
