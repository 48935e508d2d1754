#pragma once
#include "engine/core/Describe.h"
#include "engine/render/ParticleEffect.h"

namespace game {

// On the template of every effect that the rules or the program ask for by name, beside its particles.
class VisualEffectView : public engine::Component {
public:
    bool LockRotation = false;  // keeps its direction in the world while its parent turns

    void Play();
    // Emits no more; what flies goes on.
    void Stop();
    bool IsAlive() const;
    float LifeTime() const;  // seconds in which it emits
    bool Looped() const;
};
DESCRIBE(VisualEffectView, LockRotation)

}  // namespace game
