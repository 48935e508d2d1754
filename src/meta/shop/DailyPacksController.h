#pragma once
#include "meta/AMetaController.h"
#include "meta/shop/IDailyPacksController.h"

namespace game {

class StorePurchases;

class DailyPacksController final : public AMetaController, public IDailyPacksController {
public:
    DailyPacksController(MetaContext& meta, StorePurchases& purchases);

    Later<Awards> PurchasePack(DailyPack& pack) override;

private:
    Awards Give(const std::string& name, const std::string& product, const Awards& goods);

    StorePurchases& _purchases;
};

}  // namespace game
