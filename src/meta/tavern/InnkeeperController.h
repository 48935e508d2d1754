#pragma once
#include "meta/AMetaController.h"
#include "meta/tavern/IInnkeeperController.h"

namespace game {

class InnkeeperController final : public AMetaController, public IInnkeeperController {
public:
    explicit InnkeeperController(MetaContext& meta) : AMetaController(meta) {}

    Result<Awards> Collect(InnkeeperOrderState& order) override;
    std::vector<std::shared_ptr<InnkeeperOrderState>> PickOrdersForReroll() const override;
    Result<> RerollOrder(InnkeeperOrderState& order, InnkeeperOrderState& next) override;
};

}  // namespace game
