#pragma once
#include <string>
#include <string_view>

#include "engine/core/GameError.h"
#include "engine/core/Numbers.h"

// What follows a command on its line, taken off word by word. Throws GameError when something is missing.
class Arguments {
public:
    explicit Arguments(std::string_view line) : _rest(line) {}

    std::string Usage;  // how the command is written, for whoever forgot something

    bool IsEmpty() const;
    // A word with blanks stands between double quotes.
    std::string Word();
    // Everything that is left; "\n" in it is a line break.
    std::string Text();

    template <class T>
    T Number() {
        const std::string word = Word();
        if (const auto number = engine::ParseNumber<T>(word)) return *number;
        throw engine::GameError("\"" + word + "\" is no such number");
    }

private:
    std::string_view _rest;
};
