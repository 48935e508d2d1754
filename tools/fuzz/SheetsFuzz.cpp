// The sheets of the rules: the input is a sheet, its first line the name. Whatever stands in it is read or
// reported, and tables with faults may still be refused by the builders.
#include <string>

#include "configuration/builders/LogicalConfigurationBuilder.h"
#include "configuration/sheets/ConfigurationEnricherService.h"
#include "engine/core/GameError.h"

extern "C" int LLVMFuzzerTestOneInput(const char* data, std::size_t size) {
    const std::string text(data, size);
    const auto line = text.find('\n');
    if (line == text.npos) return 0;
    std::vector<configuration::SheetFault> faults;
    configuration::Sheets sheets;
    sheets.Add(text.substr(0, line), configuration::Sheet::Read("sheet", text.substr(line + 1), faults));
    configuration::LogicalTable tables;
    for (const auto& fault : configuration::ConfigurationEnricherService(sheets).Enrich(tables))
        fault.ToText();
    try {
        configuration::LogicalConfigurationBuilder::Build(tables);
    } catch (const engine::GameError&) {
    }
    return 0;
}
