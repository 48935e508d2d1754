/*
 * Translates SDL events into calls on Input, with positions in pixels. The mouse is pointer 0;
 * fingers get small numbers from their places in `_fingers`. Each finger event also notes its
 * time, by which IsEcho rejects mouse presses that merely repeat a touch.
 */
#include "engine/input/SystemInput.h"

#include <SDL_touch.h>

#include <algorithm>

#include "engine/input/Input.h"

namespace engine {
namespace {

constexpr int MousePointer = 0;
constexpr SDL_FingerID NoFinger = -1;
constexpr Uint32 EchoTime = 500;  // ms after a touch in which a mouse press is taken for its echo

}  // namespace

void SystemInput::Handle(const SDL_Event& event, glm::vec2 size, float density) {
    switch (event.type) {
        case SDL_MOUSEBUTTONDOWN:
            // Only the press needs the echo check: Input drops moves and releases of a pointer
            // that isn't pressed.
            if (event.button.button == SDL_BUTTON_LEFT &&
                !IsEcho(event.button.which, event.button.timestamp)) {
                _input.Press(MousePointer, glm::vec2(event.button.x, event.button.y) * density);
            }
            break;
        case SDL_MOUSEBUTTONUP:
            if (event.button.button == SDL_BUTTON_LEFT) {
                _input.Release(MousePointer, glm::vec2(event.button.x, event.button.y) * density);
            }
            break;
        case SDL_MOUSEMOTION:
            _input.Move(MousePointer, glm::vec2(event.motion.x, event.motion.y) * density);
            break;
        case SDL_FINGERDOWN:
        case SDL_FINGERMOTION:
        case SDL_FINGERUP:
            // Skips touches that SDL makes up from the mouse, which would otherwise count beside
            // the real mouse events.
            if (event.tfinger.touchId != SDL_MOUSE_TOUCHID) HandleFinger(event.tfinger, size);
            break;
        case SDL_KEYDOWN:
            if (event.key.repeat) break;
            if (event.key.keysym.sym == SDLK_AC_BACK || event.key.keysym.sym == SDLK_ESCAPE)
                _input.Back.Raise();
            break;
        default: break;
    }
}

void SystemInput::HandleFinger(const SDL_TouchFingerEvent& finger, glm::vec2 size) {
    _lastTouch = finger.timestamp;
    const int pointer = PointerOf(finger.fingerId);
    // SDL gives finger positions as fractions of the window: 0.5 on a width of 1080 is pixel 540.
    const glm::vec2 position = glm::vec2(finger.x, finger.y) * size;
    if (finger.type == SDL_FINGERDOWN) {
        _input.Press(pointer, position);
    } else if (finger.type == SDL_FINGERMOTION) {
        _input.Move(pointer, position);
    } else {
        // Frees the place but doesn't erase it, as that would renumber the fingers behind it.
        _fingers[static_cast<std::size_t>(pointer - 1)] = NoFinger;
        _input.Release(pointer, position);
    }
}

bool SystemInput::IsEcho(Uint32 mouse, Uint32 time) const {
    // Unsigned subtraction survives the wrap of the millisecond counter: from 4294967040 to 100 is
    // 356, still an echo.
    return mouse == SDL_TOUCH_MOUSEID || (_lastTouch && time - *_lastTouch < EchoTime);
}

// A known finger keeps its place, a new one takes the first free place or a new one at the end. If
// pointer 1 of two lifts, the other stays 2 and the next finger becomes 1.
int SystemInput::PointerOf(SDL_FingerID finger) {
    auto place = std::ranges::find(_fingers, finger);
    if (place == _fingers.end()) place = std::ranges::find(_fingers, NoFinger);
    if (place == _fingers.end()) place = _fingers.emplace(place);
    *place = finger;
    return static_cast<int>(place - _fingers.begin()) + 1;
}

}  // namespace engine
