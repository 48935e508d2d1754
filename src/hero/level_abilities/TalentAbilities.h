#pragma once
#include "hero/level_abilities/LevelAbility.h"

// What talents bring in each level.
namespace game {

// Coins at the start.
class TalentPayday final : public LevelAbility {
public:
    explicit TalentPayday(IPlayerCtx& player) : LevelAbility(player, PlayerAbilityId::TPayday) {}
    void OnLevelStarted() override;
};

// Health at the start.
class TalentSecondWind final : public LevelAbility {
public:
    explicit TalentSecondWind(IPlayerCtx& player) : LevelAbility(player, PlayerAbilityId::TSecondWind) {}
    void OnLevelStarted() override;
};

// Coins for a boss.
class TalentBountyHunter final : public LevelAbility {
public:
    explicit TalentBountyHunter(IPlayerCtx& player) : LevelAbility(player, PlayerAbilityId::TBountyHunter) {}
    void OnLevelCompleted() override;
};

}  // namespace game
