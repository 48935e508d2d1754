/*
 * Declares the seller of ladder packs. Its constructor registers a store handler that refers back
 * to the object, so it has to live as long as that handler can be called.
 */
#pragma once
#include "meta/AMetaController.h"
#include "meta/Result.h"

namespace game {

class LadderPack;
class StorePurchases;

class LadderPacksController final : public AMetaController {
public:
    LadderPacksController(MetaContext& meta, StorePurchases& purchases);

    // For nothing, gems or money.
    Later<Awards> PurchasePack(LadderPack& pack);

private:
    bool IsOffered(const LadderPack& pack) const;
    Awards Give(const std::string& name, const std::string& product, const Awards& goods);

    StorePurchases& _purchases;
};

}  // namespace game
