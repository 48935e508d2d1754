#include <cstdio>
#include <cstring>

#include "Content.h"
#include "configuration/builders/LogicalConfigurationBuilder.h"
#include "configuration/resolver/StoredDocument.h"
#include "configuration/sheets/ConfigurationEnricherService.h"
#include "engine/core/GameError.h"
#include "engine/core/Json.h"
#include "engine/storage/Files.h"

namespace {

void Read(Content& content) {
    content.Sheets = configuration::ReadSheets(content.Folder, content.Faults);
    for (auto& [name, sheet] : configuration::ReadSheets(content.Made, content.Faults)) {
        if (!content.Sheets.Add(name, std::move(sheet))) {
            content.Faults.push_back(
                {name, 0, "", "", "also made by content/tables; allowed: one of the two"});
        }
    }
    configuration::LogicalTable tables;
    configuration::ConfigurationEnricherService enricher(content.Sheets);
    const auto faults = enricher.Enrich(tables);
    content.Faults.insert(content.Faults.end(), faults.begin(), faults.end());
    if (content.Faults.empty()) content.Rules = configuration::LogicalConfigurationBuilder::Build(tables);
}

void Write(const Content& content, const char* name, std::string_view document) {
    engine::ReplaceFile(content.Made.Root() / name, configuration::StoredDocument::Encrypt(document));
}

}  // namespace

// Makes the rules and texts that the game loads out of the content folder, or only checks them.
int main(int count, char** arguments) {
    if (count != 2 || (std::strcmp(arguments[1], "write") && std::strcmp(arguments[1], "check"))) {
        std::fputs("Use: compile_content write|check, in the project's folder\n", stderr);
        return 2;
    }
    try {
        Content content;
        Read(content);
        for (const auto& fault : content.Faults) std::fprintf(stderr, "%s\n", fault.ToText().c_str());
        if (!content.Faults.empty()) return 1;
        if (!std::strcmp(arguments[1], "write")) {
            Write(content, "Configuration/fbase.txt", engine::WriteJson(content.Rules));
        }
        return 0;
    } catch (const engine::GameError& error) {
        std::fprintf(stderr, "%s\n", error.what());
        return 1;
    }
}
