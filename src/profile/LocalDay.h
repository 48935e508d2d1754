#pragma once
#include <cstdint>

namespace game {

// A day where the player lives. Not every day has 24 hours: count dates, and compare moments with Start and
// End.
struct LocalDay {
    int64_t Date = 0;   // days since 1 January 1970
    int64_t Start = 0;  // its midnight, in Unix seconds
    int64_t End = 0;    // the next midnight

    bool Contains(int64_t time) const { return Start <= time && time < End; }
    bool operator==(const LocalDay&) const = default;
};

}  // namespace game
