#pragma once
#include "meta/Result.h"

namespace game {

class BattlePassReward;

class IBattlePassController {
public:
    virtual ~IBattlePassController() = default;

    // For money. They bring no awards of their own.
    virtual Later<Awards> BuyBattlePass() = 0;
    virtual Later<Awards> BuyAdvancedBattlePass() = 0;
    virtual Later<Awards> UpgradeToAdvanced() = 0;
    // Brings ten chests, which are opened at once: their items.
    virtual Later<Awards> BuyNextSeasons() = 0;

    virtual Result<Awards> TakeReward(BattlePassReward& reward) = 0;
    // What every further block of kills brings after the last level.
    virtual Result<Awards> TakeInfiniteStep() = 0;
    // The next level, for gems.
    virtual Result<> BuyCurrentStep() = 0;
};

}  // namespace game
