/*
 * Demangles a type's name and cuts off its namespaces.
 */
#include "engine/core/TypeName.h"

#include <cxxabi.h>

#include <cstdlib>
#include <memory>

namespace engine {

std::string TypeName(const std::type_info& type) {
    int status = 0;
    const std::unique_ptr<char, void (*)(void*)> text(
        abi::__cxa_demangle(type.name(), nullptr, nullptr, &status), std::free);
    const std::string name = status == 0 ? text.get() : type.name();
    // Template names stay whole: the last "::" of "a::List<b::Item>" lies within the arguments and
    // would leave "Item>".
    const auto space = name.find('<') == name.npos ? name.rfind("::") : name.npos;
    return space == name.npos ? name : name.substr(space + 2);
}

}  // namespace engine
