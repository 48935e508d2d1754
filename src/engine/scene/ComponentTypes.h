#pragma once
#include <functional>
#include <map>
#include <memory>
#include <string>
#include <string_view>
#include <type_traits>
#include <vector>

#include "engine/core/Describe.h"
#include "engine/core/TextValue.h"
#include "engine/core/Vectors.h"
#include "engine/scene/ChildObject.h"
#include "engine/scene/Component.h"

namespace engine {

// One attribute with its value, read once and given to each new component.
using Setting = std::function<void(Component&)>;

// A kind of component that templates can use.
struct ComponentType {
    std::string name;
    std::unique_ptr<Component> (*make)() = nullptr;
    const RecordInfo* record = nullptr;  // null when it isn't described
    void* (*asRecord)(Component&) = nullptr;
    std::map<std::string, std::function<Setting(std::string_view text)>, std::less<>>
        attributes;  // by plain name
    // What the component, once set up, wants below its object. May be empty.
    std::function<std::vector<ChildObject>(Component&)> children;
};

// Describes a component and makes it known to templates before the program starts, in one line beside it:
//     COMPONENT(SettingsView, Music, Sounds)
// Two components of one name end the program at once.
#define COMPONENT(Type, ...)    \
    DESCRIBE(Type, __VA_ARGS__) \
    inline const bool Type##IsKnown = (engine::ComponentTypes::Add<Type>(#Type), true);

// What templates may contain. Filled at the program's start:
//     ComponentTypes::Add<Slider>("Slider").Attribute("value", &Slider::SetValue);
//     ComponentTypes::Add<SettingsView>("SettingsView");          // its described members are attributes
//     ComponentTypes::AddElement("slider", {"RectTransform", "Slider"});
class ComponentTypes {
public:
    template <class T>
    class Adding;

    template <class T>
    static Adding<T> Add(std::string name);
    // The lower-case element `tag` makes an object with these components.
    static void AddElement(std::string tag, std::vector<std::string> components);

    // Null when unknown.
    static const ComponentType* Find(std::string_view name);
    static const std::vector<std::string>* FindElement(std::string_view tag);

    // How names of attributes and members are compared: "fill-amount", "FillAmount" and "_fillAmount" are
    // one.
    static std::string PlainName(std::string_view name);

private:
    using Maker = std::unique_ptr<Component> (*)();
    static ComponentType& Enter(std::string name, Maker make);
};

template <class T>
class ComponentTypes::Adding {
public:
    explicit Adding(ComponentType& type) : _type(type) {}

    // `set` takes (T&, V) or is a member function of one argument.
    template <class V, class F>
    requires std::is_invocable_v<F, T&, const V&> Adding& Attribute(std::string_view name, F set) {
        _type.attributes[PlainName(name)] = [set](std::string_view text) -> Setting {
            return [set, value = ReadText<V>(text)](Component& to) {
                std::invoke(set, static_cast<T&>(to), value);
            };
        };
        return *this;
    }
    template <class Base, class V>
    Adding& Attribute(std::string_view name, void (Base::*set)(V)) {
        using Value = std::remove_cvref_t<V>;
        using Held = std::conditional_t<std::is_same_v<Value, std::string_view>, std::string, Value>;
        return Attribute<Held>(name, set);
    }

    // `list` takes T& and returns ChildObjects. Templates hold them as their own, so that links find them.
    template <class F>
    Adding& Children(F list) {
        _type.children = [list](Component& of) { return std::invoke(list, static_cast<T&>(of)); };
        return *this;
    }

private:
    ComponentType& _type;
};

template <class T>
ComponentTypes::Adding<T> ComponentTypes::Add(std::string name) {
    ComponentType& type =
        Enter(std::move(name), []() -> std::unique_ptr<Component> { return std::make_unique<T>(); });
    if constexpr (requires { DescribeType(Tag<T>{}); }) {
        type.record = &TypeOf<T>().template As<RecordInfo>();
        type.asRecord = [](Component& component) -> void* { return static_cast<T*>(&component); };
    }
    return Adding<T>(type);
}

}  // namespace engine
