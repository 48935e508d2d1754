#pragma once
#include "framework/lifetime/Event.h"
#include "run/IAbilityTarget.h"

namespace game {

// What those who fight tell the level, and the level tells everybody.
class ILevelReports {
public:
    virtual ~ILevelReports() = default;

    framework::Event<IAbilityTarget&> EnemyArrived;  // he can be hit from now on
    framework::Event<IAbilityTarget&> EnemyKilled;
    framework::Event<IAbilityTarget&> PlayerHitByEnemy;
    framework::Event<> LevelCompleted;

    virtual void OnEnemyDamageReceived(std::int32_t damage) = 0;
    virtual void OnEnemyKilled(IAbilityTarget& enemy) = 0;  // once by each
    virtual void OnPlayerHitByEnemy(IAbilityTarget& enemy) = 0;
    virtual void OnPlayerDamageReceived(std::int32_t damage) = 0;
    // wait: lets the hero fall before the game speaks of it.
    virtual void OnPlayerKilled(bool wait) = 0;
};

}  // namespace game
