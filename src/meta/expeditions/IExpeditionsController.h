#pragma once
#include "meta/Result.h"
#include "profile/heroes/HeroState.h"

namespace game {

class IExpeditionsController {
public:
    virtual ~IExpeditionsController() = default;

    virtual Result<> StartExpedition(IHeroState& hero) = 0;
    // Calls the hero back without a reward.
    virtual Result<> FinishExpedition(IHeroState& hero) = 0;
    virtual Result<Awards> CompleteExpedition(IHeroState& hero) = 0;
    // The pot of coins.
    virtual Result<Awards> TakeCommon() = 0;
};

}  // namespace game
