#pragma once
#include "meta/AMetaController.h"
#include "meta/heroes/IMetaHeroesController.h"

namespace game {

class StorePurchases;

class MetaHeroesController final : public AMetaController, public IMetaHeroesController {
public:
    MetaHeroesController(MetaContext& meta, StorePurchases& purchases);

    Later<> PurchaseHero(IHeroState& hero) override;
    Result<> PurchaseHeroOffer(IHeroState& hero) override;
    Result<> ReceiveHero(IHeroState& hero) override;
    Result<> SelectHero(IHeroState& hero) override;
    Result<> UpgradeHero(IHeroState& hero) override;

private:
    void TellOf(IHeroState& hero);

    StorePurchases& _purchases;
};

}  // namespace game
