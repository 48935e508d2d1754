#pragma once
#include "configuration/rules/BattlePass.h"
#include "meta/AMetaController.h"
#include "meta/Result.h"
#include "profile/Enumerations.h"

namespace game {

class BattlePassReward;
class StorePurchases;

class BattlePassController final : public AMetaController {
public:
    BattlePassController(MetaContext& meta, StorePurchases& purchases);
    // Once the profile is loaded. From then on, what a season leaves behind at its end has arrived: see
    // IMetaContext.
    void Start();

    // For money. They bring no awards of their own.
    Later<Awards> BuyBattlePass();
    Later<Awards> BuyAdvancedBattlePass();
    Later<Awards> UpgradeToAdvanced();
    // Brings ten chests, which are opened at once: their items.
    Later<Awards> BuyNextSeasons();

    Result<Awards> TakeReward(BattlePassReward& reward);
    // What every further block of kills brings after the last level.
    Result<Awards> TakeInfiniteStep();
    // The next level, for gems.
    Result<> BuyCurrentStep();

private:
    using Pass = configuration::BattlePassesTable::BattlePass;

    // By who has none.
    Later<Awards> BuyFirst(const char* operation, std::string Pass::*product);
    Later<Awards> Buy(const char* operation, const std::string& product);
    std::string Season() const;
    Awards OpenChests();
    void HandOver();
    void TellOfReward(int32_t level);

    StorePurchases& _purchases;
};

}  // namespace game
