#pragma once
#include "engine/render/ParticleEffect.h"
#include "engine/scene/ComponentTypes.h"
#include "engine/scene/SceneObject.h"

namespace game {

// On the template of every effect that the rules or the program ask for by name, beside its particles. These
// play whenever the object becomes active.
class VisualEffectView : public engine::Component {
public:
    bool LockRotation = false;  // keeps its direction in the world while its parent turns
    bool LockScale = false;     // keeps its size in the world while its parent grows

    // Emits no more; what flies goes on.
    void Stop() { Particles().Stop(); }
    bool IsAlive() const { return Particles().IsAlive(); }
    float LifeTime() const { return Particles().Duration(); }  // seconds in which it emits
    bool Looped() const { return Particles().IsLooping(); }

private:
    void OnCreated() override { _particles = Owner().GetComponent<engine::ParticleEffect>(); }
    engine::ParticleEffect& Particles() const { return *_particles; }

    engine::Handle<engine::ParticleEffect> _particles;
};
COMPONENT(VisualEffectView, LockRotation, LockScale)

}  // namespace game
