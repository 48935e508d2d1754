#pragma once
#include <concepts>
#include <cstddef>
#include <cstdint>
#include <iosfwd>
#include <memory>
#include <optional>
#include <span>
#include <string>
#include <string_view>
#include <type_traits>
#include <utility>
#include <vector>

// What described types are made of, as constant tables that JSON, sheets, templates and view binding walk at
// run time, with code that is no template. Describe.h makes the tables for records and enumerations.

namespace engine {

enum class Kind : std::uint8_t {
    Bool,
    Int32,
    Int64,
    Float,
    Double,
    String,
    Enum,      // EnumInfo
    Optional,  // OptionalInfo
    List,      // ListInfo
    Map,       // MapInfo
    Record,    // RecordInfo
    Form,      // FormInfo
    Other,     // known to whoever described it: a widget handle, for instance
};

struct TypeInfo {
    Kind kind;
    std::string_view name;
    void (*reset)(void* value);  // gives it the value of T{}; null where T has none

    // The table that goes with `kind`.
    template <class Info>
    const Info& As() const {
        return static_cast<const Info&>(*this);
    }
};

using TypeGetter = const TypeInfo& (*)();

// How to describe a type that the macros don't fit: a function
// `const TypeInfo& DescribeType(Tag<MyType>)` in the namespace of the type.
template <class T>
struct Tag {};

template <class T>
const TypeInfo& TypeOf();

// ---- tables -------------------------------------------------------------------------------------

struct Enumerator {
    std::string_view name;
    std::int64_t value;
};

struct EnumInfo : TypeInfo {
    std::span<const Enumerator> values;  // in declared order
    bool flags;
    std::int64_t (*get)(const void* value);
    void (*set)(void* value, std::int64_t number);

    // The name; for flags the names joined by ", "; the number where there is none.
    std::string NameOf(std::int64_t value) const;
    // A name in any letter case, a number, or a comma-separated list of flags. Blanks around are ignored.
    std::optional<std::int64_t> Parse(std::string_view text) const;
};

// Elements that lie in memory one after the other.
struct Elements {
    std::byte* first;
    std::size_t count;
    std::size_t stride;
    std::byte* operator[](std::size_t index) const { return first + index * stride; }
};

struct ListInfo : TypeInfo {
    TypeGetter element;
    Elements (*elements)(const void* list);  // valid until the list changes
    void* (*add)(void* list);                // a new last element
    void (*removeLast)(void* list);
};

struct MapInfo : TypeInfo {
    TypeGetter key, value;
    Elements (*elements)(const void* map);  // keys; each value lies `valueOffset` behind its key
    std::size_t valueOffset;
    void* (*insert)(void* map, const void* key);  // the value of the key, made if missing
    void (*erase)(void* map, const void* key);
};

struct OptionalInfo : TypeInfo {
    TypeGetter element;
    void* (*get)(const void* optional);  // null when empty
    void* (*emplace)(void* optional);
};

struct Member {
    std::string_view name;
    std::size_t offset;
    TypeGetter type;
    std::string_view note = {};

    void* In(void* record) const { return static_cast<std::byte*>(record) + offset; }
    const void* In(const void* record) const { return static_cast<const std::byte*>(record) + offset; }
};

struct RecordInfo : TypeInfo {
    std::span<const Member> members;  // in declared order, those of a base first
    void (*derive)(void* record);     // null when the record derives nothing

