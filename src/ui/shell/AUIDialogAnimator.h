#pragma once
#include "engine/scene/Component.h"
#include "framework/promises/Promise.h"

namespace game {

// How a dialog comes and goes. Every dialog has one; it runs in real time, also while the game is paused.
class AUIDialogAnimator : public engine::Component {
public:
    // Resolved when the dialog stands, and when it is gone. The caller then takes it off the screen.
    virtual framework::Promise<> Play() = 0;
    virtual framework::Promise<> Reverse() = 0;
};

}  // namespace game
