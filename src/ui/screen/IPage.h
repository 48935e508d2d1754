#pragma once
#include "engine/scene/Handle.h"
#include "framework/lifetime/IDisposable.h"

namespace engine {
class SceneObject;
}

namespace game {

// A page of the main screen; see APage.
class IPage : public virtual framework::IDisposable {
public:
    // Fills it, below this object. What it throws costs the page, not the menu.
    virtual void Open(engine::SceneObject& place) = 0;
    // The player looks at it now, or asked for it again; and they go to another one.
    virtual void Select() = 0;
    virtual void Leave() = 0;
};

}  // namespace game
