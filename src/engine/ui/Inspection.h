#pragma once
#include <glm/glm.hpp>
#include <optional>
#include <string>
#include <string_view>

namespace engine {

class SceneObject;

// The user interface as a script sees it. What it may touch is decided by the same test as for a finger.

// A shown object of a canvas by name or path ("Settings/Close"), in front if there are several, those that
// can be touched first. Throws GameError when there is none.
SceneObject& FindShown(std::string_view name);

// A point of the window, in pixels, where a finger reaches this object. Throws GameError that says why there
// is none: it is covered, out of sight or takes no touches; with `click` also when it is disabled.
glm::vec2 TouchPixel(const SceneObject& object, bool click = true);

// The same on the canvas, or nothing.
std::optional<glm::vec2> TouchPoint(const SceneObject& object);

// The shown views, from back to front, a line each.
std::string ListViews();
// An object with all shown ones below it, with their texts.
std::string ListTree(const SceneObject& object);
// The text of the first label on or below the object, without its colours.
std::string ShownText(const SceneObject& object);

}  // namespace engine
