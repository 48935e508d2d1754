#pragma once
#include "meta/AMetaController.h"
#include "meta/Result.h"

namespace game {

class DailyPack;
class StorePurchases;

class DailyPacksController final : public AMetaController {
public:
    DailyPacksController(MetaContext& meta, StorePurchases& purchases);

    // A pack of the day or of the week, for money or a film.
    Later<Awards> PurchasePack(DailyPack& pack);

private:
    Awards Give(const std::string& name, const std::string& product, const Awards& goods);

    StorePurchases& _purchases;
};

}  // namespace game
