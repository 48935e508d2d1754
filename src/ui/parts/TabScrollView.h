#pragma once
#include <optional>
#include <vector>

#include "engine/scene/ComponentTypes.h"
#include "engine/scene/HandleInfo.h"
#include "engine/tween/Tween.h"
#include "engine/ui/TouchSystem.h"
#include "engine/ui/Widget.h"
#include "framework/reactive/ReactiveProperty.h"

namespace game {

class TabToggle;

// Pages side by side, each as large as itself: the children of `Pages`. Fingers turn them. It glides to the
// page whose toggle is switched on, and switches on the toggle of the page that a finger swipes to; toggles
// are optional. Pages out of sight are switched off. Upright drags are left to the lists on the pages.
class TabScrollView final : public engine::Widget, public engine::IDragTarget {
public:
    float GlideDuration = 0.25f;  // seconds
    engine::Handle<engine::SceneObject> Pages;
    std::vector<engine::Handle<TabToggle>> TabToggles;

    // The page that it shows or moves to.
    const framework::ReadOnlyProperty<int>& ToIndex() const { return _toIndex; }
    bool IsHeld() const;  // by a finger, moving or not
    // Takes the pages from the fingers, and glides back.
    void LetGo();
    // Also switches on the toggle, if the page has one.
    void SetTab(int index);
    // The children of `Pages` have changed. It stays where it was, if that page is still there.
    void Rebuild();

private:
    friend class TabToggle;
    void SetToIdx(int index);

    void OnCreated() override;
    void OnDisabled() override;
    void OnFrame(float seconds) override;
    void Arrange() override;
    bool WantsDrag(glm::vec2 way) const override { return std::abs(way.x) > std::abs(way.y); }
    void OnBeginDrag(const engine::TouchEvent& event) override;
    void OnDrag(const engine::TouchEvent& event) override;
    void OnEndDrag(const engine::TouchEvent& event) override;

    void FindPages();
    int Count() const { return static_cast<int>(_pages.size()); }
    void Glide();
    void MoveTo(float position);

    std::vector<engine::Handle<engine::SceneObject>> _pages;
    framework::ReactiveProperty<int> _toIndex{-1};
    float _position = 0;  // in pages
    float _dragStart = 0;
    std::optional<int> _finger;           // that drags them: of several the last
    float _lastPosition = 0, _speed = 0;  // of the finger, in pages and pages a second
    engine::Tween _glide;
};
COMPONENT(TabScrollView, GlideDuration, Pages, NOTE(TabToggles, "optional"))

// The button of a page, beside a toggle. It is wider while it is on.
class TabToggle final : public engine::Component {
public:
    float DisabledWidth = 190, EnabledWidth = 320;

private:
    friend class TabScrollView;
    void OnCreated() override;
    void Show(bool on, float seconds);

    engine::Handle<TabScrollView> _pager;
    int _index = -1;
    engine::Connection _changed;
};
COMPONENT(TabToggle, DisabledWidth, EnabledWidth)

}  // namespace game
