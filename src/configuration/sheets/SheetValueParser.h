#pragma once
#include <optional>
#include <string>
#include <string_view>

#include "engine/core/TypeInfo.h"

namespace configuration {

enum class CellResult {
    Unreadable,  // the value is not usable
    Guessed,     // something in the cell was replaced by its usual value
    Read
};

// Turns the text of a sheet cell into a value. The syntax of each type is what `Allowed` says; elements of a
// list are separated by ";", lists in a list by "|". Also reads the parameters of abilities in the game.
class SheetValueParser {
public:
    static CellResult Parse(std::string_view text, void* value, const engine::TypeInfo& type);

    // Nothing when the text can't be read as a T.
    template <class T>
    static std::optional<T> Parse(std::string_view text) {
        T value{};
        if (Parse(text, &value, engine::TypeOf<T>()) == CellResult::Unreadable) return {};
        return value;
    }

    static bool CanParse(const engine::TypeInfo& type);

    // What a cell of this type may hold, for people who mend a sheet.
    static std::string Allowed(const engine::TypeInfo& type);
};

}  // namespace configuration
