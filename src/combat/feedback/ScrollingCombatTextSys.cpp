#include "combat/feedback/ScrollingCombatTextSys.h"

#include <algorithm>

#include "configuration/view/HudViewConfiguration.h"
#include "configuration/view/SampleOf.h"
#include "engine/services/Platform.h"
#include "engine/tween/Easing.h"
#include "framework/services/ILocalizationService.h"

namespace game {
namespace {

using configuration::ScrollingCombatTextConfig;

// What a value is at a moment of the three phases.
float Course(const ScrollingCombatTextConfig& c, float time, float initial, float stable, float last) {
    auto part = [](float passed, float duration) {
        return duration > 0 ? engine::Ease(engine::Easing::OutQuad, std::clamp(passed / duration, 0.f, 1.f))
                            : 1;
    };
    if (time < c.SpawnDuration) return glm::mix(initial, stable, part(time, c.SpawnDuration));
    return glm::mix(stable, last, part(time - c.SpawnDuration - c.StableDuration, c.DespawnDuration));
}

glm::vec4 ColourOf(const ScrollingCombatTextConfig& c, const HitResult& result) {
    if (result.Type == HitResult::HitType::HeadShot) return c.ColorDamagePhysicalCritical;
    switch (result.DamageElement) {
        case DamageElement::Fire: return c.ColorDamageFire;
        case DamageElement::Poison: return c.ColorDamagePoison;
        case DamageElement::Bolt: return c.ColorDamageBolt;
        case DamageElement::Physical: break;
    }
    return result.Critical ? c.ColorDamagePhysicalCritical : c.ColorDamagePhysical;
}

}  // namespace

class ScrollingCombatTextSys::HitInfoEntryActivity final
    : public virtual framework::IImplicitlyDisposableActivity {
public:
    HitInfoEntryActivity(engine::Handle<ScrollingCombatTextViewV2> view, const ScrollingCombatTextConfig& c)
        : _view(view), _configuration(c) {}

    void Reset(engine::Handle<engine::RectTransform> anchor, std::string_view text, const glm::vec4& colour,
               ScrollingCombatTextType type) {
        const auto& c = _configuration;
        auto& random = *engine::Platform::Current().Random;
        _anchor = anchor;
        _time = 0;
        _stress = type == ScrollingCombatTextType::Numeric ? 1 : c.CriticalScaleFactor;
        const float height = type == ScrollingCombatTextType::Critical ? c.CriticalOffset
                             : type == ScrollingCombatTextType::Text   ? c.TextOffset
                                                                       : 0;
        const glm::vec3 way(random.Range(-1.0f, 1.0f), random.Range(0.0f, 1.0f), 0);
        const float length = glm::length(way);
        _start = c.InitialOffset + glm::vec3(0, height, 0);
        if (length > 0) _start += way / length * (c.Spread * random.Range(0.0f, 1.0f));

        _view->Text->SetText(text);
        _colour = colour;
        _view->SetActive(true);
        Show();
    }
    void Update(float deltaTime) {
        _time += deltaTime;
        const auto& c = _configuration;
        if (_time >= c.SpawnDuration + c.StableDuration + c.DespawnDuration) {
            Dispose();
        } else {
            Show();
        }
    }
    bool IsAt(const engine::RectTransform* anchor) const { return !IsDisposed() && _anchor.Get() == anchor; }

    bool IsDisposed() const override { return _time < 0 || !_view; }
    void Dispose() override {
        if (_time < 0) return;
        _time = -1;
        _anchor = nullptr;
        if (_view) _view->SetActive(false);
        _onDispose.Raise();
        _onDispose.Clear();
    }
    framework::Subscription OnDisposeEvent(framework::Action call) override {
        return _onDispose.Subscribe(std::move(call));
    }

private:
    void Show() {
        const auto& c = _configuration;
        if (_anchor) _view->Owner().SetPosition(_anchor->Owner().Position());
        auto& text = _view->Text->Owner();
        const float drift =
            std::clamp((_time - c.SpawnDuration) / std::max(c.StableDuration, 1e-3f), 0.f, 1.f);
        const float way = engine::Ease(engine::Easing::OutQuad, drift) * c.StableOffset;
        text.SetLocalPosition(_start - glm::vec3(0, way, 0));
        const float scale =
            Course(c, _time, c.InitialScale, _stress * c.StableScale, _stress * c.DespawnScale);
        text.SetLocalScale(glm::vec3(scale));
        glm::vec4 colour = _colour;
        colour.a *= Course(c, _time, c.InitialAlpha, c.StableAlpha, c.DespawnAlpha);
        _view->Text->SetTint(colour);
    }

    const engine::Handle<ScrollingCombatTextViewV2> _view;  // its own as long as the level lasts
    const ScrollingCombatTextConfig& _configuration;
    engine::Handle<engine::RectTransform> _anchor;
    glm::vec3 _start{0};
    glm::vec4 _colour{1};
    float _time = -1;  // seconds; negative: free
    float _stress = 1;
    framework::Event<> _onDispose;
};

ScrollingCombatTextSys::ScrollingCombatTextSys(engine::Handle<engine::RectTransform> root,
                                               SceneObjectPool<ScrollingCombatTextViewV2>& pool,
                                               const ScrollingCombatTextConfig& configuration,
                                               const framework::ILocalizationService& localization)
    : _root(root),
      _views(pool),
      _configuration(configuration),
      _localization(localization),
      _sample(configuration::SampleOf<ScrollingCombatTextViewV2>(configuration.View)),
      _pool(Add(framework::Make<framework::PoolEx<HitInfoEntryActivity>>([this] {
          _taken.push_back(_views.Take(*_sample, {}, &_root->Owner()));
          return framework::Make<HitInfoEntryActivity>(_taken.back(), _configuration);
      }))) {}

EndingActivity ScrollingCombatTextSys::StartScrollingHitTextActivity(const RectTransformRefComp& anchor,
                                                                     const HitResult& result) {
    if (IsDisposed()) return nullptr;
    const auto& entries = _pool->Objects();
    const auto count = std::count_if(entries.begin(), entries.end(),
                                     [&](auto& entry) { return entry->IsAt(anchor.Value.Get()); });
    if (count >= MAX_INSTANCES_PER_UNIT) return nullptr;

    const glm::vec4 colour = ColourOf(_configuration, result);
    switch (result.Type) {
        case HitResult::HitType::Evasion:
            return Start(anchor, _localization.Localize("hit-dodged"), colour, ScrollingCombatTextType::Text);
        case HitResult::HitType::HeadShot:
            return Start(anchor, _localization.Localize("hit-snuffed-out"), colour,
                         ScrollingCombatTextType::Text);
        case HitResult::HitType::Hit: break;
    }
    std::string text = std::to_string(result.Damage);
    if (result.Damage != 0) {
        text.insert(0, 1, '-');
        if (result.Critical) text += '!';
    }
    return Start(anchor, text, colour,
                 result.Critical ? ScrollingCombatTextType::Critical : ScrollingCombatTextType::Numeric);
}

EndingActivity ScrollingCombatTextSys::StartScrollingHealingTextActivity(const RectTransformRefComp& anchor,
                                                                         std::int32_t amount) {
    return Start(anchor, '+' + std::to_string(amount), _configuration.ColorHealing,
                 ScrollingCombatTextType::Numeric);
}

EndingActivity ScrollingCombatTextSys::Start(const RectTransformRefComp& anchor, std::string_view text,
                                             const glm::vec4& colour, ScrollingCombatTextType type) {
    if (!_root || !_sample || !anchor.Value) return nullptr;
    auto* entry = IsDisposed() ? nullptr : _pool->GetFreeObject();
    if (!entry) return nullptr;
    entry->Reset(anchor.Value, text, colour, type);
    return EndingActivity(entry);
}

void ScrollingCombatTextSys::OnUpdate(float deltaTime) {
    if (!IsDisposed()) _pool->Visit([&](HitInfoEntryActivity& entry) { entry.Update(deltaTime); });
}

void ScrollingCombatTextSys::OnDispose() {
    for (const auto& view : _taken) _views.Return(view);
}

}  // namespace game
