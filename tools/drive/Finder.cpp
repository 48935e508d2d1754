/*
 * Finds active objects by the end of their path, first in the canvases from the last to the first,
 * then in the scene. A number after '#' chooses among several matches, and one Search counts them
 * down as it walks the trees.
 */
#include "Finder.h"

#include "engine/core/GameError.h"
#include "engine/core/Numbers.h"
#include "engine/scene/SceneSystem.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Label.h"
#include "engine/ui/UiSystem.h"

using engine::SceneObject;

namespace {

struct Search {
    std::string_view path;
    int place = 1;

    // Compares from the last name upwards: for "Gems/Buy" the object must be called Buy and its
    // direct parent Gems. The path may begin anywhere in the tree.
    bool Matches(const SceneObject& object) const {
        const SceneObject* at = &object;
        for (std::string_view rest = path; at; at = at->Parent()) {
            const std::size_t slash = rest.rfind('/');
            if (at->Name() != (slash == rest.npos ? rest : rest.substr(slash + 1))) return false;
            if (slash == rest.npos) return true;
            rest = rest.substr(0, slash);
        }
        return false;
    }
    // Goes depth first, parents before children, and leaves out whatever hangs below an inactive
    // object. `place` keeps falling from call to call, so "Buy#2" may be the first Buy of the
    // second canvas searched.
    SceneObject* In(SceneObject& object) {
        if (!object.ActiveInHierarchy() || object.IsDestroyed()) return nullptr;
        if (Matches(object) && --place == 0) return &object;
        for (const auto& child : object.Children()) {
            if (SceneObject* found = In(*child)) return found;
        }
        return nullptr;
    }
};

}  // namespace

SceneObject* LookForObject(const std::string& name) {
    const std::size_t mark = name.rfind('#');
    const auto place =
        mark == name.npos ? std::nullopt : engine::ParseNumber<std::int32_t>(name.substr(mark + 1));
    // When no number follows the '#', it stays a part of the name.
    Search search{std::string_view(name).substr(0, place ? mark : name.npos), place.value_or(1)};

    const auto& canvases = engine::UiSystem::Get().Canvases();
    for (auto canvas = canvases.rbegin(); canvas != canvases.rend(); ++canvas) {
        if (SceneObject* found = search.In((*canvas)->Owner())) return found;
    }
    // The canvases have used up some of the count; the scene is counted from the start.
    search.place = place.value_or(1);
    return search.In(engine::SceneSystem::Get().Root());
}

SceneObject& FindObject(const std::string& name) {
    if (SceneObject* found = LookForObject(name)) return *found;
    throw engine::GameError("there is no " + name + " to be seen");
}

std::string ShownText(const SceneObject& object) {
    std::vector<engine::Label*> labels;
    object.GetComponentsInChildren(labels);
    std::string text;
    for (const auto* label : labels) text += (text.empty() ? "" : "\n") + label->PlainText();
    return text;
}
