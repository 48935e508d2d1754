#pragma once
#include <set>
#include <string>
#include <string_view>
#include <vector>

#include "configuration/rules/LogicalConfiguration.h"
#include "configuration/sheets/Sheet.h"
#include "configuration/view/ViewConfiguration.h"
#include "engine/core/ContentFolder.h"

// Everything the content compiler looks at. Each check adds what it finds to `Faults`.
struct Content {
    engine::ContentFolder Folder{"content"};
    engine::ContentFolder Made{"build/content"};  // the long sheets, made by content/tables
    configuration::Sheets Sheets;
    configuration::Sheets Texts;  // content/text: a row per key, a column per language
    std::set<std::string> TextKeys;
    configuration::LogicalConfiguration Rules;
    configuration::ViewConfiguration View;
    std::vector<std::string> Faults;

    void AddFaults(const std::vector<configuration::SheetFault>& faults);
    // A fault of a row that is known by its name only.
    void Fault(std::string_view sheet, std::string_view row, std::string_view column, std::string text);
    void Fault(const configuration::Sheet& sheet, const configuration::Sheet::Row& row,
               std::string_view column, std::string text);
};
