/*
 * Lets game time pass by stepping the session, and changes the focus.
 */
#include "Arguments.h"
#include "Command.h"
#include "Session.h"

std::vector<Command> TimeCommands() {
    return {
        {"frames", "COUNT", "lets the game run, 60 frames a second",
         [](Session& session, Arguments& words) { session.Step(words.Number<std::int32_t>()); }},
        {"seconds", "COUNT", "lets the game run",
         [](Session& session, Arguments& words) {
             // 0.5 seconds become 30 frames. Rounding is needed because 1/60 has no exact value as
             // a float.
             session.Step(engine::Round(words.Number<double>() / Session::FrameTime));
         }},
        {"focus", "off|on", "the player looks away from the game, or back",
         [](Session& session, Arguments& words) {
             const std::string word = words.Word();
             if (word != "on" && word != "off") throw engine::GameError("focus is off or on");
             session.Game().SetFocus(word == "on");
             // One frame, so that the game has run with the new focus before the next command.
             session.Step();
         }},
    };
}
