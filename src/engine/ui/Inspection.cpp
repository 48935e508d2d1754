/*
 * Finds objects of the user interface by name and works out where a touch would reach them. A
 * search walks the canvases from front to back and asks for each match whether a touch gets
 * through, which runs the hit test of the UiSystem on a few points of its rectangle. Failures
 * travel as GameError with a readable reason; only TouchPoint turns them into an empty result. The
 * listing functions just read the active objects and build text.
 */
#include "engine/ui/Inspection.h"

#include <functional>

#include "engine/core/GameError.h"
#include "engine/core/Numbers.h"
#include "engine/ui/Button.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Label.h"
#include "engine/ui/RectTransform.h"
#include "engine/ui/Toggle.h"
#include "engine/ui/UiSystem.h"

namespace engine {
namespace {

// By its name, or by its place among those shown, from 1: the rows of a list have no names of their own.
bool IsCalled(const SceneObject& object, std::string_view name) {
    // A real name goes before the count, so an object named "2" is found wherever it stands.
    if (object.Name() == name) return true;
    const auto place = ParseNumber<std::int32_t>(name);
    if (!place || !object.Parent()) return false;
    std::int32_t count = 0;
    // Inactive siblings don't count: with the first of three rows hidden, "1" means the second
    // row.
    for (const auto& child : object.Parent()->Children()) {
        if (child->ActiveSelf()) ++count;
        if (child.get() == &object) return count == *place;
    }
    return false;
}

// Compares from the last part upwards, each part with the next parent: for "Settings/Close" the
// object must be Close and its direct parent Settings. The path may begin anywhere below the root,
// but fails when it has more parts than the object has ancestors.
bool EndsWithPath(const SceneObject* object, std::string_view path) {
    while (object) {
        const auto slash = path.rfind('/');
        if (!IsCalled(*object, path.substr(slash == path.npos ? 0 : slash + 1))) return false;
        if (slash == path.npos) return true;
        path = path.substr(0, slash);
        object = object->Parent();
    }
    return false;
}

// The front first.
void Visit(SceneObject& object, const std::function<void(SceneObject&)>& visit) {
    if (!object.ActiveInHierarchy()) return;
    const auto& children = object.Children();
    // Later siblings lie in front, and children in front of their parent, hence backwards and the
    // object itself last.
    for (auto child = children.rbegin(); child != children.rend(); ++child) Visit(**child, visit);
    visit(object);
}

std::string Quoted(const SceneObject& object) { return "\"" + object.Name() + "\""; }

// Gets the listener, not the object asked for, so that a text on a disabled button counts as
// disabled too.
void CheckClickable(const SceneObject& object) {
    const auto* button = object.GetComponent<Button>();
    const auto* toggle = object.GetComponent<Toggle>();
    if ((button && !button->CanClick()) || (toggle && !toggle->CanClick())) {
        throw GameError(Quoted(object) + " is disabled");
    }
}

void AppendTree(const SceneObject& object, std::size_t depth, std::string& text) {
    if (!object.ActiveInHierarchy()) return;
    text += std::string(depth * 2, ' ') + (object.Name().empty() ? "-" : object.Name());
    if (const auto* label = object.GetComponent<Label>()) text += " \"" + label->PlainText() + "\"";
    const auto* button = object.GetComponent<Button>();
    if (button && !button->CanClick()) text += " (disabled)";
    if (const auto* toggle = object.GetComponent<Toggle>()) text += toggle->IsOn() ? " (on)" : " (off)";
    text += '\n';
    for (const auto& child : object.Children()) AppendTree(*child, depth + 1, text);
}

}  // namespace

// The first match that a touch reaches wins, even if a covered or disabled one lies further in
// front. Without such a match the foremost shown one is returned, so that a later TouchPixel can
// tell what is wrong with it.
SceneObject& FindShown(std::string_view name) {
    SceneObject *touchable = nullptr, *shown = nullptr;
    const auto& canvases = UiSystem::Get().Canvases();
    for (auto canvas = canvases.rbegin(); canvas != canvases.rend(); ++canvas) {
        Visit((*canvas)->Owner(), [&](SceneObject& object) {
            if (touchable || !EndsWithPath(&object, name)) return;
            if (!shown) shown = &object;
            if (TouchPoint(object)) touchable = &object;
        });
    }
    if (!shown) throw GameError("No \"" + std::string(name) + "\" is shown");
    return touchable ? *touchable : *shown;
}

glm::vec2 TouchPixel(const SceneObject& object, bool click) {
    const UiSystem& ui = UiSystem::Get();
    const auto* rect = object.GetComponent<RectTransform>();
    if (!rect || !object.ActiveInHierarchy()) throw GameError(Quoted(object) + " isn't shown");
    // Touches go to a listener, which may be another object than the one asked for; a point is
    // good when its hit leads to the same listener.
    const SceneObject* wanted = TouchSystem::ListenerOf(&object);
    if (!wanted) throw GameError(Quoted(object) + " takes no touches");
    if (click) CheckClickable(*wanted);

    // The canvas has its origin in the middle of the window.
    const Rect window{-ui.CanvasSize() * 0.5f, ui.CanvasSize() * 0.5f};
    const Rect local = rect->LocalRect();
    const SceneObject* cover = nullptr;
    bool inWindow = false;
    // The middle first; a part of it may be covered.
    for (const glm::vec2 part : {glm::vec2(0.5f), {0.2f, 0.2f}, {0.8f, 0.2f}, {0.2f, 0.8f}, {0.8f, 0.8f}}) {
        const glm::vec2 point = rect->ToCanvas(glm::mix(local.min, local.max, part));
        if (!window.Contains(point)) continue;
        inWindow = true;
        SceneObject* hit = ui.Hit(point);
        if (TouchSystem::ListenerOf(hit) == wanted) return ui.ToWindow(point);
        // Keeps the first object in the way, for the message; it stays null when no point hit
        // anything.
        if (!cover) cover = hit;
    }
    if (!inWindow) throw GameError(Quoted(object) + " is outside of the window");
    throw GameError(Quoted(object) + (cover ? " is covered by " + Quoted(*cover) : " can't be touched"));
}

// Uses the default `click`, so a disabled button or toggle has no touch point either.
std::optional<glm::vec2> TouchPoint(const SceneObject& object) {
    try {
        return UiSystem::Get().ToCanvas(TouchPixel(object));
    } catch (const GameError&) {
        return std::nullopt;
    }
}

// Views are the direct children of a canvas; those without a name are left out.
std::string ListViews() {
    std::string text;
    for (const auto& canvas : UiSystem::Get().Canvases()) {
        for (const auto& view : canvas->Owner().Children()) {
            if (view->ActiveInHierarchy() && !view->Name().empty()) text += view->Name() + '\n';
        }
    }
    return text;
}

// Gives an empty text when the object itself is hidden.
std::string ListTree(const SceneObject& object) {
    std::string text;
    AppendTree(object, 0, text);
    return text;
}

std::string ShownText(const SceneObject& object) {
    const auto* label = object.GetComponentInChildren<Label>();
    return label ? label->PlainText() : "";
}

}  // namespace engine
