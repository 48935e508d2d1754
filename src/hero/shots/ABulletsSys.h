#pragma once
#include "engine/physics/Physics.h"
#include "framework/pools/Pool.h"
#include "hero/shots/BulletAct.h"
#include "run/level/ILevelCtx.h"

namespace game {

// What the hero's kinds of shots have in common: who may fly, and what lies before each of them. All of a
// kind look ahead at once in each frame.
class ABulletsSys {
public:
    static constexpr int MAX_BULLETS_COUNT = 1000;

    virtual ~ABulletsSys() = default;

    virtual void OnUpdate(float deltaTime) = 0;
    int Count() { return _bullets.Condense(); }
    void Dispose() { _bullets.Dispose(); }

protected:
    explicit ABulletsSys(ILevelProjectiles& projectiles) : _projectiles(projectiles) {}

    // Null while there are too many.
    BulletAct* Shoot(const BulletSpawnInfo& info, const std::string& view);

    // Calls rayOf(bullet) for each bullet, then hit(bullet, what lies there). Whoever stands where it begins
    // comes first.
    template <class RayOf, class OnHit>
    void CastRays(RayOf&& rayOf, OnHit&& hit) {
        const auto count = static_cast<std::size_t>(_bullets.Condense());
        _rays.clear();
        for (std::size_t i = 0; i < count; ++i) _rays.push_back(rayOf(*_bullets.Objects()[i]));
        _hits.resize(count);
        engine::Physics::Get().Raycast(_rays, _hits);
        for (std::size_t i = 0; i < count && !_bullets.IsDisposed(); ++i) {
            BulletAct& bullet = *_bullets.Objects()[i];
            engine::RaycastHit atStart;
            hit(bullet, BeginsInSomebody(bullet, atStart) ? atStart : _hits[i]);
        }
    }

private:
    static bool BeginsInSomebody(BulletAct& bullet, engine::RaycastHit& hit);

    ILevelProjectiles& _projectiles;
    framework::Pool<BulletAct> _bullets;
    std::vector<engine::Ray> _rays;
    std::vector<engine::RaycastHit> _hits;
};

}  // namespace game
