#pragma once
#include "meta/Result.h"

namespace game {

class IWishRewardsController {
public:
    virtual ~IWishRewardsController() = default;
    virtual Result<Awards> TakeRewards() = 0;
    // Picks one of the rewards of the current wish.
    virtual Result<> UpdateIndex(int32_t index) = 0;
};

}  // namespace game
