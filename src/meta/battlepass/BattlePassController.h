#pragma once
#include "configuration/rules/BattlePass.h"
#include "meta/AMetaController.h"
#include "meta/battlepass/IBattlePassController.h"
#include "profile/Enumerations.h"

namespace game {

class StorePurchases;

class BattlePassController final : public AMetaController, public IBattlePassController {
public:
    BattlePassController(MetaContext& meta, StorePurchases& purchases);

    Later<Awards> BuyBattlePass() override;
    Later<Awards> BuyAdvancedBattlePass() override;
    Later<Awards> UpgradeToAdvanced() override;
    Later<Awards> BuyNextSeasons() override;

    Result<Awards> TakeReward(BattlePassReward& reward) override;
    Result<Awards> TakeInfiniteStep() override;
    Result<> BuyCurrentStep() override;

private:
    using Pass = configuration::BattlePassesTable::BattlePass;

    // By who has none.
    Later<Awards> BuyFirst(const char* operation, std::string Pass::*product);
    Later<Awards> Buy(const char* operation, const std::string& product);
    std::string Season() const;
    Awards OpenChests();
    void TellOfReward(int32_t level);

    StorePurchases& _purchases;
};

}  // namespace game
