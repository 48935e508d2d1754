#include <cmath>

#include "Arguments.h"
#include "Command.h"
#include "Finder.h"
#include "Session.h"
#include "engine/ui/Button.h"
#include "engine/ui/RectTransform.h"
#include "engine/ui/UiSystem.h"

namespace {

constexpr int Finger = 1, StickFinger = 2;

bool IsPartOf(const engine::SceneObject* object, const engine::SceneObject& whole) {
    while (object && object != &whole) object = object->Parent();
    return object != nullptr;
}

// Where to touch the object, in pixels. Throws when a finger wouldn't reach it there.
glm::vec2 PlaceOf(const std::string& name) {
    const auto& object = FindObject(name);
    const auto* rect = object.GetComponent<engine::RectTransform>();
    if (!rect) throw engine::GameError(name + " is no part of the user interface");
    auto& ui = engine::UiSystem::Get();
    ui.Layout();
    const glm::vec2 centre = rect->CanvasRect().Centre();
    const engine::SceneObject* hit = ui.Hit(centre);
    if (!hit) throw engine::GameError(name + " can't be touched");
    // A touch on the picture of a button is a touch on the button.
    if (!IsPartOf(hit, object) && !IsPartOf(&object, *hit)) {
        throw engine::GameError(name + " is covered by " + hit->Name());
    }
    const auto* button = object.GetComponentInParent<engine::Button>();
    if (button && !button->CanClick()) throw engine::GameError(name + " is disabled");
    return ui.ToWindow(centre);
}

glm::vec2 lastPress;

void Press(Session& session, glm::vec2 place) {
    lastPress = place;
    session.Game().Input.Press(Finger, place);
    session.Step();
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
    const int frames = std::max(1, engine::Round(words.Number<double>() / Session::FrameTime));
    Press(session, ends[0]);
    for (int i = 1; i <= frames; ++i) {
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
        input.Release(StickFinger, ui.ToWindow(rest));
    } else {
        const auto x = engine::ParseNumber<float>(first);
        if (!x) throw engine::GameError("the stick takes two numbers from -1 to 1, or off");
        const glm::vec2 way(*x, words.Number<float>());
        input.Press(StickFinger, ui.ToWindow(rest));
        session.Step();
        input.Move(StickFinger, ui.ToWindow(rest + way * Reach));
    }
    session.Step();
}

}  // namespace

std::vector<Command> TouchCommands() {
    return {
        {"tap", "NAME", "touches what the player sees under this name",
         [](Session& session, Arguments& words) {
             session.Game();
             Press(session, PlaceOf(words.Text()));
             Release(session);
         }},
        {"press", "NAME", "the same, and holds on",
         [](Session& session, Arguments& words) {
             session.Game();
             Press(session, PlaceOf(words.Text()));
         }},
        {"release", "", "lets go", [](Session& session, Arguments&) { Release(session); }},
        {"drag", "X1 Y1 X2 Y2 SECONDS", "a finger from one pixel to another", &Drag},
        {"stick", "X Y | off", "the hero's stick, -1 to 1 to the right and up; it stays until off",
         &MoveStick},
    };
}
