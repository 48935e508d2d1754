#pragma once
#include "run/level/ILevelCtx.h"

namespace game {

class IGameCtx;
class LevelSystems;

// What a room yields. The stage's coins and experience are handed out when the gates open.
class LevelRewards : public virtual ILevelRewards {
public:
    LevelRewards(ILevelCtx& level, IJourneyCtx& journey, LevelSystems& systems);

    void SpawnRewards(const glm::vec3& position, std::int32_t hearts, std::int32_t bigHearts,
                      bool enemyKilled, const RewardDefinitions& additionalDrop) override;
    void AddDroppedSoft(std::int32_t soft) override;
    void UpdateScoreView() override;
    void HealPlayer(float amount, HealingType type) override;
    Activity StartPlayerShieldActivity(float duration) override;

    // In addition to the usual ones.
    void SpawnCoinsOfBoss(const glm::vec3& position);
    // Books it into the run.
    void ReceiveReward(const RewardDefinition& reward);
    // Everything on the floor flies to the hero from now on.
    void HandOut();
    // All of it at once.
    void CompleteHandOut();
    // Nothing flies any more, and nothing came in the last half second.
    bool IsHandedOut() const;
    void CountFrame() { ++_quietFrames; }

private:
    void SpawnCoins(const glm::vec3& position, std::int32_t count, float width);
    void SpawnHearts(const glm::vec3& position, std::int32_t count, std::int32_t hp, HealingType type);

    ILevelCtx& _level;
    IJourneyCtx& _journey;
    IGameCtx& _game;
    LevelSystems& _systems;
    std::int32_t _softToDrop, _experienceToDrop;
    bool _anythingDropped = false;  // a room without any fight yields nothing
    int _quietFrames = 0;
};

}  // namespace game
