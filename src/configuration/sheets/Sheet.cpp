/*
 * Reads CSV files into sheets of named rows and words the faults found in them. ReadSheets loads
 * the files of the "sheets" folder through Sheet::Read, which adds faults to the caller's list and
 * goes on. A finished row has as many cells as the sheet has columns, and code that indexes both
 * relies on it.
 */
#include "configuration/sheets/Sheet.h"

#include <algorithm>
#include <utility>

#include "configuration/rules/RowKey.h"
#include "engine/core/Text.h"
#include "framework/text/CSVReader.h"

namespace configuration {

std::string SheetFault::ToText() const {
    std::string text = Sheet + ".csv:";
    if (Line > 0) text += std::to_string(Line) + ":";
    std::string place = Row;
    if (!Column.empty()) place += (place.empty() ? "" : ", ") + Column;
    return text + " " + (place.empty() ? "" : place + ": ") + Text;
}

Sheet Sheet::Read(std::string name, std::string text, std::vector<SheetFault>& faults) {
    Sheet sheet{std::move(name), {}, {}};
    framework::CSVReader reader(std::move(text), ',');

    std::vector<std::size_t> places;  // of the columns that are read
    // Column 0 holds the row names and is no column of the sheet.
    for (std::size_t i = 1; i < reader.Columns(); ++i) {
        const std::string_view heading = engine::Trim(reader.Headers()[i]);
        if (heading.starts_with('#')) continue;
        if (std::ranges::find(sheet.Columns, heading) != sheet.Columns.end()) {
            faults.push_back({sheet.Name, 1, "", std::string(heading), "stands here twice"});
        }
        // Keeps the place in the file: headings "Id,#note,Cost" give place 2 for Cost, so the row
        // "a,x,5" yields the single cell "5".
        places.push_back(i);
        sheet.Columns.emplace_back(heading);
    }
    for (int32_t line = 2; reader.ReadLine(); ++line) {
        const auto& fields = reader.Line();
        // A blank line is skipped but still counted, which keeps later line numbers right.
        if (fields.size() == 1 && engine::Trim(fields[0]).empty()) continue;
        Row row{RowKey(fields[0]), {}, line};
        if (fields.size() > reader.Columns()) {
            faults.push_back({sheet.Name, line, row.Name, "",
                              std::to_string(fields.size()) + " cells stand here; allowed: " +
                                  std::to_string(reader.Columns()) + ", one per heading"});
        }
        for (const std::size_t place : places) {
            // Short rows are filled up with empty cells.
            row.Cells.push_back(place < fields.size() ? fields[place] : std::string());
        }
        sheet.Rows.push_back(std::move(row));
    }
    return sheet;
}

Sheets ReadSheets(const engine::ContentFolder& content, std::vector<SheetFault>& faults) {
    Sheets sheets;
    for (const std::string& file : content.List("sheets", ".csv")) {
        const std::string name = std::filesystem::path(file).stem().string();
        sheets.Add(name, Sheet::Read(name, content.Read(file), faults));
    }
    return sheets;
}

}  // namespace configuration