    // Letter case is ignored. Null when there is none.
    const Member* Find(std::string_view name) const;
};

// A type that is written and read as another one.
struct FormInfo : TypeInfo {
    TypeGetter form;
    std::shared_ptr<void> (*write)(const void* value);
    void (*read)(void* value, const void* form);
};

// ---- use ----------------------------------------------------------------------------------------

bool Equal(const void* a, const void* b, const TypeInfo& type);
std::string ToText(const void* value, const TypeInfo& type);
std::ostream& Print(std::ostream& out, const void* value, const TypeInfo& type);

// For people: text as it is, the rest as JSON.
template <class T>
std::string ToText(const T& value) {
    return ToText(&value, TypeOf<T>());
}

template <class E>
requires std::is_enum_v<E> std::optional<E> ParseEnum(std::string_view text) {
    auto value = TypeOf<E>().template As<EnumInfo>().Parse(text);
    return value ? std::optional(static_cast<E>(*value)) : std::nullopt;
}

// ---- building the tables ------------------------------------------------------------------------

// The macros close each array with an empty entry, because an array can't be empty.
template <class Entry, std::size_t size>
constexpr std::span<const Entry> Listed(const Entry (&entries)[size]) {
    return {entries, size - 1};
}

template <class T>
constexpr TypeInfo MakeInfo(Kind kind, std::string_view name) {
    if constexpr (std::is_default_constructible_v<T> && std::is_move_assignable_v<T>) {
        return {kind, name, [](void* value) { *static_cast<T*>(value) = T{}; }};
    } else {
        return {kind, name, nullptr};
    }
}

template <class E>
constexpr EnumInfo MakeEnum(std::string_view name, std::span<const Enumerator> values, bool flags) {
    return {MakeInfo<E>(Kind::Enum, name), values, flags,
            [](const void* value) { return static_cast<std::int64_t>(*static_cast<const E*>(value)); },
            [](void* value, std::int64_t number) { *static_cast<E*>(value) = static_cast<E>(number); }};
}

template <class T>
concept Derives = requires(T& record) {
    record.Derive();
};

template <class T>
constexpr RecordInfo MakeRecord(std::string_view name, std::span<const Member> members) {
    void (*derive)(void*) = nullptr;
    if constexpr (Derives<T>) {
        derive = [](void* record) { static_cast<T*>(record)->Derive(); };
    }
    return {MakeInfo<T>(Kind::Record, name), members, derive};
}

// T is written as what `write(const T&)` returns, and read by `read(T&, const Form&)`.
template <class T, auto write, auto read>
constexpr FormInfo MakeForm(std::string_view name) {
    using Form = std::decay_t<decltype(write(std::declval<const T&>()))>;
    return {MakeInfo<T>(Kind::Form, name), &TypeOf<Form>,
            [](const void* value) -> std::shared_ptr<void> {
                return std::make_shared<Form>(write(*static_cast<const T*>(value)));
            },
            [](void* value, const void* form) {
                read(*static_cast<T*>(value), *static_cast<const Form*>(form));
            }};
}

std::vector<Member> JoinMembers(const TypeInfo& base, std::size_t offset, std::span<const Member> own);

template <class T, class Base>
std::vector<Member> JoinMembers(std::span<const Member> own) {
    constexpr std::size_t somewhere = 4096;  // a base's offset needs an address, but no object
    auto* base = static_cast<Base*>(reinterpret_cast<T*>(somewhere));
    return JoinMembers(TypeOf<Base>(), reinterpret_cast<std::size_t>(base) - somewhere, own);
}

// ---- the types of the language ------------------------------------------------------------------

template <class T>
const TypeInfo& DescribeType(Tag<std::vector<T>>) {
    static_assert(!std::is_same_v<T, bool>, "std::vector<bool> has no elements in memory");
    using List = std::vector<T>;
    static constexpr ListInfo info{
        MakeInfo<List>(Kind::List, "list"), &TypeOf<T>,
        [](const void* list) -> Elements {
            auto& items = *static_cast<const List*>(list);
            return {reinterpret_cast<std::byte*>(const_cast<T*>(items.data())), items.size(), sizeof(T)};
        },
        [](void* list) -> void* {
            auto& items = *static_cast<List*>(list);
            // Most lists are short: one allocation in place of three.
            if (items.capacity() == 0 && sizeof(T) <= 64) items.reserve(4);
            return &items.emplace_back();
        },
        [](void* list) { static_cast<List*>(list)->pop_back(); }};
    return info;
}

template <class T>
const TypeInfo& DescribeType(Tag<std::optional<T>>) {
    using Optional = std::optional<T>;
    static constexpr OptionalInfo info{
        MakeInfo<Optional>(Kind::Optional, "optional"), &TypeOf<T>,
        [](const void* value) -> void* {
            auto& optional = *static_cast<const Optional*>(value);
            return optional ? const_cast<T*>(&*optional) : nullptr;
        },
        [](void* value) -> void* { return &static_cast<Optional*>(value)->emplace(); }};
    return info;
}

template <class T>
const TypeInfo& TypeOf() {
    if constexpr (std::is_same_v<T, bool>) {
        static constexpr TypeInfo info = MakeInfo<T>(Kind::Bool, "bool");
        return info;
    } else if constexpr (std::is_same_v<T, std::int32_t>) {
        static constexpr TypeInfo info = MakeInfo<T>(Kind::Int32, "32-bit integer");
        return info;
    } else if constexpr (std::is_same_v<T, std::int64_t>) {
        static constexpr TypeInfo info = MakeInfo<T>(Kind::Int64, "64-bit integer");
        return info;
    } else if constexpr (std::is_same_v<T, float>) {
        static constexpr TypeInfo info = MakeInfo<T>(Kind::Float, "number");
        return info;
    } else if constexpr (std::is_same_v<T, double>) {
        static constexpr TypeInfo info = MakeInfo<T>(Kind::Double, "number");
        return info;
    } else if constexpr (std::is_same_v<T, std::string>) {
        static constexpr TypeInfo info = MakeInfo<T>(Kind::String, "text");
        return info;
    } else {
        return DescribeType(Tag<T>{});  // no such function? Describe T beside its definition
    }
}

}  // namespace engine
