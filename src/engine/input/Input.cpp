/*
 * Keeps the last position of each pressed pointer in `_pressed` and raises events only for changes
 * that fit it. It is updated before listeners hear, so IsPressed is already right for them.
 */
#include "engine/input/Input.h"

#include <utility>

namespace engine {

void Input::Press(int pointer, glm::vec2 position) {
    if (_pressed.try_emplace(pointer, position).second)
        Pointer.Raise({PointerPhase::Down, pointer, position});
}

void Input::Move(int pointer, glm::vec2 position) {
    const auto found = _pressed.find(pointer);
    if (found == _pressed.end() || found->second == position) return;
    found->second = position;
    Pointer.Raise({PointerPhase::Move, pointer, position});
}

void Input::Release(int pointer, glm::vec2 position) {
    if (_pressed.erase(pointer)) Pointer.Raise({PointerPhase::Up, pointer, position});
}

void Input::CancelAll() {
    // Emptying the map first lets listeners press anew without disturbing this loop.
    for (const auto& [pointer, position] : std::exchange(_pressed, {})) {
        Pointer.Raise({PointerPhase::Cancel, pointer, position});
    }
}

}  // namespace engine
