#pragma once
#include "hero/shots/ABulletsSys.h"

namespace game {

class BulletAbilitiesSrv;
class ShotEffects;

// Shots on their way back to the hero. They go through everybody, hitting each once, and end at him or at a
// wall.
class PlayerBoomerangReturnBulletsSys final : public ABulletsSys {
public:
    // pivot: the hero.
    PlayerBoomerangReturnBulletsSys(ILevelCtx& level, engine::Handle<engine::SceneObject> pivot,
                                    BulletAbilitiesSrv& abilities, ShotEffects& effects);

    void CreateBoomerangReturnBullet(const glm::vec3& position, float timeout, float damageFactor,
                                     const std::string& view);
    void OnUpdate(float deltaTime) override;

private:
    void HitOnce(BulletAct& bullet, const engine::RaycastHit& hit, HitHandler& target);

    ILevelCtx& _level;
    engine::Handle<engine::SceneObject> _pivot;
    BulletAbilitiesSrv& _abilities;
    ShotEffects& _effects;
};

}  // namespace game
