#pragma once
#include "meta/AMetaController.h"
#include "meta/Result.h"
#include "profile/Enumerations.h"
#include "profile/heroes/HeroState.h"

namespace game {

class ExpeditionsController final : public AMetaController {
public:
    explicit ExpeditionsController(MetaContext& meta) : AMetaController(meta) {}

    Result<> StartExpedition(IHeroState& hero);
    // Calls the hero back without a reward.
    Result<> FinishExpedition(IHeroState& hero);
    Result<Awards> CompleteExpedition(IHeroState& hero);
    // The pot of coins.
    Result<Awards> TakeCommon();

private:
    bool Is(IHeroState& hero, ExpeditionStatus status) const;
};

}  // namespace game
