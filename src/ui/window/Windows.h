#pragma once
#include <map>
#include <string>
#include <vector>

#include "engine/scene/ComponentTypes.h"
#include "engine/scene/HandleInfo.h"
#include "engine/ui/Picture.h"
#include "engine/ui/TouchSystem.h"
#include "framework/lifetime/Ref.h"
#include "framework/reactive/ReactiveProperty.h"

namespace game {

class WindowBase;

// Hears the taps beside a window.
class WindowShade final : public engine::Component, public engine::ITouchTarget {
public:
    engine::Signal<> Tapped;

private:
    void OnTap(const engine::TouchEvent&) override { Tapped.Raise(); }
};
COMPONENT(WindowShade)

// The part of a canvas that windows lie on, in the order of opening: `<use part="windows"/>`, in front of the
// screen that they belong to. It makes a window's layout when it is first asked for and keeps it. Whatever
// lies behind the front window is darkened and can't be touched; a tap there closes that window, if its close
// button would and nothing is lost by it (StaysOpen). For half a second after the front window has changed,
// such a tap does nothing, nor does one on a careful button, wherever that lies.
class Windows final : public engine::Component {
public:
    // One darkens what is behind the front window; the other fades out where the first has been.
    engine::Handle<engine::Picture> Shade, LastShade;

    // Lends the view made of a layout to one window at a time, in front of all others and visible. Null while
    // another window has it, and when there is no such layout.
    engine::Handle<engine::SceneObject> Take(const std::string& layout, WindowBase& window);
    // One is going to be taken in this frame.
    void Expect() { _areClosed.Set(false); }
    // Hides it.
    void GiveBack(const std::string& layout);
    // At once: the player goes elsewhere.
    void EndAll();

    bool IsOpen(const std::string& layout) const;
    // From back to front.
    std::vector<const engine::SceneObject*> Open() const;
    // No window is open, nor about to take the place of the last one.
    const framework::ReadOnlyProperty<bool>& AreClosed() const { return _areClosed; }

private:
    using View = engine::Handle<engine::SceneObject>;
    struct Lending {
        std::string layout;
        View view;
        framework::Ref<WindowBase> window;
    };

    void OnCreated() override;
    void OnUpdate(float deltaTime) override;
    View Front() const;
    void OnTappedBeside();
    void Darken(float seconds);

    std::map<std::string, View> _views;  // by layout
    std::vector<Lending> _open;          // from back to front
    framework::ReactiveProperty<bool> _areClosed{true};
    View _front;          // what the shade lies behind
    float _darkness = 0;  // of the shade
    engine::Connection _taps[2];
    float _shown = 0, _moved = 1;  // how far it has come, and taken the place of the last one
};
COMPONENT(Windows, NOTE(Shade, "optional"), NOTE(LastShade, "optional"))

}  // namespace game
