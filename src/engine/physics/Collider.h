#pragma once
#include "engine/core/Signal.h"
#include "engine/physics/PhysicsWorld.h"
#include "engine/scene/Component.h"

namespace engine {

// Gives its object a shape that can be touched. Its members may be changed at any time and count from the
// next Physics::SyncTransforms.
//
// What belongs to a character but shall not hold anybody up (a hit box) needs a layer that collides with
// none.
class Collider : public Component {
public:
    // Holds nobody up and no query finds it; tells which characters are inside.
    bool IsTrigger = false;

    // Raised by a trigger with the character's collider. A character that is disabled, destroyed or put
    // elsewhere exits as well.
    Signal<Collider&> Entered, Stayed, Exited;

    // Its box in the world, at the present place of its object.
    engine::Bounds Bounds() const { return WorldShape().Bounds(); }

protected:
    virtual Shape WorldShape() const = 0;
    virtual ColliderKind Kind() const { return IsTrigger ? ColliderKind::Trigger : ColliderKind::Solid; }

    void OnEnabled() override;
    void OnDisabled() override;
    // Whether it is in the physics world now.
    bool IsPlaced() const { return _placed; }
    void Sync();
    PhysicsWorld::Body Body() const { return _body; }

private:
    friend class Physics;
    bool _placed = false;
    PhysicsWorld::Body _body = 0;
    ColliderKind _kind = ColliderKind::Solid;
};

}  // namespace engine
