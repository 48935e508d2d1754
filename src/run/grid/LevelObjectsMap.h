#pragma once
#include <vector>

#include "run/grid/IntCoord.h"
#include "run/grid/LevelKinds.h"

namespace game {

struct LevelObjectsMapCell {
    LevelCellKind Kind = LevelCellKind::Default;
};

// What stands in each cell of a rectangle, row by row, X varying fastest.
struct LevelObjectsMap {
    IntCoord CoordMin, CoordMax;  // both inside
    std::vector<LevelObjectsMapCell> Cells;

    int Width() const { return CoordMax.X - CoordMin.X + 1; }
    int Height() const { return CoordMax.Y - CoordMin.Y + 1; }
    bool Contains(IntCoord coord) const {
        return coord.X >= CoordMin.X && coord.X <= CoordMax.X && coord.Y >= CoordMin.Y &&
               coord.Y <= CoordMax.Y;
    }
    int CoordToIdx(IntCoord coord) const { return (coord.X - CoordMin.X) + (coord.Y - CoordMin.Y) * Width(); }
    IntCoord IndexToCoord(int index) const {
        return {CoordMin.X + index % Width(), CoordMin.Y + index / Width()};
    }
};

}  // namespace game
