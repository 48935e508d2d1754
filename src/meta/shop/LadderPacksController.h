#pragma once
#include "meta/AMetaController.h"
#include "meta/shop/ILadderPacksController.h"

namespace game {

class StorePurchases;

class LadderPacksController final : public AMetaController, public ILadderPacksController {
public:
    LadderPacksController(MetaContext& meta, StorePurchases& purchases);

    Later<Awards> PurchasePack(LadderPack& pack) override;

private:
    bool IsOffered(const LadderPack& pack) const;
    Awards Give(const std::string& name, const std::string& product, const Awards& goods);

    StorePurchases& _purchases;
};

}  // namespace game
