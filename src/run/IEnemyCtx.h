#pragma once
#include "configuration/rules/Enemies.h"
#include "framework/fsm/AFsmNodeCtx.h"
#include "run/IAbilityTarget.h"

namespace game {

class ILevelCtx;

// An enemy, for the level that opens him.
class IEnemyCtx : public virtual framework::IFsmNodeContext, public virtual IAbilityTarget {
public:
    virtual ILevelCtx& LevelCtx() const = 0;
    virtual const configuration::EnemiesTable::Enemy& EnemyConfig() const = 0;
    virtual std::string DebugId() const = 0;

    virtual std::shared_ptr<framework::Node> CreateHpBarNode() = 0;
    virtual std::shared_ptr<framework::Node> CreateUIRectFollowNode() = 0;

    // From outside; nothing while he can't be hit.
    virtual void TriggerDead() = 0;
    // Ends when he dies.
    virtual framework::IDisposeProvider& DisposeOnDeath() = 0;
};

}  // namespace game
