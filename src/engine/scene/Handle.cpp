/*
 * Gives each object a slot in one shared table and takes it back on destruction; each reuse raises
 * the slot's generation, so older handles no longer match.
 */
#include "engine/scene/Handle.h"

#include <vector>

namespace engine {

struct Object::Table {
    std::vector<Cell> cells;
    std::vector<std::uint32_t> free;
    std::int32_t lastId = 0;

    static Table& Get() {
        // Never destroyed: handles may be asked as long as the program runs.
        static auto* table = new Table;
        return *table;
    }
};

Object::Object() {
    Table& table = Table::Get();
    if (table.free.empty()) {
        table.free.push_back(_cellCount++);
        table.cells.emplace_back();
        // Growing the vector may move the cells, so the pointer that Find reads is taken anew.
        _cells = table.cells.data();
    }
    _slot = table.free.back();
    table.free.pop_back();
    Cell& cell = _cells[_slot];
    cell.object = this;
    _generation = ++cell.generation;
    _id = ++table.lastId;
}

Object::~Object() {
    _cells[_slot].object = nullptr;
    Table::Get().free.push_back(_slot);
}

}  // namespace engine
