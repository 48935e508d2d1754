#pragma once
#include "engine/core/TypeInfo.h"
#include "engine/scene/SceneObject.h"

// Include this beside Describe.h to describe a component with Handle members: templates then fill them.
namespace engine {

struct HandleInfo : TypeInfo {
    static constexpr std::string_view Name = "link to an object";
    // Links to the object itself or to its component; false when it has none of the kind. A null handle only
    // asks.
    bool (*bind)(void* handle, SceneObject& object);
    const std::type_info& target;

    // Null when the type is no handle.
    static const HandleInfo* From(const TypeInfo& type) {
        return type.kind == Kind::Other && type.name == Name ? &type.As<HandleInfo>() : nullptr;
    }
};

template <class T>
const TypeInfo& DescribeType(Tag<Handle<T>>) {
    static const HandleInfo info{MakeInfo<Handle<T>>(Kind::Other, HandleInfo::Name),
                                 [](void* handle, SceneObject& object) {
                                     T* found = nullptr;
                                     if constexpr (std::is_same_v<T, SceneObject>) {
                                         found = &object;
                                     } else {
                                         found = object.GetComponent<T>();
                                     }
                                     if (handle) *static_cast<Handle<T>*>(handle) = found;
                                     return found != nullptr;
                                 },
                                 typeid(T)};
    return info;
}

}  // namespace engine
