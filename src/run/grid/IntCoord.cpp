/*
 * Turns the grid's value types into readable text, flattening nested coordinates: cell (2, 3) at
 * 90 degrees gives CellPivot(2, 3, 90).
 */
#include "run/grid/IntCoord.h"

#include "engine/core/Format.h"

namespace game {

std::string IntCoord::ToText() const { return engine::Format("IntCoord({0}, {1})", X, Y); }

std::string CellPivot::ToText() const {
    return engine::Format("CellPivot({0}, {1}, {2})", Coord.X, Coord.Y, Angle);
}

std::string IntCoordSegment::ToText() const {
    return engine::Format("IntCoordSegment({0}, {1} - {2}, {3})", Begin.X, Begin.Y, End.X, End.Y);
}

}  // namespace game
