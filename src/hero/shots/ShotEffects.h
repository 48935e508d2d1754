#pragma once
#include <map>
#include <vector>

#include "configuration/rules/PlayerAbilityId.h"
#include "configuration/view/ProjectilesViewConfiguration.h"
#include "engine/core/RecycledMemory.h"
#include "hero/shots/BulletAct.h"

namespace game {

class IGameCtx;
class ILevelCtx;
class PlayerView;

// What one sees and hears of the hero's shots: their shape, the flash at the bow, the spark where they hit.
class ShotEffects {
public:
    static constexpr std::int32_t Wall = -1;  // in place of a HitHandler's id

    ShotEffects(ILevelCtx& level, const PlayerView& player);

    // By the weapon and the last element that was learned.
    const configuration::InstancedProjectileView& GetInstancedProjectileView() const;
    // By the weapon alone; spent shots look so, too.
    static const configuration::InstancedProjectileView& DefaultView(const IGameCtx& game);

    // One flash now, and one for each trailing shot when it is there.
    void OnShot(const std::vector<BulletSpawnInfo>& shots);
    void OnHit(const glm::vec3& point, const glm::vec3& direction, std::int32_t hitHandlerId);
    void OnUpdate(float deltaTime);

private:
    using PlayerAbilityId = configuration::PlayerAbilityId;

    const configuration::InstancedProjectileView& ViewOf(PlayerAbilityId element) const;
    void Flash();

    ILevelCtx& _level;
    const PlayerView& _player;
    double _time = 0;  // of the level, seconds
    double _lastFlash = -1000;
    std::map<std::int32_t, double, std::less<>, engine::RecycledMemory<std::pair<const std::int32_t, double>>>
        _lastHit;                // by HitHandler
    std::vector<double> _later;  // when trailing shots flash
};

}  // namespace game
