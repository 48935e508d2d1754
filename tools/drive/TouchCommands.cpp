/*
 * Turns a script's words into touches. Each press, move or release is followed by a frame, so that
 * the game meets them one after another. One finger taps and drags while a separate thumb holds
 * the stick, so the hero can walk during a tap.
 */
#include "Arguments.h"
#include "Command.h"
#include "Fingers.h"
#include "Session.h"
#include "engine/ui/Inspection.h"
#include "engine/ui/UiSystem.h"

namespace {

// Where the finger is now. It outlives the command, because "release" may come much later and must
// let go at that place.
glm::vec2 lastPress;

void Press(Session& session, glm::vec2 place) {
    lastPress = place;
    session.Game().Input.Press(Finger, place);
    session.Step();
}

// The layout is brought up to date first, so that the pixel belongs to where the element is now.
glm::vec2 PlaceOf(Arguments& words) {
    engine::UiSystem::Get().Layout();
    return engine::TouchPixel(engine::FindShown(words.Text()));
}

void Release(Session& session) {
    session.Game().Input.Release(Finger, lastPress);
    session.Step();
}

void Drag(Session& session, Arguments& words) {
    glm::vec2 ends[2];
    for (auto& end : ends) {
        end.x = words.Number<float>();
        end.y = words.Number<float>();
    }
    // At least one frame, so a drag of 0 seconds jumps to its end in one move. Half a second makes
    // 30 moves.
    const int frames = std::max(1, engine::Round(words.Number<double>() / Session::FrameTime));
    Press(session, ends[0]);
    for (int i = 1; i <= frames; ++i) {
        // The last step has a share of exactly 1 and so lands on the end point, where the finger
        // is then released.
        lastPress = glm::mix(ends[0], ends[1], float(i) / float(frames));
        session.Game().Input.Move(Finger, lastPress);
        session.Step();
    }
    Release(session);
}

// The thumb rests where a player's would, in the lower part of the screen.
void MoveStick(Session& session, Arguments& words) {
    constexpr float Reach = 200;  // canvas units; farther than any stick goes
    const auto& ui = engine::UiSystem::Get();
    const glm::vec2 rest{0, -480};
    auto& input = session.Game().Input;
    const std::string first = words.Word();
    if (first == "off") {
        input.Release(Thumb, ui.ToWindow(rest));
    } else {
        const auto x = engine::ParseNumber<float>(first);
        if (!x) throw engine::GameError("the stick takes two numbers from -1 to 1, or off");
        const glm::vec2 way(*x, words.Number<float>());
        input.Press(Thumb, ui.ToWindow(rest));
        // The thumb has to be down at its rest for a frame before it moves, so that the way is
        // measured from there. "1 0" takes it from 0, -480 to 200, -480.
        session.Step();
        input.Move(Thumb, ui.ToWindow(rest + way * Reach));
    }
    session.Step();
}

}  // namespace

std::vector<Command> TouchCommands() {
    return {
        {"tap", "NAME", "touches what the player sees under this name",
         [](Session& session, Arguments& words) {
             // Opens the game before PlaceOf looks for the name. Press would open it too late, as
             // its arguments are evaluated first.
             session.Game();
             Press(session, PlaceOf(words));
             Release(session);
         }},
        {"press", "NAME", "the same, and holds on",
         [](Session& session, Arguments& words) {
             session.Game();
             Press(session, PlaceOf(words));
         }},
        {"release", "", "lets go", [](Session& session, Arguments&) { Release(session); }},
        {"drag", "X1 Y1 X2 Y2 SECONDS", "a finger from one pixel to another", &Drag},
        {"stick", "X Y | off", "the hero's stick, -1 to 1 to the right and up; it stays until off",
         &MoveStick},
    };
}
