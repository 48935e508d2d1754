/*
 * Turns pages by toggle, by call or by finger. `_toIndex` is the page aimed at and `_position` the
 * place reached, in pages and fractions of them; a drag or a glide moves the position through
 * MoveTo, which fades and scales the pages, and Arrange places them from the same number. A tab
 * chosen through its toggle comes back through TabToggle to SetToIdx, which starts the glide. A
 * drag and a glide don't run together: beginning one kills the other.
 */
#include "ui/parts/TabScrollView.h"

#include <algorithm>
#include <cmath>
#include <utility>

#include "engine/scene/SceneObject.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/RectTransform.h"
#include "engine/ui/Toggle.h"
#include "engine/ui/UiSystem.h"
#include "engine/ui/UiTweens.h"

namespace game {

void TabScrollView::OnCreated() {
    FindPages();
    for (std::size_t i = 0; i < TabToggles.size(); ++i) {
        // Toggles beyond the last page stay without a pager, so they turn nothing.
        if (static_cast<int>(i) >= Count()) break;
        TabToggles[i]->_pager = this;
        TabToggles[i]->_index = static_cast<int>(i);
        if (TabToggles[i]->Owner().GetComponent<engine::Toggle>()->IsOn()) SetToIdx(static_cast<int>(i));
    }
    MoveTo(_position);
}

void TabScrollView::FindPages() {
    _pages.clear();
    for (auto& page : Pages->Children()) {
        if (page->IsDestroyed()) continue;
        // MoveTo relies on each page having a CanvasGroup.
        page->GetOrAddComponent<engine::CanvasGroup>();
        _pages.push_back(page.get());
    }
}

void TabScrollView::Rebuild() {
    // A glide still under way would go on towards the old index.
    _glide.Kill();
    FindPages();
    if (_pages.empty()) return;
    const int index = std::clamp(_toIndex.Get(), 0, Count() - 1);
    _toIndex.Set(index);
    MoveTo(static_cast<float>(index));
}

bool TabScrollView::IsHeld() const { return _finger || engine::UiSystem::Get().Touches().IsHeld(Owner()); }

void TabScrollView::LetGo() {
    // Forgetting the finger first makes OnDrag and OnEndDrag ignore whatever it still sends.
    if (std::exchange(_finger, {})) Glide();
    engine::UiSystem::Get().Touches().CancelOn(Owner());
}

void TabScrollView::OnDisabled() {
    if (std::exchange(_finger, {})) Glide();
    // Jumps to the end of the glide, so that the pages aren't left halfway when they are shown
    // again.
    _glide.Complete();
}

void TabScrollView::OnFrame(float seconds) {
    if (!_finger || seconds <= 0) return;
    const float speed = (_position - std::exchange(_lastPosition, _position)) / seconds;
    // Smooths the speed independently of the frame rate: after 0.04 seconds about 37% of the old
    // value is left.
    _speed = glm::mix(speed, _speed, std::exp(-seconds * 25));
}

void TabScrollView::SetTab(int index) {
    if (index >= 0 && index < static_cast<int>(TabToggles.size())) {
        TabToggles[index]->Owner().GetComponent<engine::Toggle>()->SetIsOn(true);
    } else {
        SetToIdx(index);
    }
}

void TabScrollView::SetToIdx(int index) {
    if (Count() == 0) return;
    index = std::clamp(index, 0, Count() - 1);
    if (index == _toIndex.Get()) return;
    // The first choice jumps to its page; later ones glide.
    const bool isFirst = _toIndex.Get() < 0;
    // Set before moving, as MoveTo lets only this page take input.
    _toIndex.Set(index);
    isFirst ? MoveTo(static_cast<float>(index)) : Glide();
}

void TabScrollView::Glide() {
    _glide.Kill();
    _glide = engine::Tween::Between<float>(_position, static_cast<float>(_toIndex.Get()), GlideDuration,
                                           [this](float now) { MoveTo(now); })
                 .SetEase(engine::Easing::OutCubic)
                 .LinkTo(engine::Handle<engine::Object>(this))
                 .SetRealTime();
}

void TabScrollView::OnBeginDrag(const engine::TouchEvent& event) {
    _glide.Kill();
    _dragStart = _lastPosition = _position;
    _finger = event.finger;
    _speed = 0;
}

void TabScrollView::OnDrag(const engine::TouchEvent& event) {
    if (_finger != event.finger) return;
    // The way is in pages: 200 units on a width of 800 make 0.25. The minimum of 1 avoids dividing
    // by zero before there is a size.
    const float way = (event.position.x - event.pressPosition.x) / std::max(Transform().Size().x, 1.0f);
    const float wanted = _dragStart - way, last = static_cast<float>(Count() - 1);
    const float inside = std::clamp(wanted, 0.0f, last);
    constexpr float Resistance = 0.25f;  // of a page pulled beyond the ends
    // Pulled 0.4 pages beyond an end, it gives way by only 0.1.
    MoveTo(inside + (wanted - inside) * Resistance);
}

void TabScrollView::OnEndDrag(const engine::TouchEvent& event) {
    constexpr float Carry = 0.25f;  // seconds that a quick finger's way goes on
    if (_finger != event.finger) return;
    _finger.reset();
    // Let go at 1.2 with 3 pages a second, the swing of 0.75 is cut to 0.5, and 1.7 rounds to page
    // 2.
    const float swing = std::clamp(_speed * Carry, -0.5f, 0.5f);
    SetTab(std::clamp(static_cast<int>(std::lround(_position + swing)), 0, Count() - 1));
    // Needed when the page stays the same: SetToIdx returns early then, and the pages would stop
    // where the finger left them.
    Glide();
}

void TabScrollView::MoveTo(float position) {
    constexpr float StillWhole = 100, Gone = 1000;  // canvas units that a page is away from its place
    _position = position;
    for (int i = 0; i < Count(); ++i) {
        const float distance = std::abs(static_cast<float>(i) - position);
        const bool isSeen = distance < 0.999f;
        if (_pages[i]->ActiveSelf() != isSeen) _pages[i]->SetActive(isSeen);
        if (!isSeen) continue;
        // With a width of 1100, a page half a page away is 550 units off: (550 - 100) / 900 = 0.5,
        // so half transparent and scaled to 0.925.
        const float leaving =
            std::clamp((distance * Transform().Size().x - StillWhole) / (Gone - StillWhole), 0.0f, 1.0f);
        auto& page = *_pages[i]->GetComponent<engine::CanvasGroup>();
        page.SetAlpha(1 - leaving);
        page.SetInteractable(i == _toIndex.Get());  // what passes by opens nothing
        page.SetClipping(distance > 0);             // and covers no other page
        _pages[i]->SetLocalScale(glm::vec3(1 - 0.15f * leaving));
    }
}

void TabScrollView::Arrange() {
    const glm::vec2 size = Transform().Size();
    for (int i = 0; i < Count(); ++i) {
        _pages[i]->GetComponent<engine::RectTransform>()->Place(
            {(static_cast<float>(i) - _position) * size.x, 0}, size);
    }
}

// ---- the button ----

void TabToggle::OnCreated() {
    const auto toggle = Owner().GetComponent<engine::Toggle>();
    _changed = toggle->Changed.Connect([this](bool on) {
        // The toggle may change before the pager has linked it, or have no page at all.
        if (on && _pager) _pager->SetToIdx(_index);
        Show(on, 0.15f);
    });
    Show(toggle->IsOn(), 0);
}

void TabToggle::Show(bool on, float seconds) {
    auto& rect = *Owner().GetComponent<engine::RectTransform>();
    const glm::vec2 size(on ? EnabledWidth : DisabledWidth, rect.SizeDelta().y);
    if (seconds > 0) {
        engine::SizeTo(rect, size, seconds).SetRealTime();
    } else {
        rect.SetSizeDelta(size);
    }
}

}  // namespace game
