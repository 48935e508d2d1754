#pragma once
#include <cstdint>
#include <glm/mat4x4.hpp>

#include "engine/scene/Component.h"
#include "framework/lifetime/IDisposable.h"
#include "framework/lifetime/Ref.h"
#include "run/hits/HitInfo.h"

namespace game {

// With what a shot may kill at once; see the ability HeadShot.
struct HeadShotParameters;

// Decides what a hit does. Lent to a HitHandler while somebody can be hit.
class IHitHandler : public virtual framework::IBaseDisposable {
public:
    virtual float TargetRadius() const = 0;  // metres, for effects placed on the target
    // Whether the hit landed.
    virtual bool OnHit(const HitInfo& info) = 0;
    // Whether the target died of it.
    virtual bool TryHeadShot(const HeadShotParameters& parameters) = 0;
};

// Is told of shots that stick in somebody.
class ILandedBulletHitHandler : public virtual framework::IDisposable {
public:
    // bulletPivot: the shot's place in the world.
    virtual void OnBulletLanded(const glm::mat4& bulletPivot) = 0;
};

// On the main collider of everybody who can be hit. Found through HitHandlerCache.
class HitHandler final : public engine::Component {
public:
    // False when it was refused, or when nobody can be hit here now.
    bool Hit(const HitInfo& info);
    bool TryHeadShot(const HeadShotParameters& parameters);
    void BulletLanded(const glm::mat4& bulletPivot);

    // In metres, for effects placed on him; as if he were small while he can't be hit.
    float TargetRadius() const { return _handler ? _handler->TargetRadius() : 0.5f; }
    IHitHandler* ActualHitHandler() const { return _handler.Get(); }
    void SetHitHandler(framework::Ref<IHitHandler> handler) { _handler = handler; }
    void SetLandedBulletHitHandler(framework::Ref<ILandedBulletHitHandler> handler) { _landed = handler; }

    // The same as long as the component lives: the key of everything that is kept for each target.
    std::int32_t GetId() const { return Id(); }

private:
    framework::Ref<IHitHandler> _handler;
    framework::Ref<ILandedBulletHitHandler> _landed;
};

}  // namespace game
