#pragma once
#include "engine/scene/Component.h"

namespace engine {

// The back key taps the button or toggle beside it, if a finger could: what is covered or disabled doesn't
// hear it. Of several, the one in front.
class BackButton final : public Component {
public:
    static constexpr int Finger = -1;  // that the key taps with

    static void TapFrontmost();
};

}  // namespace engine
