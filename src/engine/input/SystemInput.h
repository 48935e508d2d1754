#pragma once
#include <SDL_events.h>

#include <glm/glm.hpp>
#include <optional>
#include <vector>

namespace engine {

class Input;

// Turns the system's mouse, finger and key events into Input. Some systems repeat a touch as a mouse press:
// such a mouse is ignored, so that one tap never counts twice.
class SystemInput {
public:
    explicit SystemInput(Input& input) : _input(input) {}

    // `size` of the drawn picture in pixels; `density` pixels per unit of mouse positions.
    void Handle(const SDL_Event& event, glm::vec2 size, float density);

private:
    void HandleFinger(const SDL_TouchFingerEvent& finger, glm::vec2 size);
    bool IsEcho(Uint32 mouse, Uint32 time) const;
    int PointerOf(SDL_FingerID finger);

    Input& _input;
    std::vector<SDL_FingerID> _fingers;  // the finger that is pointer i + 1
    std::optional<Uint32> _lastTouch;    // ms
};

}  // namespace engine
