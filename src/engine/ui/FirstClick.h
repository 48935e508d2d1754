#pragma once

namespace engine {

// Of several fingers that click something in one frame, the first decides.
class FirstClick {
public:
    // True for it alone.
    static bool Take();
    static void NextFrame();
};

}  // namespace engine
