#pragma once
#include "meta/AMetaController.h"
#include "meta/Result.h"
#include "profile/Award.h"
#include "profile/heroes/HeroState.h"

namespace game {

class StorePurchases;

class MetaHeroesController final : public AMetaController {
public:
    MetaHeroesController(MetaContext& meta, StorePurchases& purchases);

    // For gems, else coins, else money, whatever the hero asks. One without any price is free.
    Later<> PurchaseHero(IHeroState& hero);
    // For the coins of a limited offer.
    Result<> PurchaseHeroOffer(IHeroState& hero);
    Result<> ReceiveHero(IHeroState& hero);
    Result<> SelectHero(IHeroState& hero);
    Result<> UpgradeHero(IHeroState& hero);

    bool Owns(const HeroAward& award) const;
    // What was paid for, with gems in place of heroes that the player has got meanwhile.
    Awards InPlaceOfOwned(Awards goods) const;

private:
    void TellOf(IHeroState& hero);

    StorePurchases& _purchases;
};

}  // namespace game
