/*
 * Sorts items into square cells by their bounds seen from above, so that queries read only the
 * cells nearby. The caller keeps the area of each item and hands it back to move or remove it; an
 * empty area means the wide list. Insert and Move must therefore be the only ones to change that
 * area.
 */
#include "engine/physics/ColliderGrid.h"

namespace engine {

void ColliderGrid::Insert(Item item, const Bounds& bounds, Area& area) {
    area = FindRoom(bounds);
    // The loops below do nothing for an empty area, as it ends before it begins.
    if (area.IsEmpty()) _wide.push_back(item);
    for (int z = area.fromZ; z <= area.toZ; ++z) {
        for (int x = area.fromX; x <= area.toX; ++x) {
            Cell& cell = _cells[z * Side + x];
            cell.items[cell.count++] = item;
        }
    }
}

void ColliderGrid::Move(Item item, const Bounds& bounds, Area& area) {
    // Still in the same cells, or still wide.
    if (area.IsEmpty() ? FindRoom(bounds).IsEmpty() : Covered(bounds) == area) return;
    Remove(item, area);
    Insert(item, bounds, area);
}

void ColliderGrid::Remove(Item item, const Area& area) {
    if (area.IsEmpty()) std::erase(_wide, item);
    for (int z = area.fromZ; z <= area.toZ; ++z) {
        for (int x = area.fromX; x <= area.toX; ++x) {
            Cell& cell = _cells[z * Side + x];
            // `end` is taken from the old count; the items behind the removed one close up.
            auto end = cell.items.begin() + cell.count--;
            std::remove(cell.items.begin(), end, item);
        }
    }
}

ColliderGrid::Area ColliderGrid::Covered(const Bounds& bounds) {
    // The margin takes in what lies exactly on a border and the rounding of long rays.
    constexpr float Margin = 0.001f;
    // Cells -1 and 128 stand for everything outside, so bounds wholly beyond a border come out
    // empty: from 128 to 127.
    auto cell = [](float at) {
        return static_cast<std::int16_t>(Within(std::floor((at + HalfWidth) / CellSize), -1, Side));
    };
    Area area{cell(bounds.min.x - Margin), cell(bounds.min.z - Margin), cell(bounds.max.x + Margin),
              cell(bounds.max.z + Margin)};
    constexpr std::int16_t First = 0, Last = Side - 1;
    return {std::max(area.fromX, First), std::max(area.fromZ, First), std::min(area.toX, Last),
            std::min(area.toZ, Last)};
}

ColliderGrid::Area ColliderGrid::FindRoom(const Bounds& bounds) const {
    constexpr float Edge = HalfWidth - CellSize;
    // Written so that "not a number" fails as well and lands on the wide list.
    bool inside = bounds.min.x > -Edge && bounds.min.z > -Edge && bounds.max.x < Edge && bounds.max.z < Edge;
    if (!inside) return {};
    Area area = Covered(bounds);
    // 8 by 8 cells still fit, 9 by 8 don't.
    if ((area.toX - area.fromX + 1) * (area.toZ - area.fromZ + 1) > WidestArea) return {};
    for (int z = area.fromZ; z <= area.toZ; ++z) {
        for (int x = area.fromX; x <= area.toX; ++x) {
            const Cell& cell = _cells[z * Side + x];
            // One full cell is enough, because an item must be in all of its cells or in none.
            if (cell.count == cell.items.size()) return {};
        }
    }
    return area;
}

float ColliderGrid::EntryFrom(const glm::vec3& origin, const glm::vec3& direction) {
    float entry = 0, exit = INFINITY;
    for (int axis : {0, 2}) {
        if (direction[axis] == 0) {
            if (std::abs(origin[axis]) >= HalfWidth) return -1;
            continue;
        }
        // Starting at x = -100 along +x, the middle is 100 away and half the grid is 64, so the
        // ray is inside from 36 to 164.
        float middle = -origin[axis] / direction[axis], half = HalfWidth / std::abs(direction[axis]);
        entry = std::max(entry, middle - half);
        exit = std::min(exit, middle + half);
    }
    return entry < exit ? entry : -1;
}

}  // namespace engine
