#pragma once
#include "meta/Result.h"
#include "profile/heroes/HeroState.h"

namespace game {

class IMetaHeroesController {
public:
    virtual ~IMetaHeroesController() = default;

    // For gems, else coins, else money, whatever the hero asks. One without any price is free.
    virtual Later<> PurchaseHero(IHeroState& hero) = 0;
    // For the coins of a limited offer.
    virtual Result<> PurchaseHeroOffer(IHeroState& hero) = 0;
    virtual Result<> ReceiveHero(IHeroState& hero) = 0;
    virtual Result<> SelectHero(IHeroState& hero) = 0;
    virtual Result<> UpgradeHero(IHeroState& hero) = 0;
};

}  // namespace game
