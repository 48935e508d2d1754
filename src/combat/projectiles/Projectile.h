#pragma once
#include "combat/projectiles/IProjectileSystem.h"
#include "engine/physics/RaycastHit.h"
#include "run/stats/References.h"

namespace configuration {
struct EnemiesViewConfiguration;
}

namespace game {

class ILevelTargets;
class InstancedProjectileRendererService;

// What shots meet on their way.
struct ProjectileSurroundings {
    ILevelTargets& Targets;
    const PlayerShieldsGuardComp& Shields;  // stop shots
    const PivotRefComp& Hero;               // is homed in on
    const configuration::EnemiesViewConfiguration& Looks;
};

// A shot in flight: what it can do to others, and how it ends. The subclasses are the ways to fly; each has
//
//     static constexpr int MaxCount = 100;
//     void Launch(const ProjectileSpawn& shot, float speedFactor);
//     void Fly(float deltaTime, const ProjectileSurroundings& around);
class Projectile : public virtual framework::IActivity, public virtual IProjectileView {
public:
    void Arm(const ProjectileSpawn& shot, OnProjectileExpired onExpired);
    void Show(InstancedProjectileRendererService& renderer);

    const std::string& View() const override { return _view; }
    glm::vec3 Position() const override { return _position; }
    glm::vec3 Direction() const override { return _direction; }
    glm::vec3 Scale() const override { return glm::vec3(1); }
    float ParabolicCoordinate() const override { return 0; }
    bool Enabled() const override { return true; }

    bool IsDisposed() const override { return !_load.Damage; }
    // Without a word to anybody.
    void Dispose() override { std::exchange(_load, {}).Mark.Dispose(); }

protected:
    // What it does to whom; a free one carries nothing.
    struct Load {
        std::shared_ptr<const IDamageRangeSource> Damage;
        ProjectileSpawn::OnHit OnTargetHit;
        OnProjectileExpired OnExpired;
        framework::Lent<IVisualEffectActivity> Mark;  // on the ground

        void Strike(HitHandler& target, const glm::vec3& point, const glm::vec3& direction,
                    DamageElement element = DamageElement::Physical) const;
    };

    // Ends and says so.
    void Expire(ProjectileExpirationReason reason, const glm::vec3& position, const glm::vec3& normal = {});
    // Whether somebody stands where it begins; then it has ended. To be asked before it moves.
    bool BeginsInTarget(const ProjectileSurroundings& around);
    // Whether there was somebody to hit; then it has ended, even if he evaded it.
    bool HitsTarget(const engine::RaycastHit& hit, const ProjectileSurroundings& around);
    // Whether a shield was there; then it has ended. The hero's own side flies through.
    bool StopsAtShield(const glm::vec3& position, const ProjectileSurroundings& around);

    std::string _view;
    glm::vec3 _position{0}, _direction{0};
    std::uint32_t _mask = 0;
    bool _isFresh = true;  // hasn't moved yet
    Load _load;
};

bool IsHeroes(const HitHandler& target);
// Turns a ground direction towards the hero, by so many degrees at most.
void HomeIn(glm::vec3& direction, const glm::vec3& position, const PivotRefComp& hero, float degrees);

}  // namespace game
