#pragma once
#include <string>
#include <typeinfo>

namespace engine {

// The name of a type as it stands in code, without namespaces: for messages.
std::string TypeName(const std::type_info& type);

template <class T>
std::string TypeName() {
    return TypeName(typeid(T));
}

}  // namespace engine
