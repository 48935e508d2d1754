#pragma once
#include "profile/Award.h"
#include "profile/packs/PackRotation.h"

namespace game {

// Packs that change with the day and with the week.
class IDailyPacksState {
public:
    virtual ~IDailyPacksState() = default;

    virtual const PackRotation& Daily() const = 0;
    virtual const PackRotation& Weekly() const = 0;
    virtual const framework::ReadOnlyProperty<bool>& AnyFreePackAvailable() const = 0;

    // What is in a pack; nothing for an unknown one.
    virtual Awards GetReward(const std::string& packName) const = 0;
};

}  // namespace game
