#pragma once
#include "abilities/AbilitiesService.h"
#include "abilities/AbilityParameters.h"
#include "run/IJourneyCtx.h"
#include "run/level/ILevelCtx.h"
#include "services/IGameCtx.h"

namespace game {

// What the classes of the hero's abilities are written with. There is one of each in every room, also of
// those that he doesn't hold.
class AHeroAbility {
public:
    using PlayerAbilityId = configuration::PlayerAbilityId;

    virtual ~AHeroAbility() = default;

    PlayerAbilityId AbilityId() const { return _id; }

protected:
    AHeroAbility(ILevelCtx& level, PlayerAbilityId id) : _level(level), _id(id) {}

    ILevelCtx& Level() const { return _level; }
    IJourneyCtx& Journey() const { return _level.JourneyCtx(); }

    // How many levels of it he holds; 0: none.
    std::int32_t Held() const { return Held(_id); }
    std::int32_t Held(PlayerAbilityId id) const { return Journey().Abilities().GetAbility(id); }
    // Null when the ability isn't held.
    template <class TParameters>
    const TParameters* Parameters() const {
        return ParametersOf<TParameters>(_id);
    }
    template <class TParameters>
    const TParameters* ParametersOf(PlayerAbilityId id) const {
        return Journey().GameCtx().AbilitiesService().GetParameters<TParameters>(id, Journey().Abilities());
    }

private:
    ILevelCtx& _level;
    PlayerAbilityId _id;
};

}  // namespace game
