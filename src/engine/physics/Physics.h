#pragma once
#include "engine/physics/PhysicsWorld.h"

namespace engine {

// The world of the scene's colliders. Colliders come and go with their objects at once; where they are, how
// large and on which layer is taken over by SyncTransforms, which each step begins with.
class Physics : public PhysicsWorld {
public:
    static Physics& Get();

    // For questions about what has been placed or moved in this frame.
    void SyncTransforms();
    // Once per frame while game time runs (Frame::Physics): tells the triggers who is in them.
    void Step();

private:
    friend class Collider;
    Physics();
    std::vector<Collider*> _colliders;  // the active ones
};

}  // namespace engine
