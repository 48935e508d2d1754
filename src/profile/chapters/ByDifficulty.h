/*
 * Keeps one value for each game difficulty in a fixed array and finds it by the difficulty's own
 * number.
 */
#pragma once
#include <array>

#include "configuration/rules/GameDifficulty.h"
#include "engine/core/GameError.h"

namespace game {

inline constexpr std::array Difficulties{configuration::GameDifficulty::Normal,
                                         configuration::GameDifficulty::Hard,
                                         configuration::GameDifficulty::Nightmare};

// One value for each difficulty. Any other throws a GameError.
template <class T>
class ByDifficulty {
public:
    T& operator[](configuration::GameDifficulty difficulty) { return _values[IndexOf(difficulty)]; }
    const T& operator[](configuration::GameDifficulty difficulty) const {
        return _values[IndexOf(difficulty)];
    }

private:
    static std::size_t IndexOf(configuration::GameDifficulty difficulty) {
        // The enumerator's number is the position, so the three must be numbered 0 to 2; a
        // negative one becomes huge in the cast and fails the check below just as 3 does.
        const auto index = static_cast<std::size_t>(difficulty);
        if (index >= Difficulties.size()) throw engine::GameError("difficulty");
        return index;
    }

    std::array<T, Difficulties.size()> _values;
};

}  // namespace game
