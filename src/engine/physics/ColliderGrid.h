#pragma once
#include <algorithm>
#include <array>
#include <cmath>
#include <cstdint>
#include <vector>

#include "engine/physics/Bounds.h"

namespace engine {

// Which colliders are near a place, seen from above. Covers the middle of the world; what lies outside,
// is very wide, or finds a cell full, goes on a list that every query reads. So nothing is ever missed,
// and nothing allocates while colliders move.
class ColliderGrid {
public:
    using Item = std::uint16_t;

    // Cells from..to, both included; empty for what is on the wide list.
    struct Area {
        std::int16_t fromX = 0, fromZ = 0, toX = -1, toZ = -1;
        bool operator==(const Area&) const = default;
        bool IsEmpty() const { return toX < fromX || toZ < fromZ; }
    };

    ColliderGrid() : _cells(Side * Side) {}

    // Moves an item from the cells it was in to those of its new bounds.
    void Insert(Item item, const Bounds& bounds, Area& area);
    void Move(Item item, const Bounds& bounds, Area& area);
    void Remove(Item item, const Area& area);

    // Calls visit(item) for everything that may touch the bounds, each once. areaOf(item) answers the area
    // that Insert or Move gave.
    template <class AreaOf, class Visit>
    void VisitNear(const Bounds& bounds, AreaOf&& areaOf, Visit&& visit) const {
        for (Item item : _wide) visit(item);
        Area near = Covered(bounds);
        for (int z = near.fromZ; z <= near.toZ; ++z) {
            for (int x = near.fromX; x <= near.toX; ++x) {
                const Cell& cell = _cells[z * Side + x];
                for (int i = 0; i < cell.count; ++i) {
                    const Area& area = areaOf(cell.items[i]);
                    // In the first cell that both share.
                    if (x == std::max(near.fromX, area.fromX) && z == std::max(near.fromZ, area.fromZ)) {
                        visit(cell.items[i]);
                    }
                }
            }
        }
    }

    // Calls visit(item) along a ray with a unit direction, nearest cells first; an item may come again.
    // Stops beyond `length`, which visit may shorten.
    template <class Visit>
    void VisitAlong(const glm::vec3& origin, const glm::vec3& direction, const float& length,
                    Visit&& visit) const {
        for (Item item : _wide) visit(item);
        float start = 0;
        float x = (origin.x + HalfWidth) / CellSize, z = (origin.z + HalfWidth) / CellSize;
        if (!(x >= 0 && x < Side && z >= 0 && z < Side)) {
            start = EntryFrom(origin, direction);
            if (!(start >= 0 && start <= length)) return;
            x = Within((origin.x + direction.x * start + HalfWidth) / CellSize, 0, Side - 0.5f);
            z = Within((origin.z + direction.z * start + HalfWidth) / CellSize, 0, Side - 0.5f);
        }
        int cellX = static_cast<int>(x), cellZ = static_cast<int>(z);
        Steps alongX(x, cellX, direction.x, start), alongZ(z, cellZ, direction.z, start);
        for (;;) {
            const Cell& cell = _cells[cellZ * Side + cellX];
            for (int i = 0; i < cell.count; ++i) visit(cell.items[i]);
            if (std::min(alongX.next, alongZ.next) >= length) return;
            int& moved = alongX.next < alongZ.next ? cellX : cellZ;
            Steps& steps = alongX.next < alongZ.next ? alongX : alongZ;
            moved += steps.step;
            steps.next += steps.size;
            if (moved < 0 || moved >= Side) return;
        }
    }

private:
    static constexpr float CellSize = 1;   // metres
    static constexpr int Side = 128;       // cells
    static constexpr int WidestArea = 64;  // cells; a larger collider goes on the wide list
    static constexpr float HalfWidth = CellSize * Side / 2;

    struct Cell {
        std::uint16_t count = 0;
        std::array<Item, 15> items;
    };

    // The crossings of a ray with the cell borders of one axis: distance of the next, and between two.
    struct Steps {
        Steps(float at, int cell, float direction, float start) {
            if (std::abs(direction) < 1e-12f) return;
            step = direction > 0 ? 1 : -1;
            size = CellSize / std::abs(direction);
            next = start + (direction > 0 ? cell + 1 - at : at - cell) * size;
        }
        int step = 0;
        float size = 0, next = INFINITY;
    };

    // std::clamp, but never lets "not a number" through.
    static float Within(float value, float least, float most) {
        return std::min(std::max(least, value), most);
    }
    static Area Covered(const Bounds& bounds);
    static float EntryFrom(const glm::vec3& origin, const glm::vec3& direction);
    Area FindRoom(const Bounds& bounds) const;

    std::vector<Cell> _cells;
    std::vector<Item> _wide;
};

}  // namespace engine
