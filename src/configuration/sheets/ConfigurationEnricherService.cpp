/*
 * Walks the descriptions of the rule tables and writes the sheets' cells into the members through
 * untyped pointers. Enrich goes over the tables; a noted table takes its constants from a sheet of
 * keys and values, and the noted members of a table are filled as lists of records or as raw text
 * maps. Problems don't stop the run: they gather in `_faults`, which Enrich hands over at the end,
 * so one pass reports as many as it can find.
 */
#include "configuration/sheets/ConfigurationEnricherService.h"

#include <set>
#include <string>
#include <utility>

#include "configuration/rules/RowNote.h"
#include "configuration/sheets/SheetValueParser.h"
#include "engine/core/Text.h"

namespace configuration {
namespace {

using engine::Kind;

// The member that receives the row's name; null when the names mean nothing.
const engine::Member* Noted(const engine::RecordInfo& type, std::string_view note) {
    // Serves both row notes: RowNameNote finds the member for the name, ValidRowNameNote the flag
    // beside it.
    for (const auto& member : type.members) {
        if (member.note == note) return &member;
    }
    return nullptr;
}

}  // namespace

std::vector<SheetFault> ConfigurationEnricherService::Enrich(LogicalTable& tables) {
    _faults.clear();
    for (const auto& member : engine::TypeOf<LogicalTable>().As<engine::RecordInfo>().members) {
        const auto& type = member.type().As<engine::RecordInfo>();
        void* table = member.In(&tables);
        // A note on the table itself names its sheet of constants. FillTable still follows, since
        // single members may name sheets of their own.
        if (!member.note.empty()) FillFromKeys(member.note, table, type);
        FillTable(table, type);
    }
    // Hands the faults over and leaves the member empty for the next run.
    return std::exchange(_faults, {});
}

void ConfigurationEnricherService::FillTable(void* table, const engine::RecordInfo& type) {
    for (const auto& member : type.members) {
        if (member.note.empty()) continue;
        const Sheet* sheet = Find(member.note);
        if (!sheet) continue;
        if (member.type().kind == Kind::List) {
            FillRows(*sheet, member.In(table), member.type().As<engine::ListInfo>());
        } else {
            // The cast isn't checked: a noted member that is no list must be exactly a RawSheet,
            // as ShopTable::Cohorts is.
            CopyCells(*sheet, *static_cast<RawSheet*>(member.In(table)));
        }
    }
}

// A sheet of keys and values: the rows are named after members, the first column holds the values.
void ConfigurationEnricherService::FillFromKeys(std::string_view name, void* record,
                                                const engine::RecordInfo& type) {
    const Sheet* sheet = Find(name);
    // A sheet without columns has no cell 0 to read below.
    if (!sheet || sheet->Columns.empty()) return;
    std::set<std::string_view> seen;
    for (const auto& row : sheet->Rows) {
        const engine::Member* member = type.Find(row.Name);
        if (!member || !SheetValueParser::CanParse(member->type())) {
            _faults.push_back({sheet->Name, row.Line, row.Name, "", "is no constant"});
        } else if (!seen.insert(row.Name).second) {
            // The first row of a name has set the member already; the repeated one is reported and
            // not written.
            AddRepeated(*sheet, row);
        } else {
            FillMember({*sheet, row, sheet->Columns[0]}, row.Cells[0], record, *member);
        }
    }
}

void ConfigurationEnricherService::FillRows(const Sheet& sheet, void* rows, const engine::ListInfo& type) {
    const auto& rowType = type.element().As<engine::RecordInfo>();
    // Worked out once per sheet, so a wrong heading is reported once and not again for every row.
    const auto members = MembersOf(sheet, rowType);
    std::set<std::string_view> names;
    for (const auto& row : sheet.Rows) {
        // The record is used only until the next row is added, because a growing vector may move
        // its elements.
        void* record = type.add(rows);
        for (std::size_t i = 0; i < members.size(); ++i) {
            // `members`, `Columns` and `Cells` run in parallel; a refused column holds null and
            // its cells are passed over.
            if (members[i]) FillMember({sheet, row, sheet.Columns[i]}, row.Cells[i], record, *members[i]);
        }
        const engine::Member* name = Noted(rowType, RowNameNote);
        // Rows of a type without a name member, such as ShopTable::SoftEntry, may have empty or
        // equal names.
        if (!name) continue;
        NameRow(sheet, row, record, rowType, *name);
        if (!names.insert(row.Name).second) AddRepeated(sheet, row);
    }
}

void ConfigurationEnricherService::CopyCells(const Sheet& sheet, RawSheet& table) {
    for (const auto& row : sheet.Rows) {
        engine::OrderedMap<std::string, std::string> cells;
        for (std::size_t i = 0; i < sheet.Columns.size(); ++i) {
            // Cells stay unparsed text here, under lower-case headings, so later lookups must use
            // lower case too.
            cells.Add(engine::ToLower(sheet.Columns[i]), row.Cells[i]);
        }
        if (!table.Add(row.Name, std::move(cells))) AddRepeated(sheet, row);
    }
}

std::vector<const engine::Member*> ConfigurationEnricherService::MembersOf(
    const Sheet& sheet, const engine::RecordInfo& rowType) {
    std::vector<const engine::Member*> members;
    for (const auto& column : sheet.Columns) {
        const engine::Member* member = rowType.Find(column);
        // Noted members are filled from the row's name, so a heading that matches one is refused
        // like an unknown one.
        if (member && !member->note.empty()) member = nullptr;
        // Null is pushed as well, to keep the positions equal to those of the columns.
        members.push_back(member);
        if (member) continue;
        std::string allowed;
        for (const auto& known : rowType.members) {
            if (known.note.empty()) allowed += (allowed.empty() ? "" : ", ") + std::string(known.name);
        }
        _faults.push_back({sheet.Name, 1, "", column, "is no column of this sheet; allowed: " + allowed});
    }
    return members;
}

void ConfigurationEnricherService::NameRow(const Sheet& sheet, const Sheet::Row& row, void* record,
                                           const engine::RecordInfo& rowType, const engine::Member& name) {
    // An empty name is not parsed at all, so the member keeps its default and the row is reported
    // as unreadable.
    const bool readable = !row.Name.empty() &&
                          SheetValueParser::Parse(row.Name, name.In(record), name.type()) == CellResult::Read;
    // The flag must be a bool, as TalentsTable::DefinitionEntry::Valid is, because the cast isn't
    // checked.
    if (const engine::Member* valid = Noted(rowType, ValidRowNameNote)) {
        *static_cast<bool*>(valid->In(record)) = readable;
    }
    if (!readable) {
        _faults.push_back({sheet.Name, row.Line, row.Name, "",
                           "can't be a row's name; allowed: " + SheetValueParser::Allowed(name.type())});
    }
}

void ConfigurationEnricherService::FillMember(const Place& place, std::string_view text, void* record,
                                              const engine::Member& member) {
    if (text.empty() || SheetValueParser::Parse(text, member.In(record), member.type()) == CellResult::Read)
        return;
    _faults.push_back(
        {place.sheet.Name, place.row.Line, place.row.Name, std::string(place.column),
         '"' + std::string(text) + "\" stands here; allowed: " + SheetValueParser::Allowed(member.type())});
}

void ConfigurationEnricherService::AddRepeated(const Sheet& sheet, const Sheet::Row& row) {
    _faults.push_back({sheet.Name, row.Line, row.Name, "", "stands here a second time"});
}

const Sheet* ConfigurationEnricherService::Find(std::string_view name) {
    const Sheet* sheet = _sheets.Find(name);
    if (!sheet) _faults.push_back({std::string(name), 0, "", "", "is missing"});
    return sheet;
}

}  // namespace configuration
