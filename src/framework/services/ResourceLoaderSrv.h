#pragma once
#include <memory>
#include <string>

#include "engine/core/Log.h"
#include "engine/core/TypeName.h"
#include "engine/scene/Resources.h"
#include "engine/scene/Template.h"

namespace framework {

// Finds templates and assets whose names come from the rules. A missing one is logged and gives null; a name
// that leads out of the content folder counts as missing.
class ResourceLoaderSrv final {
public:
    // The component of a template in `templates/folder`, to spawn copies of (TemplateSpawnerSrv).
    template <class T>
    engine::Handle<T> LoadResource(const std::string& source, const std::string& folder) const {
        const auto path = folder + "/" + source;
        const auto found = engine::Resources::Current().Load<engine::Template>("templates/" + path);
        if (!found) {
            engine::Log::Error("Resource was not found at path " + path);
            return nullptr;
        }
        T* component = found->Prototype().GetComponent<T>();
        if (!component) {
            engine::Log::Error("Component of type " + engine::TypeName<T>() + " was not found at " + path);
        }
        return component;
    }
    template <class T>
    std::shared_ptr<const T> LoadAsset(const std::string& source, const std::string& folder) const {
        const auto path = folder + "/" + source;
        auto found = engine::Resources::Current().Load<T>(path);
        if (!found)
            engine::Log::Error("Asset of type " + engine::TypeName<T>() + " was not found at " + path);
        return found;
    }
};

}  // namespace framework
