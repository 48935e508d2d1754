#pragma once
#include "meta/AMetaController.h"
#include "meta/Result.h"

namespace game {

class WishRewardsController final : public AMetaController {
public:
    explicit WishRewardsController(MetaContext& meta) : AMetaController(meta) {}

    Result<Awards> TakeRewards();
    // Picks one of the rewards of the current wish.
    Result<> UpdateIndex(int32_t index);
};

}  // namespace game
