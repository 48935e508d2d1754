#pragma once
#include "framework/nodes/IContext.h"
#include "run/level/ILevelEffects.h"
#include "run/level/ILevelFacts.h"
#include "run/level/ILevelMovement.h"
#include "run/level/ILevelProjectiles.h"
#include "run/level/ILevelReports.h"
#include "run/level/ILevelRewards.h"
#include "run/level/ILevelStates.h"
#include "run/level/ILevelTargets.h"
#include "services/IShopContext.h"

namespace game {

// One room of a run, for everybody who is in it. Whoever needs only a part of it takes that part's interface.
class ILevelCtx : public virtual framework::INodeContext,
                  public virtual IShopContext,
                  public virtual ILevelFacts,
                  public virtual ILevelTargets,
                  public virtual ILevelProjectiles,
                  public virtual ILevelEffects,
                  public virtual ILevelMovement,
                  public virtual ILevelStates,
                  public virtual ILevelRewards,
                  public virtual ILevelReports {
public:
    // Ends with the level. Started by whoever doesn't want to own what ends by itself.
    virtual framework::IDisposeProvider& Owner() = 0;
};

}  // namespace game
