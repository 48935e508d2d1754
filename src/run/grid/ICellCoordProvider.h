#pragma once
#include <glm/vec3.hpp>

#include "run/grid/IntCoord.h"

namespace game {

// Between cells and positions in the level root's own space.
class ICellCoordProvider {
public:
    virtual ~ICellCoordProvider() = default;

    // The middle of the cell.
    virtual glm::vec3 CellCoordPosition(IntCoord coord) const = 0;
    // The nearest cell; half-way between two it is the even one.
    virtual IntCoord PositionToCellCoord(const glm::vec3& position) const = 0;
};

}  // namespace game
