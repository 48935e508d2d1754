/*
 * Lends views made from layouts to windows, stacks them, and keeps a shade just behind the front
 * one. Take and GiveBack change the stack in _open, while the views stay in _views for the next
 * use. Front decides from the stack which view counts, and Darken, run at each Take and each
 * update, moves and fades the two shades to match.
 */
#include "ui/window/Windows.h"

#include <algorithm>

#include "engine/core/Reversed.h"
#include "engine/scene/Frame.h"
#include "engine/scene/Resources.h"
#include "engine/scene/Template.h"
#include "engine/ui/UiSystem.h"
#include "ui/window/AWindow.h"

namespace game {

engine::Handle<engine::SceneObject> Windows::Take(const std::string& layout, WindowBase& window) {
    const auto last = std::ranges::find(_open, layout, &Lending::layout);
    if (last != _open.end()) {
        // A copy, since ending the window may remove the entry that `last` points to.
        const auto other = last->window;
        if (!other->IsClosing()) return nullptr;
        other->End();
        if (IsOpen(layout)) return nullptr;  // whoever waited for its end was faster
    }
    View& view = _views[layout];
    if (!view) {
        const auto made = engine::Resources::Current().Load<engine::Template>(layout);
        if (!made) return nullptr;
        view = made->Instantiate(&Owner());
    }
    _open.push_back({layout, view, framework::Ref(&window)});
    view->SetSiblingIndex(static_cast<int>(Owner().Children().size()));
    view->SetActive(true);
    _areClosed.Set(false);
    // The same layout means the same view, so Darken alone would see no new front.
    engine::UiSystem::Get().Unsettle();  // also where it follows one of the same layout
    // Zero seconds: puts the shade in place now without moving the fade on.
    Darken(0);
    return view;
}

void Windows::GiveBack(const std::string& layout) {
    std::erase_if(_open, [&](const Lending& lending) { return lending.layout == layout; });
    if (const auto& view = _views[layout]) view->SetActive(false);
}

void Windows::EndAll() {
    // A copy, since windows that end may change _open during the walk.
    const auto open = _open;
    for (const auto& lending : engine::Reversed(open)) {
        if (lending.window) lending.window->End();
    }
}

bool Windows::IsOpen(const std::string& layout) const {
    return std::ranges::find(_open, layout, &Lending::layout) != _open.end();
}

std::vector<const engine::SceneObject*> Windows::Open() const {
    std::vector<const engine::SceneObject*> views;
    for (const auto& lending : _open) views.push_back(lending.view.Get());
    return views;
}

void Windows::OnCreated() {
    // The alpha set in the layout is the full darkness; it is read before Darken first overwrites
    // it.
    if (Shade) _darkness = Shade->Alpha();
    int at = 0;
    for (const auto& shade : {Shade, LastShade}) {
        auto* touched = shade ? shade->Owner().GetComponent<WindowShade>() : nullptr;
        if (touched) _taps[at++] = touched->Tapped.Connect([this] { OnTappedBeside(); });
    }
}

void Windows::OnTappedBeside() {
    if (!engine::UiSystem::Get().IsSettled()) return;
    const View front = Front();
    const auto lending = std::ranges::find(_open, front, &Lending::view);
    if (lending != _open.end()) lending->window->OnTappedBeside();
}

void Windows::OnUpdate(float) {
    // GiveBack leaves this value alone, so a window that follows before the next update causes no
    // brief "closed".
    _areClosed.Set(_open.empty());
    Darken(engine::Frame::Current().RealDeltaTime());
}

// One that closes shows already what is behind it, but the last one keeps the screen dark: often another
// follows.
Windows::View Windows::Front() const {
    for (const auto& lending : engine::Reversed(_open)) {
        if (!lending.window->IsClosing()) return lending.view;
    }
    return _open.empty() ? nullptr : _open.back().view;
}

void Windows::Darken(float seconds) {
    if (!Shade || !LastShade) return;
    const View front = Front();
    if (front && (front != _front || Shade->Owner().SiblingIndex() + 1 != front->SiblingIndex())) {
        std::swap(Shade, LastShade);
        // To the end first, so that the front's index no longer counts the shade below it. The
        // shade then takes that index and pushes the front up by one.
        Shade->Owner().SetSiblingIndex(static_cast<int>(Owner().Children().size()));
        Shade->Owner().SetSiblingIndex(front->SiblingIndex());
        // With nothing dark yet there is no old place to fade out from.
        _moved = _shown > 0 ? 0.0f : 1.0f;
    }
    if (front != _front) engine::UiSystem::Get().Unsettle();
    _front = front;
    constexpr float FadeTime = 0.18f;
    const float step = seconds / FadeTime;
    _shown = std::clamp(_shown + (front ? step : -step), 0.0f, 1.0f);
    _moved = std::min(_moved + step, 1.0f);

    // Both together are as dark as one.
    const float whole = _darkness * _shown, now = whole * _moved;
    Shade->SetAlpha(now);
    Shade->SetTouchTarget(!!front);
    Shade->Owner().SetActive(front || _shown > 0);
    // What shines through both is (1 - now) * (1 - last) = 1 - whole. With whole 0.6 and _moved
    // 0.5, now is 0.3 and the last one 0.43: 0.7 * 0.57 = 0.4.
    LastShade->SetAlpha(1 - (1 - whole) / (1 - now));
    LastShade->SetTouchTarget(false);
    LastShade->Owner().SetActive(_moved < 1);
}

}  // namespace game
