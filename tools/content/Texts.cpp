/*
 * Reads the sheets of content/text, checks them and joins them into one table. ReadTexts has to
 * run first: it fills content.Texts, which both other functions read, and content.TextKeys, which
 * CheckTexts needs. CheckTexts looks at the texts themselves, then at keys that sources and
 * screens name, at the parameters in texts of abilities and at keys built from enumerations. What
 * it finds piles up in content, so one run shows many faults.
 */
#include "Texts.h"

#include <algorithm>
#include <cstring>
#include <filesystem>
#include <set>

#include "configuration/constants/Localization.h"
#include "configuration/rules/RowKey.h"
#include "engine/core/TypeInfo.h"
#include "engine/storage/Files.h"

using configuration::Sheet;

namespace {

// In the order of the columns: Cells[i] of a row is the text in Languages[i]. English must stay
// first, as the others are measured by Cells[0].
const std::vector<std::string> Languages{"en", "es", "pt", "ru"};

// Collects the places that are filled in later, without their closing brace: "{damage} in {time}"
// gives "{damage" and "{time". A multiset lets a translation change their order, but not how often
// each one comes.
std::multiset<std::string> PlacesOf(std::string_view text) {
    std::multiset<std::string> places;
    for (auto start = text.find('{'); start != text.npos; start = text.find('{', start + 1)) {
        // If the closing brace is missing, the length is far too large and substr stops at the end
        // of the text.
        places.emplace(text.substr(start, text.find('}', start) - start));
    }
    return places;
}

// Reads a cell for each language by its position, so the headings must have been checked before.
void CheckRow(Content& content, const Sheet& sheet, const Sheet::Row& row) {
    const auto places = PlacesOf(row.Cells[0]);
    for (std::size_t i = 0; i < Languages.size(); ++i) {
        if (row.Cells[i].empty()) {
            content.Fault(sheet, row, Languages[i], "nothing stands here; allowed: a text");
        } else if (PlacesOf(row.Cells[i]) != places) {
            std::string allowed;
            // PlacesOf leaves the closing brace off; it is put back for the message.
            for (const std::string& place : places) allowed += " " + place + "}";
            content.Fault(sheet, row, Languages[i],
                          "\"" + row.Cells[i] +
                              "\" fills other places; allowed:" + (allowed.empty() ? " none" : allowed));
        }
    }
}

// Where a text key stands in files of the program or its screens: between `Opening`, which follows `Start`
// in the same statement or element, and a quotation mark.
struct KeyPlace {
    const char* Folder;
    const char* FileEnding;
    const char* Start;
    const char* Opening;
    char End;
};

// The search for Opening begins at Start itself. That is why the last row can have "@" as its
// Opening though Start contains it already: the key begins right behind it.
const KeyPlace KeyPlaces[] = {
    {"src/configuration/constants", "Localization.h", "constexpr", "= \"", ';'},
    {"src", ".cpp", "Localize(", "\"", ';'},
    {"content", ".xml", "\"@", "@", '\n'},
};

// Keys have dashes; other texts stand in such places, too.
bool IsKey(const std::string& text) {
    // "shop-title" is a key; "Well - done" has a space and "{0}-{1}" a brace, so they aren't.
    return text.find('-') != text.npos && text.find_first_of("{ ") == text.npos;
}

void CheckFile(Content& content, const std::string& path, const KeyPlace& place) {
    const std::string file = engine::ReadFile(path).value_or("");
    // Goes on one character further, so several keys in one statement are each found.
    for (auto start = file.find(place.Start); start != file.npos; start = file.find(place.Start, start + 1)) {
        const auto opening = file.find(place.Opening, start);
        // Here Start has no quoted text of its own, as in Localize(key); and the next quotation
        // mark belongs to a later statement.
        if (opening == file.npos || opening > file.find(place.End, start)) continue;
        const auto key = opening + std::strlen(place.Opening);
        const std::string name = file.substr(key, file.find('"', key) - key);
        if (content.TextKeys.contains(name) || !IsKey(name)) continue;
        // Lines count from 1: the line breaks before the key, plus one.
        const auto line = 1 + std::count(file.begin(), file.begin() + std::ptrdiff_t(key), '\n');
        content.Faults.push_back(path + ":" + std::to_string(line) + ": \"" + name +
                                 "\" is no text; allowed: a key of content/text");
    }
}

void CheckFiles(Content& content) {
    for (const KeyPlace& place : KeyPlaces) {
        // The folders are relative, so the check must run in the directory that holds src and
        // content; the iterator throws if one is missing.
        for (const auto& entry : std::filesystem::recursive_directory_iterator(place.Folder)) {
            const std::string path = entry.path().string();
            if (path.ends_with(place.FileEnding)) CheckFile(content, path, place);
        }
    }
}

// Asks for a text for each enumerator, with a key made of start and the enumerator's name. A new
// enumerator thus needs its text before the check passes.
template <class Enumeration>
void CheckFamily(Content& content, const char* start) {
    for (const auto& enumerator : engine::TypeOf<Enumeration>().template As<engine::EnumInfo>().values) {
        const std::string key = configuration::RowKey(start + std::string(enumerator.name));
        if (!content.TextKeys.contains(key)) {
            content.Faults.push_back("content/text has no \"" + key + "\"");
        }
    }
}

// An ability's text names the ability's own parameters: {damage}, or {damage%} for a percentage.
void CheckAbility(Content& content, const configuration::AbilitiesConfiguration::Ability& ability) {
    for (const auto& [sheetName, sheet] : content.Texts) {
        for (const Sheet::Row& row : sheet.Rows) {
            // Also keeps Parameters[0] below from being read when the ability has no levels.
            if (row.Name != configuration::RowKey(ability.Description) || ability.Parameters.empty())
                continue;
            // The English text is enough, because CheckRow compares the places of the other
            // languages with it.
            for (const std::string& place : PlacesOf(row.Cells[0])) {
                // Drops the brace and a percent sign: "{damage%" and "{damage" both give damage.
                const std::string name = configuration::RowKey(place.substr(1, place.find('%') - 1));
                // The semicolon in front makes the search match whole names: ";age:" isn't found
                // in ";damage:5", though "age:" would be. Level 1 stands for all levels.
                const std::string parameters = ";" + configuration::RowKey(ability.Parameters[0]);
                if (parameters.find(";" + name + ":") != parameters.npos) continue;
                content.Fault("Abilities", ability.AbilityKey, "Description",
                              "\"" + row.Name + "\" asks for \"" + name + "\"; allowed: one of " +
                                  ability.Parameters[0]);
            }
        }
    }
}

}  // namespace

