#pragma once
#include <string_view>

#include "engine/core/TypeInfo.h"

namespace engine {

// Reads a described value as designers write it in an attribute: "true", "2.5", "Left", "1 0 2". A record is
// its members in order, a list of such things is separated by commas: "0 0, 0.5 1.2, 1 0" is a curve. A list
// of numbers may be a colour, "#rrggbb" or "#rrggbbaa". Throws GameError that says what was expected.
void ReadText(std::string_view text, void* value, const TypeInfo& type);

template <class T>
T ReadText(std::string_view text) {
    T value{};
    ReadText(text, &value, TypeOf<T>());
    return value;
}

}  // namespace engine
