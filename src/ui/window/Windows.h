#pragma once
#include <map>
#include <string>

#include "engine/scene/ComponentTypes.h"
#include "framework/lifetime/Ref.h"

namespace game {

class WindowBase;

// The part of a canvas that windows lie on, in the order of opening: `<area anchor="fill"><Windows/></area>`,
// in front of the screen that they belong to. It makes a window's layout when it is first asked for and keeps
// it.
class Windows final : public engine::Component {
public:
    // Lends the view made of a layout to one window at a time, in front of all others and visible. Null while
    // another window has it, and when there is no such layout.
    engine::Handle<engine::SceneObject> Take(const std::string& layout, WindowBase& window);
    // Hides it.
    void GiveBack(const std::string& layout);

    bool IsOpen(const std::string& layout) const;

private:
    struct Lending {
        engine::Handle<engine::SceneObject> view;
        framework::Ref<WindowBase> window;
    };
    std::map<std::string, Lending> _views;  // by layout
};
COMPONENT(Windows)

}  // namespace game
