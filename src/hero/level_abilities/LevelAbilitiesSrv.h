#pragma once
#include <memory>
#include <vector>

#include "configuration/rules/PlayerAbilityId.h"
#include "framework/lifetime/ADisposable.h"

namespace game {

class IAbilityTarget;
class IPlayerCtx;
class LevelAbility;

// All abilities that act on what happens in a level, in the order in which they are told.
class LevelAbilitiesSrv final : public framework::ADisposable {
public:
    explicit LevelAbilitiesSrv(IPlayerCtx& player);
    ~LevelAbilitiesSrv() override;

    void OnLevelStarted();
    void OnLevelCompleted();
    void OnEnemyArrived(IAbilityTarget& enemy);
    void OnEnemyKilled(IAbilityTarget& enemy);
    void OnHitByEnemy(IAbilityTarget& enemy);
    void OnAbilityIncreased(configuration::PlayerAbilityId ability);

private:
    std::vector<std::unique_ptr<LevelAbility>> _abilities;
};

}  // namespace game
