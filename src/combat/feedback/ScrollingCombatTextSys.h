#pragma once
#include <string>

#include "combat/feedback/ScrollingCombatTextViewV2.h"
#include "framework/lifetime/ADisposable.h"
#include "framework/pools/Pool.h"
#include "run/Activity.h"
#include "run/SceneObjectPool.h"
#include "run/hits/HitResult.h"
#include "run/stats/References.h"

namespace configuration {
struct ScrollingCombatTextConfig;
}
namespace framework {
class ILocalizationService;
}

namespace game {

// Numbers and words that fly up from whoever is hit or healed.
class ScrollingCombatTextSys final : public framework::ADisposable,
                                     public virtual framework::IUpdatableSystem {
public:
    static constexpr int MAX_INSTANCES_PER_UNIT = 5;

    // The texts lie below `root`, a rectangle of the HUD; their views outlive the level in `pool`.
    ScrollingCombatTextSys(engine::Handle<engine::RectTransform> root,
                           SceneObjectPool<ScrollingCombatTextViewV2>& pool,
                           const configuration::ScrollingCombatTextConfig& configuration,
                           const framework::ILocalizationService& localization);

    // Plain hits of one colour add up for a moment. Null when as many as allowed fly up from there already.
    EndingActivity StartScrollingHitTextActivity(const RectTransformRefComp& anchor, const HitResult& result);
    EndingActivity StartScrollingHealingTextActivity(const RectTransformRefComp& anchor, std::int32_t amount);
    void OnUpdate(float deltaTime) override;

protected:
    void OnDispose() override;

private:
    enum class ScrollingCombatTextType { Numeric, Critical, Text };
    struct Line {
        std::string Text;
        glm::vec4 Colour{1};
        ScrollingCombatTextType Type = ScrollingCombatTextType::Numeric;
        bool IsHit = false;
        std::int32_t Damage = 0;
    };
    class HitInfoEntryActivity;

    Line LineOf(const HitResult& hit) const;
    EndingActivity Start(const RectTransformRefComp& anchor, Line line);

    engine::Handle<engine::RectTransform> _root;
    SceneObjectPool<ScrollingCombatTextViewV2>& _views;
    const configuration::ScrollingCombatTextConfig& _configuration;
    const framework::ILocalizationService& _localization;
    const ScrollingCombatTextViewV2* _sample;  // null when its file is broken
    std::vector<engine::Handle<ScrollingCombatTextViewV2>> _taken;
    framework::Ref<framework::PoolEx<HitInfoEntryActivity>> _pool;
};

}  // namespace game
