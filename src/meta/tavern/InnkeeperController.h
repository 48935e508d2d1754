#pragma once
#include "meta/AMetaController.h"
#include "meta/Result.h"

namespace game {

class InnkeeperOrderState;

class InnkeeperController final : public AMetaController {
public:
    explicit InnkeeperController(MetaContext& meta) : AMetaController(meta) {}

    // Hides for the rewards of an order. The points of the league stand at the end.
    Result<Awards> Collect(InnkeeperOrderState& order);
    // Three to choose from; null where there are fewer.
    std::vector<std::shared_ptr<InnkeeperOrderState>> PickOrdersForReroll() const;
    // Another order in its place, for gems. Not saved by itself.
    Result<> RerollOrder(InnkeeperOrderState& order, InnkeeperOrderState& next);
};

}  // namespace game
