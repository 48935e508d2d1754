#pragma once
#include "meta/AMetaController.h"
#include "meta/shop/IWishRewardsController.h"

namespace game {

class WishRewardsController final : public AMetaController, public IWishRewardsController {
public:
    explicit WishRewardsController(MetaContext& meta) : AMetaController(meta) {}

    Result<Awards> TakeRewards() override;
    Result<> UpdateIndex(int32_t index) override;
};

}  // namespace game
