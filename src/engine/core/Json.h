#pragma once
#include <string>
#include <string_view>

#include "engine/core/Callback.h"
#include "engine/core/TypeInfo.h"

// JSON text to and from described values. Records fill straight from the text.
namespace engine {

struct JsonFormat {
    bool enumsAsNumbers = false;
    bool skipNull = false;  // leaves out members without a value
};

// On one line without blanks, members in declared order, numbers as short as they read back the same,
// enumerations by name. What JSON can't hold is mended: a number that is infinite or none becomes 0,
// broken UTF-8 the replacement character.
void AppendJson(std::string& out, const void* value, const TypeInfo& type, const JsonFormat& format = {});

template <class T>
std::string WriteJson(const T& value, const JsonFormat& format = {}) {
    std::string text;
    AppendJson(text, &value, TypeOf<T>(), format);
    return text;
}

using JsonReport = Callback<void(const std::string&)>;

// The note of a member that must be there, and not null: NOTE(Heroes, engine::Required).
inline constexpr std::string_view Required = "required";

// Reads over `value`: a missing member keeps what it has, null gives the value of an empty T{}, a list or map
// is replaced. Names of members and enumerators are found in any letter case; unknown members are ignored.
// Throws a GameError with line, column and member path; the value is then half read.
//
// With a report, a name that its enumeration doesn't know is no error: the list or map entry around it is
// left out, elsewhere the member keeps its value, and the report is told. Files that outlive their program
// are read so.
void ReadJson(std::string_view text, void* value, const TypeInfo& type, const JsonReport& report = {});

template <class T>
void ReadJson(std::string_view text, T& value, const JsonReport& report = {}) {
    ReadJson(text, &value, TypeOf<T>(), report);
}

template <class T>
T ReadJson(std::string_view text) {
    T value{};
    ReadJson(text, value);
    return value;
}

}  // namespace engine
