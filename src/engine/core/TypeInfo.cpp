/*
 * Works on values through their TypeInfo tables instead of their C++ types: names and parses
 * enumerators, finds and joins record members, compares values and turns them into text. Equal
 * recurses along the tables until it reaches plain values; ToText hands whatever is neither text
 * nor an enumeration to AppendJson. The void pointers carry no type, so a pointer and its TypeInfo
 * must belong together, and `kind` must tell the truth because As casts without a check.
 */
#include "engine/core/TypeInfo.h"

#include <ostream>

#include "engine/core/GameError.h"
#include "engine/core/Json.h"
#include "engine/core/Numbers.h"
#include "engine/core/Text.h"

namespace engine {
namespace {

// Plain ==, so a float or double NaN differs even from itself, while 0 and -0 are equal.
template <class T>
bool Same(const void* a, const void* b) {
    return *static_cast<const T*>(a) == *static_cast<const T*>(b);
}

// Compares pairwise by position, so order counts. `offset` shifts from the start of each element
// to the part that `type` describes, as for the values in a map.
bool SameElements(const Elements& a, const Elements& b, std::size_t offset, const TypeInfo& type) {
    if (a.count != b.count) return false;
    for (std::size_t i = 0; i < a.count; ++i) {
        if (!Equal(a[i] + offset, b[i] + offset, type)) return false;
    }
    return true;
}

}  // namespace

// An exact match wins, so a named combination or a named zero comes out under its own name.
// Otherwise flags are collected and their bits struck from `rest`. With A = 1 and B = 2, 3 gives
// "A, B", but 9 leaves 8 over and gives "9".
std::string EnumInfo::NameOf(std::int64_t value) const {
    for (auto& known : values) {
        if (known.value == value) return std::string(known.name);
    }
    std::string names;
    std::int64_t rest = value;
    for (auto& known : values) {
        if (!flags || known.value == 0 || (value & known.value) != known.value) continue;
        if (!names.empty()) names += ", ";
        names += known.name;
        rest &= ~known.value;
    }
    // Bits without a name make the whole value a number, so that none is lost in the text.
    return rest == 0 && !names.empty() ? names : FormatNumber(value);
}

// Names go before numbers. With flags the pieces are or-ed: for A = 1 and B = 2, "a, 2" gives 3.
// One piece that can't be read fails the whole text. Without flags a comma is just part of the
// name.
std::optional<std::int64_t> EnumInfo::Parse(std::string_view text) const {
    const auto parseOne = [this](std::string_view name) -> std::optional<std::int64_t> {
        name = Trim(name);
        for (auto& known : values) {
            if (SameIgnoringCase(known.name, name)) return known.value;
        }
        return ParseNumber<std::int32_t>(name);
    };
    if (!flags) return parseOne(text);
    for (std::int64_t all = 0;;) {
        const auto comma = text.find(',');
        const auto one = parseOne(text.substr(0, comma));
        if (!one) return {};
        all |= *one;
        if (comma == text.npos) return all;
        text.remove_prefix(comma + 1);
    }
}

// The first match wins; the pointer leads into the table and lives as long as that does.
const Member* RecordInfo::Find(std::string_view name) const {
    for (auto& member : members) {
        if (SameIgnoringCase(member.name, name)) return &member;
    }
    return nullptr;
}

std::vector<Member> JoinMembers(const TypeInfo& base, std::size_t offset, std::span<const Member> own) {
    const auto inherited = base.As<RecordInfo>().members;
    std::vector<Member> all(inherited.begin(), inherited.end());
    // Inherited offsets count from the base, so they are moved to count from the derived record: 4
    // within a base that lies at 16 becomes 20.
    for (auto& member : all) member.offset += offset;
    all.insert(all.end(), own.begin(), own.end());
    return all;
}

bool Equal(const void* a, const void* b, const TypeInfo& type) {
    switch (type.kind) {
        case Kind::Bool: return Same<bool>(a, b);
        case Kind::Int32: return Same<std::int32_t>(a, b);
        case Kind::Int64: return Same<std::int64_t>(a, b);
        case Kind::Float: return Same<float>(a, b);
        case Kind::Double: return Same<double>(a, b);
        case Kind::String: return Same<std::string>(a, b);
        case Kind::Enum: {
            auto& info = type.As<EnumInfo>();
            return info.get(a) == info.get(b);
        }
        case Kind::Optional: {
            auto& info = type.As<OptionalInfo>();
            const void *left = info.get(a), *right = info.get(b);
            // Without two values to compare, the pointers are equal only if both are null, that
            // is, both optionals are empty.
            return left && right ? Equal(left, right, info.element()) : left == right;
        }
        case Kind::List: {
            auto& info = type.As<ListInfo>();
            return SameElements(info.elements(a), info.elements(b), 0, info.element());
        }
        case Kind::Map: {
            auto& info = type.As<MapInfo>();
            const auto left = info.elements(a), right = info.elements(b);
            // Keys first, then the values at `valueOffset` behind them, both in the order the map
            // stores them.
            return SameElements(left, right, 0, info.key()) &&
                   SameElements(left, right, info.valueOffset, info.value());
        }
        case Kind::Record: {
            for (auto& member : type.As<RecordInfo>().members) {
                if (!Equal(member.In(a), member.In(b), member.type())) return false;
            }
            return true;
        }
        case Kind::Form: {
            auto& info = type.As<FormInfo>();
            // The written forms are temporaries, kept alive by their shared pointers until the
            // comparison is done.
            return Equal(info.write(a).get(), info.write(b).get(), info.form());
        }
        case Kind::Other: break;
    }
    throw GameError("Values of type " + std::string(type.name) + " can't be compared");
}

std::string ToText(const void* value, const TypeInfo& type) {
    if (type.kind == Kind::String) return *static_cast<const std::string*>(value);
    if (type.kind == Kind::Enum) return type.As<EnumInfo>().NameOf(type.As<EnumInfo>().get(value));
    std::string text;
    AppendJson(text, value, type);
    return text;
}

std::ostream& Print(std::ostream& out, const void* value, const TypeInfo& type) {
    return out << ToText(value, type);
}

}  // namespace engine
