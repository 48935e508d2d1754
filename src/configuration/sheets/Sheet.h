#pragma once
#include <cstdint>
#include <string>
#include <vector>

#include "engine/core/ContentFolder.h"
#include "engine/core/OrderedMap.h"

namespace configuration {

// Something in a sheet that people have to mend.
struct SheetFault {
    std::string Sheet;
    int32_t Line = 0;    // in the file, from 1; 0 when the whole sheet is meant
    std::string Row;     // name of the row
    std::string Column;  // as its heading is written
    std::string Text;    // what is wrong: what stands there and what is allowed

    // For example `Enemies.csv:12: wolf, InitialHP: "many" stands here; allowed: a whole number`.
    std::string ToText() const;
};

// A table as designers write it: headings, then one row a line. The first column holds the rows' names.
struct Sheet {
    struct Row {
        std::string Name;
        std::vector<std::string> Cells;  // one per column
        int32_t Line = 0;
    };

    std::string Name;
    std::vector<std::string> Columns;  // without the first
    std::vector<Row> Rows;

    // Reads comma-separated text. Row names and headings are trimmed, row names also put in lower case. Empty
    // lines are left out, and so are columns whose heading starts with "#".
    static Sheet Read(std::string name, std::string text, std::vector<SheetFault>& faults);
};

// The sheets of the rules by name.
using Sheets = engine::OrderedMap<std::string, Sheet>;

// Reads the .csv files of the folder "sheets".
Sheets ReadSheets(const engine::ContentFolder& content, std::vector<SheetFault>& faults);

}  // namespace configuration
