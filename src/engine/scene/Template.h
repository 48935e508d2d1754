#pragma once
#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "engine/scene/ComponentTypes.h"
#include "engine/scene/SceneObject.h"

namespace engine {

class Resources;

struct Placement {
    glm::vec3 position{0};  // in the world
    glm::quat rotation{1, 0, 0, 0};
};

// A tree of objects read from a content file, to be copied any number of times.
// `content/templates/README.md` shows the format.
class Template : public std::enable_shared_from_this<Template> {
public:
    // Throws GameError when the file can't be read at all. Smaller faults are logged together, and what they
    // concern is left out.
    static std::shared_ptr<const Template> Load(Resources& resources, const std::string& path);

    // The tree itself, inactive and without hooks: to look at its components, and to copy it.
    SceneObject& Prototype() const;
    // Without a placement it lies under the parent as it was authored.
    Handle<SceneObject> Instantiate(SceneObject* parent = nullptr,
                                    const std::optional<Placement>& placement = {}) const;

    // Another one of an object that came from a template, such as a prototype or the sample row of a list,
    // with all below it, as authored. Throws GameError for an object built by code.
    static Handle<SceneObject> Copy(const SceneObject& original, SceneObject* parent = nullptr,
                                    const std::optional<Placement>& placement = {});

private:
    friend class TemplateReader;

    struct Link {
        std::size_t offset = 0;  // of the handle, or list of handles, in the component's record
        const TypeInfo* type = nullptr;
        std::string wanted;  // "Title", "Sound/Slider", "List/*", several with commas, "." for its own object
        bool optional = false;
        std::string place;  // in the file, for messages
        std::vector<int> targets = {};
    };
    struct Part {
        const ComponentType* type;
        std::string place;
        std::vector<Setting> settings = {};
        std::vector<Link> links = {};
    };
    // All objects in one list, each before its children; a tree is a piece of it.
    struct Node {
        int parent = -1, end = 0;
        std::string name, tag;
        bool active = true;
        int layer = 0;
        glm::vec3 position{0}, scale{1};
        glm::quat rotation{1, 0, 0, 0};
        std::vector<Part> parts = {};
    };

    Handle<SceneObject> Build(int first, SceneObject* parent,
                              const std::optional<Placement>& placement) const;
    void AddParts(int first, const std::vector<SceneObject*>& made) const;

    std::vector<Node> _nodes;
    mutable Handle<SceneObject> _prototype;
};

}  // namespace engine
