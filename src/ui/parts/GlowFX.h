#pragma once
#include "engine/core/Vectors.h"
#include "engine/scene/ComponentTypes.h"
#include "engine/scene/HandleInfo.h"
#include "engine/tween/Tween.h"
#include "engine/ui/Picture.h"

namespace game {

// A glow that comes and goes, each time a little different. Times in seconds.
class GlowFX final : public engine::Component {
public:
    engine::Handle<engine::Picture> Target;
    glm::vec2 Scale{0.8f, 1.2f}, Duration{0.8f, 1.4f}, Delay{0, 1};  // from, to

private:
    void OnCreated() override { Play(); }
    void OnDestroyed() override { _glowing.Kill(); }
    void Play();

    engine::Tween _glowing;
};
COMPONENT(GlowFX, Target, Scale, Duration, Delay)

}  // namespace game
