#pragma once
#include <concepts>
#include <cstddef>
#include <cstdint>

#include "engine/core/TypeInfo.h"

// One description of each record and enumeration, written beside it:
//
//     struct Hero { std::string Name; int32_t Level = 1; std::vector<Skill> Skills; };
//     DESCRIBE(Hero, Name, Level, NOTE(Skills, "HeroSkills"))
//
// It makes constant tables (`TypeOf<Hero>()`) that JSON, sheets, templates, view binding and test printing
// walk at run time. A described record can be compared and printed; an operator== of its own goes first. Its
// function `void Derive()`, if it has one, runs after it has been read, to build lookups from its members.

// Its tables are compiled only where somebody asks for them.
#define DESCRIBE(Type, ...)                                                                                  \
    template <class Self = Type>                                                                             \
    const engine::TypeInfo& DescribeType(engine::Tag<Type>) {                                                \
        DESCRIBE_ALL(Type, , __VA_ARGS__)                                                                    \
        static constexpr engine::Member members[] = {DESCRIBE_EACH(DESCRIBE_MEMBER, __VA_ARGS__){}};         \
        static constexpr engine::RecordInfo info = engine::MakeRecord<Self>(#Type, engine::Listed(members)); \
        return info;                                                                                         \
    }                                                                                                        \
    DESCRIBE_OPERATORS(Type)

// The same in two parts, for records that many files include: DESCRIBED(Hero) beside the record, and
// DESCRIPTION(Hero, Name, Level ...) in one source file, where the tables are compiled once.
#define DESCRIBED(Type)                                      \
    const engine::TypeInfo& DescribeType(engine::Tag<Type>); \
    DESCRIBE_OPERATORS(Type)

#define DESCRIPTION(Type, ...)                                                                               \
    const engine::TypeInfo& DescribeType(engine::Tag<Type>) {                                                \
        DESCRIBE_ALL(Type, , __VA_ARGS__)                                                                    \
        DESCRIBE_MEMBERS(Type, __VA_ARGS__)                                                                  \
        static constexpr engine::RecordInfo info = engine::MakeRecord<Type>(#Type, engine::Listed(members)); \
        return info;                                                                                         \
    }

// The members of Base, itself described, come first.
#define DESCRIBE_DERIVED(Type, Base, ...)                                                 \
    inline const engine::TypeInfo& DescribeType(engine::Tag<Type>) {                      \
        DESCRIBE_ALL(Type, DESCRIBE_BRACES(Base), __VA_ARGS__)                            \
        DESCRIBE_MEMBERS(Type, __VA_ARGS__)                                               \
        static const auto all = engine::JoinMembers<Type, Base>(engine::Listed(members)); \
        static const engine::RecordInfo info = engine::MakeRecord<Type>(#Type, all);      \
        return info;                                                                      \
    }                                                                                     \
    DESCRIBE_OPERATORS(Type)

// Gives a member in the list a note, such as the sheet it is filled from.
#define NOTE(member, text) (member, text)

// Values are taken from the enumeration itself.
#define DESCRIBE_ENUM(Type, ...) DESCRIBE_ENUMERATION(Type, false, __VA_ARGS__)
#define DESCRIBE_FLAGS(Type, ...) DESCRIBE_ENUMERATION(Type, true, __VA_ARGS__)

// ---- what the macros are made of

#define DESCRIBE_MEMBERS(Type, ...)     \
    using Self [[maybe_unused]] = Type; \
    static constexpr engine::Member members[] = {DESCRIBE_EACH(DESCRIBE_MEMBER, __VA_ARGS__){}};

// A member that isn't in the list would be lost in silence when the record is saved. Records without a
// constructor take a value for each member: they must refuse one more than are described. Those with
// `Derive` hold lookups that nobody writes down.
#define DESCRIBE_ALL(Type, base, ...)                                                                       \
    static_assert(                                                                                          \
        ![]<class Record>(engine::Tag<Record>) {                                                            \
            constexpr bool more = requires { Record{base DESCRIBE_EACH(DESCRIBE_BRACES, __VA_ARGS__){}}; }; \
            return more && std::is_aggregate_v<Record> && !engine::Derives<Record>;                         \
        }(engine::Tag<Type>{}),                                                                             \
        "DESCRIBE leaves out a member of " #Type);
#define DESCRIBE_BRACES(member) {},

#define DESCRIBE_OPERATORS(Type)                                  \
    template <std::same_as<Type> T>                               \
    bool operator==(const T& a, const T& b) {                     \
        return engine::Equal(&a, &b, engine::TypeOf<T>());        \
    }                                                             \
    template <std::same_as<Type> T>                               \
    std::ostream& operator<<(std::ostream& out, const T& value) { \
        return engine::Print(out, &value, engine::TypeOf<T>());   \
    }

#define DESCRIBE_ENUMERATION(Type, flags, ...)                                                         \
    template <class Self = Type>                                                                       \
    const engine::TypeInfo& DescribeType(engine::Tag<Type>) {                                          \
        static constexpr engine::Enumerator values[] = {DESCRIBE_EACH(DESCRIBE_VALUE, __VA_ARGS__){}}; \
        static constexpr engine::EnumInfo info =                                                       \
            engine::MakeEnum<Self>(#Type, engine::Listed(values), flags);                              \
        return info;                                                                                   \
    }                                                                                                  \
    template <std::same_as<Type> T>                                                                    \
    std::ostream& operator<<(std::ostream& out, const T& value) {                                      \
        return engine::Print(out, &value, engine::TypeOf<T>());                                        \
    }

#define DESCRIBE_VALUE(name) {#name, static_cast<std::int64_t>(Self::name)},

// `member` is a name or what NOTE makes, a name and a text in brackets. DESCRIBE_NOTED turns the latter into
// a comma, which moves the macro that fits to the third place.
#define DESCRIBE_MEMBER(member) \
    DESCRIBE_THIRD(DESCRIBE_NOTED member, DESCRIBE_WITH_NOTE, DESCRIBE_PLAIN, )(member)
#define DESCRIBE_NOTED(...) ,
#define DESCRIBE_THIRD(...) DESCRIBE_THIRD_OF(__VA_ARGS__)
#define DESCRIBE_THIRD_OF(first, second, third, ...) third
#define DESCRIBE_PLAIN(name) {#name, offsetof(Self, name), &engine::TypeOf<decltype(Self::name)>},
#define DESCRIBE_WITH_NOTE(pair) DESCRIBE_WITH_NOTE_OF pair
#define DESCRIBE_WITH_NOTE_OF(name, text) \
    {#name, offsetof(Self, name), &engine::TypeOf<decltype(Self::name)>, text},

// macro(x) for each x. A macro can't call itself, so each round ends by naming the next one, which the
// preprocessor finds when it scans the text again: 8 items a scan, 64 scans.
#define DESCRIBE_EACH(macro, ...) __VA_OPT__(DESCRIBE_SCAN(DESCRIBE_1(macro, __VA_ARGS__)))
#define DESCRIBE_SCAN(...) DESCRIBE_SCAN16(DESCRIBE_SCAN16(DESCRIBE_SCAN16(DESCRIBE_SCAN16(__VA_ARGS__))))
#define DESCRIBE_SCAN16(...) DESCRIBE_SCAN4(DESCRIBE_SCAN4(DESCRIBE_SCAN4(DESCRIBE_SCAN4(__VA_ARGS__))))
#define DESCRIBE_SCAN4(...) DESCRIBE_SCAN1(DESCRIBE_SCAN1(DESCRIBE_SCAN1(DESCRIBE_SCAN1(__VA_ARGS__))))
#define DESCRIBE_SCAN1(...) __VA_ARGS__
#define DESCRIBE_1(macro, x, ...) macro(x) __VA_OPT__(DESCRIBE_2(macro, __VA_ARGS__))
#define DESCRIBE_2(macro, x, ...) macro(x) __VA_OPT__(DESCRIBE_3(macro, __VA_ARGS__))
#define DESCRIBE_3(macro, x, ...) macro(x) __VA_OPT__(DESCRIBE_4(macro, __VA_ARGS__))
#define DESCRIBE_4(macro, x, ...) macro(x) __VA_OPT__(DESCRIBE_5(macro, __VA_ARGS__))
#define DESCRIBE_5(macro, x, ...) macro(x) __VA_OPT__(DESCRIBE_6(macro, __VA_ARGS__))
#define DESCRIBE_6(macro, x, ...) macro(x) __VA_OPT__(DESCRIBE_7(macro, __VA_ARGS__))
#define DESCRIBE_7(macro, x, ...) macro(x) __VA_OPT__(DESCRIBE_8(macro, __VA_ARGS__))
#define DESCRIBE_8(macro, x, ...) macro(x) __VA_OPT__(DESCRIBE_NEXT DESCRIBE_NOTHING()()(macro, __VA_ARGS__))
#define DESCRIBE_NEXT() DESCRIBE_1
#define DESCRIBE_NOTHING()
