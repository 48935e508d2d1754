#pragma once
#include "profile/chests/ChestEntryState.h"

namespace game {

class IChestsState {
public:
    virtual ~IChestsState() = default;

    virtual const ChestEntryState& Silver() const = 0;
    virtual const ChestEntryState& Golden() const = 0;
    virtual const ChestEntryState& Obsidian() const = 0;
    virtual const ChestEntryState& Materials() const = 0;

    // Openings of the obsidian chest until an epic item is certain.
    virtual const framework::ReadOnlyProperty<int32_t>& EpicIn() const = 0;
};

}  // namespace game
