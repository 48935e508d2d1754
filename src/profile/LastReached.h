#pragma once
#include <cstdint>
#include <functional>

namespace game {

// Of rows that hold from some number on, the one that holds at `number`: the highest that it has reached, and
// the first of equals. Null when it has reached none.
template <class TRows, class TFrom>
auto LastReached(const TRows& rows, int32_t number, TFrom from) -> decltype(&*rows.begin()) {
    decltype(&*rows.begin()) best = nullptr;
    for (const auto& row : rows) {
        const int32_t start = std::invoke(from, row);
        if (start <= number && (!best || start > std::invoke(from, *best))) best = &row;
    }
    return best;
}

}  // namespace game
