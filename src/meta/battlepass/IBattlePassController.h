#pragma once
#include "meta/Result.h"

namespace game {

class BattlePassReward;

class IBattlePassController {
public:
    virtual ~IBattlePassController() = default;

    // For money.
    virtual Later<> BuyBattlePass() = 0;
    virtual Later<> BuyAdvancedBattlePass() = 0;
    virtual Later<> UpgradeToAdvanced() = 0;
    virtual Later<> BuyNextSeasons() = 0;

    virtual Result<Awards> TakeReward(BattlePassReward& reward) = 0;
    // What every further block of kills brings after the last level.
    virtual Result<Awards> TakeInfiniteStep() = 0;
    // The next level, for gems.
    virtual Result<> BuyCurrentStep() = 0;
};

}  // namespace game
