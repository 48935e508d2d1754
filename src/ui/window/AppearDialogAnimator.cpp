#include "ui/window/AppearDialogAnimator.h"

#include "configuration/view/AudioConfiguration.h"
#include "engine/scene/SceneObject.h"
#include "engine/tween/Tween.h"
#include "engine/ui/CanvasStyle.h"
#include "services/AudioSystem.h"

namespace game {
namespace {

void PlaySound(const std::string& chosen, std::string configuration::AudioConfiguration::*usual,
               float delay) {
    AudioSystem* audio = AudioSystemProvider::System();
    if (audio) audio->PlaySound(chosen.empty() ? audio->Configuration().*usual : chosen, delay);
}

}  // namespace

// It may still be closing, for the window that had it before.
void AppearDialogAnimator::BeginOpening() {
    _running.Complete();
    if (!_initialScale) _initialScale = Content->LocalScale();
}

void AppearDialogAnimator::Style(engine::CanvasStyle& style) const {
    const float now = Content->LocalScale().x;
    if (_initialScale && now > 0) style.growth *= _initialScale->x / now;
}

framework::Promise<> AppearDialogAnimator::Play() {
    BeginOpening();
    if (!Mute)
        PlaySound(OverrideOpen, &configuration::AudioConfiguration::DefaultDialogOpen,
                  Delay + DelaySoundOpen);
    Group->SetAlpha(AlphaFrom);
    Content->SetLocalScale(ScaleFrom);
    return Run(Delay, 1, *_initialScale);
}

framework::Promise<> AppearDialogAnimator::Play(bool animate) {
    if (animate) return Play();
    BeginOpening();
    Group->SetAlpha(1);
    Group->SetInteractable(true);
    Content->SetLocalScale(glm::vec3(1));
    return framework::Promise<>::Resolved();
}

framework::Promise<> AppearDialogAnimator::Reverse() {
    if (!Mute)
        PlaySound(OverrideClose, &configuration::AudioConfiguration::DefaultDialogClose, DelaySoundClose);
    Group->SetInteractable(false);
    return Run(0, AlphaFrom, ScaleFrom);
}

framework::Promise<> AppearDialogAnimator::Run(float delay, float alpha, const glm::vec3& scale) {
    framework::Pending<> done;
    const int run = ++_runs;
    // Nobody stops it: it goes on, without its dialog if need be.
    const auto fade = engine::Tween::To<float>([group = Group] { return group ? group->Alpha() : 0; },
                                               [group = Group](float now) {
                                                   if (group) group->SetAlpha(now);
                                               },
                                               alpha, Duration);
    const auto grow = engine::Tween::To<glm::vec3>(
        [content = Content] { return content ? content->LocalScale() : glm::vec3(1); },
        [content = Content](const glm::vec3& now) {
            if (content) content->SetLocalScale(now);
        },
        scale, Duration);
    _running = engine::Sequence()
                   .Insert(delay, fade)
                   .Insert(delay, grow)
                   .SetRealTime()
                   .OnComplete([done, run, self = engine::Handle(this)] {
                       // A dialog that closes before it stands stays blocked.
                       if (self && self->_runs == run) self->Group->SetInteractable(true);
                       done.Resolve();
                   });
    return done;
}

}  // namespace game
