#pragma once
#include <cstdint>
#include <string>

namespace game {

// A cell of a level's grid. X runs along the level's x axis, Y along its z axis.
struct IntCoord {
    std::int32_t X = 0, Y = 0;

    bool operator==(const IntCoord&) const = default;
    std::string ToText() const;
};

struct CellPivot {
    IntCoord Coord;
    std::int32_t Angle = 0;  // degrees about the up axis, clockwise as seen from above

    bool operator==(const CellPivot&) const = default;
    std::string ToText() const;
};

struct IntCoordSegment {
    IntCoord Begin, End;

    bool operator==(const IntCoordSegment&) const = default;
    std::string ToText() const;
};

}  // namespace game
