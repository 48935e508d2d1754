#include "Content.h"

#include "configuration/rules/RowKey.h"

using configuration::Sheet;

void Content::AddFaults(const std::vector<configuration::SheetFault>& faults) {
    for (const auto& fault : faults) Faults.push_back(fault.ToText());
}

void Content::Fault(std::string_view name, std::string_view rowName, std::string_view column,
                    std::string text) {
    int32_t line = 0;
    if (const Sheet* sheet = Sheets.Find(std::string(name))) {
        for (const Sheet::Row& row : sheet->Rows) {
            if (row.Name == configuration::RowKey(rowName)) line = row.Line;
        }
    }
    AddFaults({{std::string(name), line, std::string(rowName), std::string(column), std::move(text)}});
}

void Content::Fault(const Sheet& sheet, const Sheet::Row& row, std::string_view column, std::string text) {
    AddFaults({{sheet.Name, row.Line, row.Name, std::string(column), std::move(text)}});
}
