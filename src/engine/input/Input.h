#pragma once
#include <glm/glm.hpp>
#include <map>

#include "engine/core/Signal.h"

namespace engine {

enum class PointerPhase {
    Down,
    Move,
    Up,
    Cancel,  // taken away by the system: whatever it held is let go, and nothing was clicked
};

struct PointerEvent {
    PointerPhase phase = PointerPhase::Down;
    int pointer = 0;           // 0 the mouse, 1 and up the fingers; used again once lifted
    glm::vec2 position{0, 0};  // pixels of the drawn picture, origin top left, y down
};

// What the player does, from whatever source: a finger, the mouse or a script. Each pointer tells Down, any
// number of Moves, then Up or Cancel; what breaks that order is dropped here, so listeners needn't check.
// A mouse that isn't pressed is not heard of.
class Input {
public:
    Signal<const PointerEvent&> Pointer;
    Signal<> Back;  // the phone's back key, Escape on a desktop

    void Press(int pointer, glm::vec2 position);
    void Move(int pointer, glm::vec2 position);
    void Release(int pointer, glm::vec2 position);
    void CancelAll();  // the game lost the player's attention

    bool IsPressed(int pointer) const { return _pressed.contains(pointer); }

private:
    std::map<int, glm::vec2> _pressed;
};

}  // namespace engine
