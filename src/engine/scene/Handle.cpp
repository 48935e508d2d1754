#include "engine/scene/Handle.h"

#include <vector>

namespace engine {
namespace {

struct Cell {
    Object* object = nullptr;
    std::uint32_t generation = 0;
};

struct Table {
    std::vector<Cell> cells;
    std::vector<std::uint32_t> free;
    std::int32_t lastId = 0;
};

Table& Objects() {
    // Never destroyed: handles may be asked as long as the program runs.
    static auto* table = new Table;
    return *table;
}

}  // namespace

Object::Object() {
    Table& table = Objects();
    if (table.free.empty()) {
        table.free.push_back(static_cast<std::uint32_t>(table.cells.size()));
        table.cells.emplace_back();
    }
    _slot = table.free.back();
    table.free.pop_back();
    Cell& cell = table.cells[_slot];
    cell.object = this;
    _generation = ++cell.generation;
    _id = ++table.lastId;
}

Object::~Object() {
    Table& table = Objects();
    table.cells[_slot].object = nullptr;
    table.free.push_back(_slot);
}

Object* Object::Find(std::uint32_t slot, std::uint32_t generation) {
    const auto& cells = Objects().cells;
    if (generation == 0 || slot >= cells.size() || cells[slot].generation != generation) return nullptr;
    return cells[slot].object;
}

}  // namespace engine
