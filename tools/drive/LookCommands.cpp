/*
 * Builds the table of script commands that look at the game: they print its windows, objects,
 * texts, state and log, take pictures, or check that something can be seen. Each entry holds a
 * name, its arguments, a help text and a function that gets the session and the words of the
 * command. `log` and `expect log` both take their lines from session.Errors, so what one has taken
 * the other no longer gets.
 */
#include <cstdio>

#include "Arguments.h"
#include "Command.h"
#include "Film.h"
#include "Session.h"
#include "State.h"
#include "engine/render/Png.h"
#include "engine/scene/SceneSystem.h"
#include "engine/ui/Inspection.h"
#include "engine/ui/Label.h"
#include "ui/window/Windows.h"

namespace {

void Say(const std::string& text) { std::printf("%s\n", text.c_str()); }

// Every text in it, a line each.
std::string TextOf(const engine::SceneObject& object) {
    std::vector<engine::Label*> labels;
    object.GetComponentsInChildren(labels);
    std::string text;
    // The line break goes before a label, and only once there is some text: empty labels at the
    // start leave no blank lines, later ones do.
    for (const auto* label : labels) text += (text.empty() ? "" : "\n") + label->PlainText();
    return text;
}

// Those that are open, from back to front.
std::string ListWindows() {
    std::vector<game::Windows*> places;
    engine::SceneSystem::Get().Root().GetComponentsInChildren(places);
    std::string text;
    for (const auto* place : places) {
        for (const auto* window : place->Open()) text += "Windows/" + window->Name() + "\n";
    }
    return text;
}

std::string TakeLog(Session& session) {
    std::string text;
    for (const auto& line : session.Errors.TakeLines()) text += line + "\n";
    return text;
}

void Expect(Session& session, Arguments& words) {
    session.Errors.Settle();
    session.Game();
    // Declarators are initialised from left to right, so the name is taken from the words before
    // the text.
    const std::string name = words.Word(), wanted = words.Text();
    // Only the chosen branch runs: the log is taken just when it is asked for, and a name that
    // isn't shown fails the command through FindShown's own error.
    const std::string shown = name == "state" ? DescribeState(session.Game())
                              : name == "log" ? TakeLog(session)
                                              : TextOf(engine::FindShown(name));
    // An empty text is found at position 0, so a name without a text passes as soon as it is
    // shown.
    if (shown.find(wanted) == shown.npos) {
        throw engine::GameError(name + " shows \"" + shown + "\" and not \"" + wanted + "\"");
    }
}

}  // namespace

std::vector<Command> LookCommands() {
    return {
        {"views", "", "prints what is open, from back to front",
         [](Session& session, Arguments&) {
             session.Game();
             Say(engine::ListViews() + ListWindows());
         }},
        {"tree", "[NAME]", "prints the objects below one, or all of them",
         [](Session& session, Arguments& words) {
             session.Game();
             auto& top =
                 words.IsEmpty() ? engine::SceneSystem::Get().Root() : engine::FindShown(words.Text());
             Say(engine::ListTree(top));
         }},
        {"text", "NAME", "prints the texts in it",
         [](Session& session, Arguments& words) {
             session.Game();
             Say(TextOf(engine::FindShown(words.Text())));
         }},
        {"state", "", "prints the facts of the moment as JSON",
         [](Session& session, Arguments&) { Say(DescribeState(session.Game())); }},
        {"log", "",
         "prints the game's log since the last time, also when runs began and the hero got up again",
         [](Session& session, Arguments&) { Say(TakeLog(session)); }},
        {"shot", "FILE.png", "takes a picture of the next frame",
         [](Session& session, Arguments& words) {
             const std::string file = words.Text();
             session.TakePictures(1, 1, [&](const auto& picture) { engine::WritePng(file, picture); });
         }},
        {"film", "FILE.png COUNT SECONDS",
         "takes pictures of an enemy, SECONDS apart, and joins them into one",
         [](Session& session, Arguments& words) {
             // These words are read in statements of their own because the order in which a call
             // evaluates its arguments is unspecified; only the last read may stand in the call.
             const std::string file = words.Word();
             const int pictures = words.Number<std::int32_t>();
             FilmEnemy(session, file, pictures, words.Number<float>());
         }},
        {"expect", "NAME [TEXT]",
         "fails unless it can be seen, and the text read in it; also: expect state \"game\":\"MainMenu\", "
         "and expect log TEXT",
         &Expect},
        {"expect-error", "TEXT",
         "the game has to log such an error before the next expect, restart or the end",
         [](Session& session, Arguments& words) { session.Errors.Expect(words.Text()); }},
    };
}
