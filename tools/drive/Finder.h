#pragma once
#include <string>

#include "engine/scene/SceneObject.h"

// An object that can be seen, by name or by path: "Buy", "Gems/Buy"; of several, "Buy#2" is the second. What
// lies in front of the user interface comes first. Throws GameError when there is none.
engine::SceneObject& FindObject(const std::string& name);

// The same, or null.
engine::SceneObject* LookForObject(const std::string& name);

// Every text in it, a line each.
std::string ShownText(const engine::SceneObject& object);
