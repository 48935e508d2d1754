/*
 * Lets pieces burst out of a spot, rest and fly to a target, while a text tells the amount. Drops
 * are shown one at a time: Drop queues them, Start plays the front one, and its completion removes
 * it and starts the next. Each piece raises Arrived when it lands.
 */
#include "ui/parts/UICoinsAnimator.h"

#include "configuration/view/AudioConfiguration.h"
#include "engine/core/IRandom.h"
#include "engine/scene/Template.h"
#include "engine/services/Platform.h"
#include "engine/tween/SceneTweens.h"
#include "engine/ui/UiTweens.h"
#include "services/AudioSystem.h"

namespace game {
namespace {

glm::vec3 InDisc(float radius) {
    return glm::vec3(engine::Platform::Current().Random->InUnitDisc() * radius, 0);
}

}  // namespace

framework::Promise<> UICoinsAnimator::Drop(const Waiting& drop) {
    _drops.push_back(drop);
    // Only a drop that finds the queue empty starts itself. The one being shown stays at the front
    // until it ends, so later ones wait.
    if (_drops.size() == 1) Start();
    return drop.started;
}

void UICoinsAnimator::Start() {
    const Waiting drop = _drops.front();
    if (drop.from) Drops->SetPosition(*drop.from);
    Text->SetText("+" + std::to_string(drop.count));
    TextCanvas->SetAlpha(0);
    // Worked out after Drops has moved, because the pieces fly in its local space.
    const glm::vec2 place = Drops->GetComponent<engine::RectTransform>()->ToLocal(
        drop.target->ToCanvas(drop.target->LocalRect().Centre()));

    const engine::Sequence all;
    all.Append(engine::FadeTo(*TextCanvas, 1, TextFadeDuration));
    for (std::int32_t i = 0; i < DroppedEntities; ++i) {
        // Spreads the starts evenly: with 10 pieces over 0.5 seconds, the fifth begins after 0.2.
        const float start = SpawnDuration * static_cast<float>(i) / static_cast<float>(DroppedEntities);
        all.Insert(TextFadeDuration + start, DropOne(*drop.sample, glm::vec3(place, 0)));
    }
    all.Insert(TextFadeDuration + 0.5f, engine::FadeTo(*TextCanvas, 0, TextFadeDuration));
    all.SetRealTime().LinkTo(engine::Handle<engine::Object>(this)).OnComplete([this] {
        _drops.pop_front();
        if (!_drops.empty()) Start();
    });
    // The promise tells that this drop has begun, not that its pieces have landed.
    drop.started.Resolve();
}

engine::Tween UICoinsAnimator::DropOne(engine::SceneObject& sample, const glm::vec3& target) {
    const auto piece = engine::Template::Copy(sample, Drops.Get());
    piece->SetSiblingIndex(0);  // behind the text
    piece->SetActive(true);
    piece->SetLocalPosition(InDisc(SpawnSpread));
    // Pieces grow from nothing while they scatter.
    piece->SetLocalScale(glm::vec3(0));
    const float scale = engine::Platform::Current().Random->Range(0.7f, 1.1f);
    const engine::Sequence way;
    way.Append(engine::MoveLocalTo(*piece, InDisc(DropSpread), DropDuration))
        .Join(engine::ScaleTo(*piece, glm::vec3(scale), DropDuration))
        .AppendInterval(StableDuration)
        .Append(engine::MoveLocalTo(*piece, target, FlyDuration).SetEase(engine::Easing::InSine))
        .Join(engine::ScaleTo(*piece, glm::vec3(0.5f), FlyDuration).SetEase(engine::Easing::InSine))
        .Join(engine::RotateBy(*piece, {0, 0, 180}, FlyDuration))
        .AppendCallback([piece, self = engine::Handle<UICoinsAnimator>(this)] {
            // The piece or the animator may be gone by now, so both are held by handles and
            // checked.
            if (piece) piece->Destroy();
            if (auto* audio = AudioSystemProvider::System())
                audio->PlaySound(&configuration::AudioConfiguration::CoinReceived);
            if (self) self->Arrived.Raise();
        });
    return way;
}

}  // namespace game