void ReadTexts(Content& content) {
    std::vector<configuration::SheetFault> faults;
    for (const std::string& file : content.Folder.List("text", ".csv")) {
        const std::string name = std::filesystem::path(file).stem();
        Sheet sheet = Sheet::Read(name, content.Folder.Read(file), faults);
        // The keys must be taken before the sheet is moved away below.
        for (const Sheet::Row& row : sheet.Rows) content.TextKeys.insert(row.Name);
        content.Texts.Add(name, std::move(sheet));
    }
    content.AddFaults(faults);
}

void CheckTexts(Content& content) {
    // One set for all sheets, so a key that stands in two files is reported as well.
    std::set<std::string> keys;
    for (const auto& [name, sheet] : content.Texts) {
        if (sheet.Columns != Languages) {
            content.Faults.push_back("content/text/" + name + ".csv: the headings aren't key,en,es,pt,ru");
            // The cells are read by position, so under other headings each row would bring
            // misleading faults.
            continue;
        }
        for (const Sheet::Row& row : sheet.Rows) {
            if (!keys.insert(row.Name).second) content.Fault(sheet, row, "", "stands twice");
            CheckRow(content, sheet, row);
        }
    }
    CheckFiles(content);
    for (const auto& [key, ability] : content.Rules.Abilities.AbilitiesLookup)
        CheckAbility(content, *ability);
    CheckFamily<configuration::ItemRarity>(content, "item-rarity-");
    CheckFamily<configuration::PlayerCharacteristic>(content, "player-characteristic-");
    CheckFamily<configuration::Talent>(content, "talent-");
}

std::string TextTable(const Content& content) {
    std::string table = "key,en,es,pt,ru\n";
    for (const auto& [name, sheet] : content.Texts) {
        for (const Sheet::Row& row : sheet.Rows) {
            table += row.Name;
            for (const std::string& cell : row.Cells) {
                // A cell with a comma is quoted, so that it stays one column.
                table += "," + (cell.find(',') == std::string::npos ? cell : "\"" + cell + "\"");
            }
            table += "\n";
        }
    }
    return table;
}
