#pragma once
#include "meta/Result.h"

namespace game {

class InnkeeperOrderState;

class IInnkeeperController {
public:
    virtual ~IInnkeeperController() = default;

    // Hides for the rewards of an order. The points of the league stand at the end.
    virtual Result<Awards> Collect(InnkeeperOrderState& order) = 0;
    // Three to choose from; null where there are fewer.
    virtual std::vector<std::shared_ptr<InnkeeperOrderState>> PickOrdersForReroll() const = 0;
    // Another order in its place, for gems. Not saved by itself.
    virtual Result<> RerollOrder(InnkeeperOrderState& order, InnkeeperOrderState& next) = 0;
};

}  // namespace game
