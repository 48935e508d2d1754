#pragma once
#include <string_view>
#include <vector>

#include "configuration/rules/LogicalTable.h"
#include "configuration/sheets/Sheet.h"

namespace configuration {

// Fills the tables of the rules from their sheets: each cell goes to the member named by its heading. Which
// sheet fills which table stands in the tables' descriptions. An empty cell leaves the member's default.
class ConfigurationEnricherService {
public:
    explicit ConfigurationEnricherService(const Sheets& sheets) : _sheets(sheets) {}

    // Tables with faults must not be built from: an unreadable cell leaves its member in any state.
    std::vector<SheetFault> Enrich(LogicalTable& tables);

private:
    using RawSheet = engine::OrderedMap<std::string, engine::OrderedMap<std::string, std::string>>;

    struct Place {
        const Sheet& sheet;
        const Sheet::Row& row;
        std::string_view column;
    };

    void FillTable(void* table, const engine::RecordInfo& type);
    void FillFromKeys(std::string_view name, void* record, const engine::RecordInfo& type);
    void FillRows(const Sheet& sheet, void* rows, const engine::ListInfo& type);
    void CopyCells(const Sheet& sheet, RawSheet& table);
    std::vector<const engine::Member*> MembersOf(const Sheet& sheet, const engine::RecordInfo& rowType);
    void NameRow(const Sheet& sheet, const Sheet::Row& row, void* record, const engine::RecordInfo& rowType,
                 const engine::Member& name);
    void FillMember(const Place& place, std::string_view text, void* record, const engine::Member& member);
    void AddRepeated(const Sheet& sheet, const Sheet::Row& row);
    const Sheet* Find(std::string_view name);

    const Sheets& _sheets;
    std::vector<SheetFault> _faults;
};

}  // namespace configuration
