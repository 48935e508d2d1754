#pragma once
#include <filesystem>
#include <optional>

#include "engine/core/OrderedMap.h"
#include "framework/services/ILocalizationService.h"
#include "framework/text/CSVReader.h"

namespace framework {

// Reads the texts from a table: a header "key,en,es,…" and a line per key. "\n" in a text is a line break; an
// empty text counts as missing; of a key that stands twice the first text wins.
class LocalizationService final : public ILocalizationService {
public:
    // Keeps a copy of the table in the player's folder, from which other languages are read later. `more` is
    // a second table with texts for the keys that the first one lacks.
    LocalizationService(const std::string& table, std::string_view language, std::string more = {});

    using ILocalizationService::Localize;
    const std::string& Current() const override { return _current; }
    const std::vector<std::string>& Supported() const override { return _supported; }
    // On failure everything stays as it was.
    void LoadLanguage(std::string_view language) override;
    std::string Localize(std::string_view key) const override;

private:
    void SaveTemporary(const std::string& table);
    CSVReader OpenTemporary() const;
    std::string Choose(std::string_view language) const;
    void Read(CSVReader reader, std::string language);

    std::vector<std::string> _supported;
    engine::OrderedMap<std::string, std::string> _texts;
    std::string _current;
    std::string _more;
    std::optional<std::string> _unsaved;  // the table, when the copy could not be written
    std::size_t _size = 0;                // of the table: other programs may have cut the copy off
};

}  // namespace framework
