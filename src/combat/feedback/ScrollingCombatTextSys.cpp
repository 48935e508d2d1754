/*
 * Turns hits and healing into lines of text and lets pooled entries play them. A hit first tries
 * to join a number that already flies up from the same anchor; otherwise it takes a free entry, up
 * to a limit for each anchor. An entry goes through spawn, stable and despawn phases, then
 * disposes itself and can be used again. Each entry keeps one view for good, and the views go back
 * to the outer pool when the system is disposed.
 */
#include "combat/feedback/ScrollingCombatTextSys.h"

#include <algorithm>

#include "configuration/view/HudViewConfiguration.h"
#include "configuration/view/SampleOf.h"
#include "engine/core/Numbers.h"
#include "engine/services/Platform.h"
#include "engine/tween/Easing.h"
#include "framework/services/ILocalizationService.h"

namespace game {
namespace {

using configuration::ScrollingCombatTextConfig;

// What a value is at a moment of the three phases.
float Course(const ScrollingCombatTextConfig& c, float time, float initial, float stable, float last) {
    // A phase without length counts as finished, which avoids a division by zero.
    auto part = [](float passed, float duration) {
        return duration > 0 ? engine::Ease(engine::Easing::OutQuad, std::clamp(passed / duration, 0.f, 1.f))
                            : 1;
    };
    if (time < c.SpawnDuration) return glm::mix(initial, stable, part(time, c.SpawnDuration));
    // During the stable phase the passed time is negative and clamped to 0, so the value rests at
    // `stable` until the despawn phase begins.
    return glm::mix(stable, last, part(time - c.SpawnDuration - c.StableDuration, c.DespawnDuration));
}

glm::vec4 ColourOf(const ScrollingCombatTextConfig& c, const HitResult& result) {
    // Comes before the element: a head shot has the critical colour even if its damage is fire,
    // poison or bolt.
    if (result.Type == HitResult::HitType::HeadShot) return c.ColorDamagePhysicalCritical;
    switch (result.DamageElement) {
        case DamageElement::Fire: return c.ColorDamageFire;
        case DamageElement::Poison: return c.ColorDamagePoison;
        case DamageElement::Bolt: return c.ColorDamageBolt;
        case DamageElement::Physical: break;
    }
    // Only physical damage gets here, so a critical fire hit keeps the colour of fire.
    return result.Critical ? c.ColorDamagePhysicalCritical : c.ColorDamagePhysical;
}

// 12 becomes "-12", while 0 has no sign.
std::string DamageText(std::int32_t damage) { return damage == 0 ? "0" : '-' + std::to_string(damage); }

}  // namespace

// One text in flight, used again and again with the same view. _time also tells whether the entry
// is in use: Reset sets it to 0, Dispose to -1.
class ScrollingCombatTextSys::HitInfoEntryActivity final
    : public virtual framework::IImplicitlyDisposableActivity {
public:
    HitInfoEntryActivity(engine::Handle<ScrollingCombatTextViewV2> view, const ScrollingCombatTextConfig& c)
        : _view(view), _configuration(c) {}

    void Reset(engine::Handle<engine::RectTransform> anchor, Line line) {
        const auto& c = _configuration;
        auto& random = *engine::Platform::Current().Random;
        _anchor = anchor;
        _time = 0;
        _line = std::move(line);
        // Critical numbers and words are enlarged, plain numbers aren't. The factor applies to the
        // stable and the last scale, not to the initial one.
        _stress = _line.Type == ScrollingCombatTextType::Numeric ? 1 : c.CriticalScaleFactor;
        const float height = _line.Type == ScrollingCombatTextType::Critical ? c.CriticalOffset
                             : _line.Type == ScrollingCombatTextType::Text   ? c.TextOffset
                                                                             : 0;
        // A random direction with y from 0 up. It is normalized below, so that Spread alone limits
        // the distance; the check of the length avoids dividing by zero.
        const glm::vec3 way(random.Range(-1.0f, 1.0f), random.Range(0.0f, 1.0f), 0);
        const float length = glm::length(way);
        _start = c.InitialOffset + glm::vec3(0, height, 0);
        if (length > 0) _start += way / length * (c.Spread * random.Range(0.0f, 1.0f));

        _view->Text->SetText(_line.Text);
        _view->SetActive(true);
        // Sets place, scale and tint at once; otherwise the view would keep those of its last use
        // until the next update.
        Show();
    }
    void Update(float deltaTime) {
        _time += deltaTime;
        const auto& c = _configuration;
        if (_time >= c.SpawnDuration + c.StableDuration + c.DespawnDuration) {
            Dispose();
        } else {
            // It stays where he has vanished.
            if (_anchor && !_anchor->Owner().ActiveSelf()) _anchor = nullptr;
            Show();
        }
    }
    // Healing has IsHit unset, so it neither takes in hits nor counts towards the limit.
    bool IsHitAt(const engine::RectTransform* anchor) const {
        return !IsDisposed() && _line.IsHit && _anchor.Get() == anchor;
    }
    // Whether this number has taken in another hit.
    bool TryAdd(const Line& hit) {
        constexpr float Moment = 0.3f;  // seconds
        constexpr auto Plain = ScrollingCombatTextType::Numeric;
        // The time runs from the first hit and isn't reset by later ones, so a number can't be
        // kept alive by steady fire. Critical hits and words stay on their own, and so do hits of
        // another colour.
        if (_time > Moment || _line.Type != Plain || hit.Type != Plain || _line.Colour != hit.Colour)
            return false;
        // A plain sum could overflow. "-12" that takes in 5 becomes "-17".
        _line.Damage = engine::AddSaturated(_line.Damage, hit.Damage);
        _view->Text->SetText(DamageText(_line.Damage));
        return true;
    }

    // An entry whose view was destroyed counts as disposed too.
    bool IsDisposed() const override { return _time < 0 || !_view; }
    void Dispose() override {
        if (_time < 0) return;
        // Set before the event is raised, so that listeners find the entry disposed and a nested
        // Dispose returns at once.
        _time = -1;
        _anchor = nullptr;
        if (_view) _view->SetActive(false);
        _onDispose.Raise();
        // The entry will be used again; listeners of this use must not hear of the end of the
        // next.
        _onDispose.Clear();
    }
    framework::Subscription OnDisposeEvent(framework::Action call) override {
        return _onDispose.Subscribe(std::move(call));
    }

private:
    void Show() {
        const auto& c = _configuration;
        // The view follows the anchor, while the offsets below move only the text inside it.
        // Without an anchor the view stays where it was.
        if (_anchor) _view->Owner().SetPosition(_anchor->Owner().Position());
        auto& text = _view->Text->Owner();
        // 0 during the spawn phase, 1 from the end of the stable phase. With 0.2 s of spawn and
        // 0.5 s of stable time it is 0.5 at 0.45 s. The lower bound avoids a division by zero.
        const float drift =
            std::clamp((_time - c.SpawnDuration) / std::max(c.StableDuration, 1e-3f), 0.f, 1.f);
        const float way = engine::Ease(engine::Easing::OutQuad, drift) * c.StableOffset;
        text.SetLocalPosition(_start - glm::vec3(0, way, 0));
        const float scale =
            Course(c, _time, c.InitialScale, _stress * c.StableScale, _stress * c.DespawnScale);
        text.SetLocalScale(glm::vec3(scale));
        glm::vec4 colour = _line.Colour;
        // Multiplied, so that a colour configured as half transparent stays so in proportion.
        colour.a *= Course(c, _time, c.InitialAlpha, c.StableAlpha, c.DespawnAlpha);
        _view->Text->SetTint(colour);
    }

    const engine::Handle<ScrollingCombatTextViewV2> _view;  // its own as long as the level lasts
    const ScrollingCombatTextConfig& _configuration;
    engine::Handle<engine::RectTransform> _anchor;
    Line _line;
    glm::vec3 _start{0};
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
          // Each view taken is noted for OnDispose. Start checks _sample before it asks the pool
          // for an entry, so it isn't null here.
          _taken.push_back(_views.Take(*_sample, {}, &_root->Owner()));
          return framework::Make<HitInfoEntryActivity>(_taken.back(), _configuration);
      }))) {}

