#pragma once
#include <optional>

#include "hero/shots/ABulletsSys.h"

namespace game {

class BulletAbilitiesSrv;
class ShotEffects;

// The shots of the hero's weapon: they fly, turn towards enemies, hit, and stick in walls. What else a hit
// does is up to the abilities.
class PlayerBulletsSys final : public ABulletsSys {
public:
    PlayerBulletsSys(ILevelCtx& level, BulletAbilitiesSrv& abilities, ShotEffects& effects);

    void CreateBullet(BulletSpawnInfo info, const std::string& view);
    void OnUpdate(float deltaTime) override;

private:
    // Returns how far the bullet still flies in this step; nothing when it has ended.
    std::optional<float> Meet(BulletAct& bullet, const engine::RaycastHit& hit, float step);
    std::optional<float> MeetEnemy(BulletAct& bullet, const engine::RaycastHit& hit, HitHandler& target,
                                   float step);
    std::optional<float> MeetWall(BulletAct& bullet, const engine::RaycastHit& hit, float step);
    void TurnToNearest(BulletAct& bullet, float mostDegrees);
    void FindTargets();
    glm::mat4 GetBulletPivotMtx(const BulletAct& bullet, const glm::vec3& hitPoint) const;

    ILevelCtx& _level;
    BulletAbilitiesSrv& _abilities;
    ShotEffects& _effects;
    std::shared_ptr<const ISpeedSource> _speed;
    std::shared_ptr<const IDamageRangeSource> _damage;
    std::vector<glm::vec3> _targets;  // where the enemies are, in a frame that asks for it
    bool _targetsFound = false;
};

}  // namespace game
