/*
 * Keeps the texts of one language in memory and the whole table in a temporary file, from which
 * another language is read when it is chosen. The constructor collects the language codes from the
 * headings before it chooses one, since choosing falls back to the first of them. Reading replaces
 * texts and language together, and only LoadLanguage raises the event afterwards.
 */
#include "framework/services/LocalizationService.h"

#include <algorithm>

#include "engine/core/GameError.h"
#include "engine/core/Log.h"
#include "engine/core/Text.h"
#include "engine/storage/AppFolder.h"
#include "engine/storage/Files.h"
#include "framework/text/Lengthen.h"

namespace framework {
namespace {

// A language's code is shorter; columns with longer headings are notes behind the languages.
constexpr std::size_t NoteLength = 5;
// For trying out layouts: the first language, longer than any real one.
constexpr std::string_view LongLanguage = "long";

std::filesystem::path Temporary() { return engine::AppFolder::Path() / "Temp/locale"; }

std::string Normalized(std::string_view name) { return engine::ToLower(engine::Trim(name)); }

// Turns a backslash followed by n, as written in a cell, into a real line break.
std::string WithLineBreaks(std::string text) {
    for (std::size_t at = 0; (at = text.find("\\n", at)) != text.npos; ++at) text.replace(at, 2, 1, '\n');
    return text;
}

}  // namespace

LocalizationService::LocalizationService(const std::string& table, std::string_view language,
                                         std::string more) {
    if (more != table) _more = std::move(more);
    CSVReader reader(table, ',');
    // Column 0 holds the keys. A heading such as "en" is taken as a language, one of five or more
    // characters isn't.
    for (std::size_t i = 1; i < reader.Columns(); ++i) {
        auto code = Normalized(reader.Headers()[i]);
        if (code.size() < NoteLength) _supported.push_back(std::move(code));
    }
    if (_supported.empty()) throw engine::GameError("The table of texts has no languages");
    _size = table.size();
    SaveTemporary(table);
    Read(std::move(reader), Choose(language));
}

void LocalizationService::SaveTemporary(const std::string& table) {
    const bool saved =
        engine::Guard("saving the table of texts", [&] { engine::ReplaceFile(Temporary(), table); });
    // Without the file the table stays in memory, and OpenTemporary prefers this copy.
    if (!saved) _unsaved = table;
}

CSVReader LocalizationService::OpenTemporary() const {
    auto table = _unsaved ? _unsaved : engine::ReadFile(Temporary());
    // The file may have been removed or replaced since; a different size shows that it isn't the
    // table the languages were taken from.
    if (!table || table->size() != _size) throw engine::GameError("The table of texts has gone");
    return CSVReader(std::move(*table), ',');
}

std::string LocalizationService::Choose(std::string_view language) const {
    auto code = Normalized(language);
    if (code == LongLanguage) return code;
    if (std::ranges::find(_supported, code) != _supported.end()) return code;
    engine::Log::Warning("Unsupported localization - " + std::string(language));
    return _supported.front();
}

void LocalizationService::LoadLanguage(std::string_view language) {
    auto code = Choose(language);
    // Compared after the fallback: an unsupported language while the first one is loaded neither
    // reads again nor raises the event.
    if (code == _current) return;
    Read(OpenTemporary(), std::move(code));
    LanguageChanged.Raise();
}

void LocalizationService::Read(CSVReader reader, std::string language) {
    const bool isLong = language == LongLanguage;
    engine::OrderedMap<std::string, std::string> texts;
    const auto add = [&](CSVReader table) {
        const auto first = table.Headers().begin() + 1;
        const auto heading = std::ranges::find(first, table.Headers().end(),
                                               isLong ? _supported.front() : language, Normalized);
        // The search starts behind the key column, hence the 1: with headings key, en, de, "de" is
        // found at offset 1 and gives column 2. A language without a heading gives a column just
        // past the headings.
        const auto column = static_cast<std::size_t>(heading - first) + 1;
        while (table.ReadLine()) {
            auto& cells = table.Line();
            // Short rows and empty cells add nothing, so an untranslated key is later treated as
            // unknown.
            if (column >= cells.size() || cells[0].empty() || cells[column].empty()) continue;
            auto text = WithLineBreaks(cells[column]);
            texts.Add(Normalized(cells[0]), isLong ? Lengthen(text) : std::move(text));
        }
    };
    add(std::move(reader));
    if (!_more.empty()) add(CSVReader(_more, ','));
    // Assigned only after both tables have been read, so a failure on the way leaves the former
    // language whole.
    _texts = std::move(texts);
    _current = std::move(language);
}

std::string LocalizationService::Localize(std::string_view key) const {
    if (const auto* text = _texts.Find(key)) return *text;  // most are written as they should be
    // Keys are stored normalized, so " Play " is found as "play" on this second try. A blank key
    // gives an empty text without a warning.
    const auto normalized = Normalized(key);
    if (normalized.empty()) return {};
    if (const auto* text = _texts.Find(normalized)) return *text;
    engine::Log::Warning("Localization key was not found: " + normalized);
    return "*" + normalized + "*";
}

}  // namespace framework
