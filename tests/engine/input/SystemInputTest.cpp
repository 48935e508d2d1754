#include <gmock/gmock.h>

#include <sstream>

#include "engine/input/Input.h"
#include "engine/input/SystemInput.h"

namespace engine {
namespace {

using testing::ElementsAre;

class SystemInputTest : public testing::Test {
protected:
    void Mouse(Uint32 type, int x, int y, Uint32 time, Uint32 which = 0) {
        SDL_Event event{};
        event.type = type;
        if (type == SDL_MOUSEMOTION) {
            event.motion.x = x;
            event.motion.y = y;
        } else {
            event.button = {type, time, 0, which, SDL_BUTTON_LEFT, 0, 1, 0, x, y};
        }
        _system.Handle(event, {1000, 2000}, 2);
    }
    void Finger(Uint32 type, SDL_FingerID id, float x, float y, Uint32 time, SDL_TouchID device = 7) {
        SDL_Event event{};
        event.tfinger = {type, time, device, id, x, y, 0, 0, 1, 0};
        _system.Handle(event, {1000, 2000}, 2);
    }

    Input _input;
    SystemInput _system{_input};
    std::vector<std::string> _heard;
    Connection _listening = _input.Pointer.Connect([this](const PointerEvent& event) {
        std::ostringstream text;
        const char* names[] = {"down", "move", "up", "cancel"};
        text << names[int(event.phase)] << ' ' << event.pointer << ' ' << event.position.x << ' '
             << event.position.y;
        _heard.push_back(text.str());
    });
};

TEST_F(SystemInputTest, OneTapCountsOnceHoweverTheSystemRepeatsIt) {
    Finger(SDL_FINGERDOWN, 91, 0.5f, 0.5f, 1000);
    Mouse(SDL_MOUSEBUTTONDOWN, 250, 500, 1001, SDL_TOUCH_MOUSEID);
    Finger(SDL_FINGERUP, 91, 0.5f, 0.5f, 1050);
    Mouse(SDL_MOUSEBUTTONUP, 250, 500, 1051, SDL_TOUCH_MOUSEID);
    Mouse(SDL_MOUSEBUTTONDOWN, 250, 500, 1060);  // a repeat that the system doesn't mark
    Mouse(SDL_MOUSEBUTTONUP, 250, 500, 1061);
    EXPECT_THAT(_heard, ElementsAre("down 1 500 1000", "up 1 500 1000"));

    _heard.clear();
    Mouse(SDL_MOUSEBUTTONDOWN, 250, 500, 9000);
    Finger(SDL_FINGERDOWN, 1, 0.5f, 0.5f, 9001, SDL_MOUSE_TOUCHID);
    Mouse(SDL_MOUSEBUTTONUP, 250, 500, 9050);
    EXPECT_THAT(_heard, ElementsAre("down 0 500 1000", "up 0 500 1000"));
}

TEST_F(SystemInputTest, EachPointerTellsAWholeStory) {
    Mouse(SDL_MOUSEMOTION, 1, 1, 0);
    Finger(SDL_FINGERDOWN, 5, 0.1f, 0.1f, 0);
    Finger(SDL_FINGERDOWN, 6, 0.2f, 0.1f, 0);
    Finger(SDL_FINGERUP, 5, 0.1f, 0.1f, 0);
    Finger(SDL_FINGERMOTION, 6, 0.3f, 0.1f, 0);
    Finger(SDL_FINGERDOWN, 8, 0.4f, 0.1f, 0);
    _input.CancelAll();
    Finger(SDL_FINGERUP, 6, 0.3f, 0.1f, 0);
    EXPECT_THAT(_heard, ElementsAre("down 1 100 200", "down 2 200 200", "up 1 100 200", "move 2 300 200",
                                    "down 1 400 200", "cancel 1 400 200", "cancel 2 300 200"));
}

}  // namespace
}  // namespace engine
