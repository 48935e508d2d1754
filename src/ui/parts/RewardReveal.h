#pragma once
#include "engine/tween/Tween.h"
#include "engine/ui/ScrollView.h"
#include "ui/parts/JourneyAwardEntry.h"

namespace game {

// The rewards of a run, which land one after the other: `<use part="reward-reveal"/>`.
class RewardRevealView final : public framework::AUIView {
public:
    using List = engine::Handle<framework::ReactiveCollectionLayoutUIView>;

    engine::Handle<engine::ScrollView> LootList;
    List ItemAwards, OtherAwards;  // in it; what a film can't multiply stands apart

    // Nothing of them is seen before Reveal.
    void Show(framework::IDisposeProvider& scope, const Awards& awards, const IGameCtx& game);
    // Seconds; the count begins that long after its reward.
    struct Pace {
        float Landing, Every, CountFrom, Counting;
    };
    // Puts it into the show from this moment on, in seconds, and tells when all have landed.
    float Reveal(const engine::Sequence& show, float at, const Pace& pace);

private:
    void Reveal(const engine::Sequence& show, float at, JourneyAwardEntryUIView& cell,
                const Pace& pace) const;

    const IGameCtx* _game = nullptr;
};
COMPONENT(RewardRevealView, LootList, ItemAwards, OtherAwards)

// Grows to its full size, and a little beyond.
engine::Tween Appear(engine::SceneObject& object, const glm::vec3& from, float seconds);

}  // namespace game
