#include "engine/scene/ComponentTypes.h"

#include <cstdio>
#include <cstdlib>

namespace engine {
namespace {

struct Known {
    std::map<std::string, ComponentType, std::less<>> components;
    std::map<std::string, std::vector<std::string>, std::less<>> elements;
};

Known& All() {
    static auto* known = new Known;
    return *known;
}

template <class Map>
auto* FindIn(Map& map, std::string_view name) {
    const auto found = map.find(name);
    return found == map.end() ? nullptr : &found->second;
}

}  // namespace

ComponentType& ComponentTypes::Enter(std::string name, Maker make) {
    ComponentType& type = All().components[name];
    if (type.make && type.make != make) {
        std::fprintf(stderr, "There are two components named %s\n", name.c_str());
        std::abort();
    }
    type = ComponentType{};
    type.make = make;
    type.name = std::move(name);
    return type;
}

void ComponentTypes::AddElement(std::string tag, std::vector<std::string> components) {
    All().elements[std::move(tag)] = std::move(components);
}

const ComponentType* ComponentTypes::Find(std::string_view name) { return FindIn(All().components, name); }

const std::vector<std::string>* ComponentTypes::FindElement(std::string_view tag) {
    return FindIn(All().elements, tag);
}

std::string ComponentTypes::PlainName(std::string_view name) {
    std::string plain;
    for (char c : name) {
        if (c == '-' || c == '_') continue;
        plain += c >= 'A' && c <= 'Z' ? static_cast<char>(c + ('a' - 'A')) : c;
    }
    return plain;
}

}  // namespace engine
