#include <cstdio>

#include "Arguments.h"
#include "Command.h"
#include "Finder.h"
#include "Session.h"
#include "State.h"
#include "engine/core/TypeName.h"
#include "engine/scene/SceneSystem.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Label.h"
#include "engine/ui/UiSystem.h"

using engine::SceneObject;

namespace {

void Say(const std::string& text) {
    std::printf("%s\n", text.c_str());
}

void PrintTree(const SceneObject& object, int depth) {
    std::string line(static_cast<std::size_t>(depth) * 2, ' ');
    line += object.Name() + (object.ActiveSelf() ? "" : " (off)");
    for (const auto& component : object.Components()) line += " " + engine::TypeName(typeid(*component));
    if (const auto* label = object.GetComponent<engine::Label>()) line += " \"" + label->PlainText() + "\"";
    Say(line);
    for (const auto& child : object.Children()) {
        if (!child->IsDestroyed()) PrintTree(*child, depth + 1);
    }
}

void PrintViews() {
    const auto& canvases = engine::UiSystem::Get().Canvases();
    for (auto canvas = canvases.rbegin(); canvas != canvases.rend(); ++canvas) {
        const auto& views = (*canvas)->Owner().Children();
        for (auto view = views.rbegin(); view != views.rend(); ++view) {
            if ((*view)->ActiveInHierarchy() && !(*view)->IsDestroyed()) Say((*view)->Name());
        }
    }
}

void PrintLog(Session& session) {
    for (const auto& line : session.Errors.TakeLines()) Say(line);
}

void Expect(Session& session, Arguments& words) {
    session.Game();
    const std::string name = words.Word(), wanted = words.Text(), shown = ShownText(FindObject(name));
    if (shown.find(wanted) == shown.npos) {
        throw engine::GameError(name + " shows \"" + shown + "\" and not \"" + wanted + "\"");
    }
    session.Errors.Settle();
}

}  // namespace

std::vector<Command> LookCommands() {
    return {
        {"views", "", "prints what is open, front to back",
         [](Session& session, Arguments&) {
             session.Game();
             PrintViews();
         }},
        {"tree", "[NAME]", "prints the objects below one, or all of them",
         [](Session& session, Arguments& words) {
             session.Game();
             PrintTree(words.IsEmpty() ? engine::SceneSystem::Get().Root() : FindObject(words.Text()), 0);
         }},
        {"text", "NAME", "prints the texts in it",
         [](Session& session, Arguments& words) {
             session.Game();
             Say(ShownText(FindObject(words.Text())));
         }},
        {"state", "", "prints the facts of the moment as JSON",
         [](Session& session, Arguments&) { Say(DescribeState(session.Game())); }},
        {"log", "", "prints the game's log since the last time",
         [](Session& session, Arguments&) { PrintLog(session); }},
        {"shot", "FILE.png", "takes a picture of the next frame",
         [](Session& session, Arguments& words) { session.SavePicture(words.Text()); }},
        {"expect", "NAME [TEXT]", "fails unless it can be seen, and the text read in it", &Expect},
        {"expect-error", "TEXT",
         "the game has to log such an error before the next expect, restart or the end",
         [](Session& session, Arguments& words) { session.Errors.Expect(words.Text()); }},
    };
}
