#pragma once
#include <glm/glm.hpp>
#include <optional>
#include <string>

#include "engine/core/Vectors.h"
#include "engine/scene/ComponentTypes.h"
#include "engine/scene/HandleInfo.h"
#include "engine/tween/Tween.h"
#include "engine/ui/CanvasGroup.h"
#include "framework/promises/Promise.h"

namespace game {

// Fades the whole dialog while its window grows, with a sound. Times in seconds.
class AppearDialogAnimator final : public engine::Widget {
public:
    engine::Handle<engine::CanvasGroup> Group;
    engine::Handle<engine::SceneObject> Content;
    float Delay = 0;  // before it opens
    float Duration = 0.18f;
    float AlphaFrom = 0;
    glm::vec3 ScaleFrom{0.8f};
    bool Mute = false;
    std::string OverrideOpen, OverrideClose;  // names of sounds; empty: the usual ones
    float DelaySoundOpen = 0, DelaySoundClose = 0;

    framework::Promise<> Play();
    // Without animation it stands at once.
    framework::Promise<> Play(bool animate);
    framework::Promise<> Reverse();

private:
    void Style(engine::CanvasStyle& style) const override;
    void BeginOpening();
    framework::Promise<> Run(float delay, float alpha, const glm::vec3& scale);

    std::optional<glm::vec3> _initialScale;  // as the layout has it
    engine::Tween _running;                  // the last animation
    int _runs = 0;
};

COMPONENT(AppearDialogAnimator, Group, Content, Delay, Duration, AlphaFrom, ScaleFrom, Mute, OverrideOpen,
          OverrideClose, DelaySoundOpen, DelaySoundClose)

}  // namespace game
