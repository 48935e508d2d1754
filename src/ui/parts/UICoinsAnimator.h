#pragma once
#include <deque>

#include "engine/scene/ComponentTypes.h"
#include "engine/scene/HandleInfo.h"
#include "engine/tween/Tween.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Label.h"
#include "engine/ui/RectTransform.h"
#include "framework/promises/Promise.h"

namespace game {

// "+100", and coins or gems that drop out of it and fly to their counter. One drop after the other. Times in
// seconds, lengths in canvas units.
class UICoinsAnimator final : public engine::Component {
public:
    engine::Handle<engine::Label> Text;
    engine::Handle<engine::CanvasGroup> TextCanvas;
    engine::Handle<engine::RectTransform> CoinsTarget, GemsTarget;
    engine::Handle<engine::SceneObject> Drops;      // where they drop
    engine::Handle<engine::SceneObject> Coin, Gem;  // samples, inactive
    float SpawnSpread = 10, DropSpread = 320;
    std::int32_t DroppedEntities = 14;  // whatever the count
    float TextFadeDuration = 0.25f, DropDuration = 0.35f, StableDuration = 0.12f, FlyDuration = 0.45f,
          SpawnDuration = 0.35f;

    engine::Signal<> Arrived;  // each of them

    // Resolved when its own drop starts. `from`: a place in the world, for those that drop somewhere else.
    framework::Promise<> DropCoins(std::int32_t count, std::optional<glm::vec3> from = {}) {
        return Drop({count, Coin, CoinsTarget, from, {}});
    }
    framework::Promise<> DropGems(std::int32_t count) { return Drop({count, Gem, GemsTarget, {}, {}}); }
    // Seconds from its start until the first one arrives.
    float FlightTime() const { return TextFadeDuration + DropDuration + StableDuration + FlyDuration; }

private:
    struct Waiting {
        std::int32_t count;
        engine::Handle<engine::SceneObject> sample;
        engine::Handle<engine::RectTransform> target;
        std::optional<glm::vec3> from;
        framework::Pending<> started;
    };

    void OnCreated() override { TextCanvas->SetAlpha(0); }
    framework::Promise<> Drop(const Waiting& drop);
    void Start();
    engine::Tween DropOne(engine::SceneObject& sample, const glm::vec3& target);

    std::deque<Waiting> _drops;  // the first one runs
};
COMPONENT(UICoinsAnimator, Text, TextCanvas, CoinsTarget, GemsTarget, Drops, Coin, Gem, SpawnSpread,
          DropSpread, DroppedEntities, TextFadeDuration, DropDuration, StableDuration, FlyDuration,
          SpawnDuration)

}  // namespace game