EndingActivity ScrollingCombatTextSys::StartScrollingHitTextActivity(const RectTransformRefComp& anchor,
                                                                     const HitResult& result) {
    if (IsDisposed() || !anchor.Value) return nullptr;
    Line line = LineOf(result);
    int shown = 0;
    for (const auto& entry : _pool->Objects()) {
        if (!entry->IsHitAt(anchor.Value.Get())) continue;
        // The caller gets a link to the entry that is already flying, so several hits may share
        // one. Joining is tried before the limit counts, and thus works even when the limit is
        // reached.
        if (entry->TryAdd(line)) return EndingActivity(entry.get());
        ++shown;
    }
    return shown < MAX_INSTANCES_PER_UNIT ? Start(anchor, std::move(line)) : nullptr;
}

ScrollingCombatTextSys::Line ScrollingCombatTextSys::LineOf(const HitResult& hit) const {
    Line line{.Colour = ColourOf(_configuration, hit),
              .Type = ScrollingCombatTextType::Text,
              .IsHit = true,
              .Damage = hit.Damage};
    switch (hit.Type) {
        case HitResult::HitType::Evasion: line.Text = _localization.Localize("hit-dodged"); break;
        case HitResult::HitType::HeadShot: line.Text = _localization.Localize("hit-snuffed-out"); break;
        case HitResult::HitType::Hit:
            // Only a hit of this type can be Numeric, the one kind that adds up.
            line.Type = hit.Critical ? ScrollingCombatTextType::Critical : ScrollingCombatTextType::Numeric;
            line.Text = DamageText(hit.Damage);
            // A critical hit of 12 reads "-12!", one without damage just "0".
            if (hit.Critical && hit.Damage != 0) line.Text += '!';
            break;
    }
    return line;
}

EndingActivity ScrollingCombatTextSys::StartScrollingHealingTextActivity(const RectTransformRefComp& anchor,
                                                                         std::int32_t amount) {
    return Start(anchor, {.Text = '+' + std::to_string(amount), .Colour = _configuration.ColorHealing});
}

EndingActivity ScrollingCombatTextSys::Start(const RectTransformRefComp& anchor, Line line) {
    if (!_root || !_sample || !anchor.Value) return nullptr;
    // The pool isn't touched any more once the system is disposed.
    auto* entry = IsDisposed() ? nullptr : _pool->GetFreeObject();
    if (!entry) return nullptr;
    entry->Reset(anchor.Value, std::move(line));
    return EndingActivity(entry);
}

void ScrollingCombatTextSys::OnUpdate(float deltaTime) {
    if (!IsDisposed()) _pool->Visit([&](HitInfoEntryActivity& entry) { entry.Update(deltaTime); });
}

void ScrollingCombatTextSys::OnDispose() {
    // Includes the views of entries that are free at the moment, as an entry never gives its view
    // back by itself.
    for (const auto& view : _taken) _views.Return(view);
}

}  // namespace game
