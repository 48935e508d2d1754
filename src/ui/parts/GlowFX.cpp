/*
 * Runs an endless glow on a picture: it waits, grows and brightens, rests, then shrinks and fades.
 * Each round draws its own times and size, and its end starts the next by calling Play again,
 * until the component is destroyed and the tween killed.
 */
#include "ui/parts/GlowFX.h"

#include "engine/services/Platform.h"
#include "engine/tween/SceneTweens.h"
#include "engine/ui/UiTweens.h"

namespace game {

void GlowFX::Play() {
    const auto draw = [](glm::vec2 range) {
        return engine::Platform::Current().Random->Range(range.x, range.y);
    };
    constexpr float Alpha = 0.8f, Rest = 0.1f;
    // With a delay of 0.5 and a duration of 1, the glow leaves at 1.6 and the round ends at 2.6.
    const float duration = draw(Duration), delay = draw(Delay), leaving = delay + duration + Rest;
    engine::SceneObject& glow = Target->Owner();
    Target->SetAlpha(0);
    glow.SetLocalScale(glm::vec3(0));
    using engine::Easing;
    _glowing =
        engine::Sequence()
            .Insert(delay, engine::FadeTo(*Target, Alpha, duration).SetEase(Easing::OutCubic))
            .Insert(delay, engine::ScaleTo(glow, glm::vec3(draw(Scale)), duration).SetEase(Easing::OutCubic))
            .Insert(leaving, engine::FadeTo(*Target, 0, duration).SetEase(Easing::InCubic))
            .Insert(leaving, engine::ScaleTo(glow, glm::vec3(0), duration).SetEase(Easing::InCubic))
            .OnComplete([this] { Play(); });
}

}  // namespace game
