#pragma once
#include <map>

#include "configuration/rules/Raids.h"
#include "profile/ItemGeneratorRequest.h"
#include "profile/JourneyProgressState.h"
#include "run/RewardDefinitions.h"

namespace game {

class IGameCtx;

// The loot of a run: decided when it starts, by the number of the kill that will drop it. New players get
// extra things for their first kills, in place of the chapter's early ones.
class JourneyDropCtx {
public:
    using Raid = configuration::RaidsConfiguration::Raid;

    // amountFactor: of materials and tablets. Nothing is planned until Reset.
    JourneyDropCtx(const Raid& chapter, configuration::GameDifficulty difficulty, IGameCtx& game,
                   float amountFactor, bool ignoreStarting);

    void Reset();
    // Counts a kill; gives what was planned for it.
    RewardDefinitions GetDropForKilledEnemy();

    std::int32_t EnemiesKilled() const { return _enemiesKilled; }
    std::int32_t CurrentLevelEnemiesKilled() const { return _currentLevelEnemiesKilled; }
    void ResetCurrentLevelEnemiesKilled() { _currentLevelEnemiesKilled = 0; }

    JourneyDropState Store() const;
    void Restore(const JourneyDropState& state);

private:
    // What a difficulty of the chapter drops.
    struct Tables {
        const std::vector<configuration::IntegerInterval>& Items;
        const std::vector<configuration::MaterialDropSettings>&Materials, &Tablets;
    };
    static Tables TablesOf(const Raid& chapter, configuration::GameDifficulty difficulty);

    void Plan(std::int32_t kill, std::optional<RewardDefinition> reward);
    // Gives the kill from which on the chapter's own drops count.
    std::int32_t PlanStartingDrops();
    std::optional<RewardDefinition> StartingDrop(const configuration::RaidsTable::Drop& drop) const;
    std::optional<RewardDefinition> RandomItem() const;
    std::optional<RewardDefinition> RandomMaterial(std::int32_t amount) const;

    IGameCtx& _game;
    Tables _tables;
    float _amountFactor;
    bool _ignoreStarting;
    ItemGeneratorRequest _items;
    std::map<std::int32_t, RewardDefinitions> _plan;  // by kill; 1 is the first of the run
    std::int32_t _enemiesKilled = 0;
    std::int32_t _currentLevelEnemiesKilled = 0;
};

}  // namespace game
