/*
 * Cuts a text into lines and lines into fields. The constructor takes the first line as headers,
 * and each ReadLine moves the shared position on by one line. NextLine gives a view into the
 * stored text, while Split copies the fields out of it.
 */
#include "framework/text/CSVReader.h"

#include <utility>

namespace framework {

namespace {

// Quotes inside stay: `"a ""b"""` becomes `a ""b`. An empty field, or one of nothing but quotes,
// gives an empty text.
std::string Unquoted(std::string_view field) {
    const auto first = field.find_first_not_of('"');
    if (first == std::string_view::npos) return {};
    return std::string(field.substr(first, field.find_last_not_of('"') - first + 1));
}

}  // namespace

CSVReader::CSVReader(std::string data, char separator) : _data(std::move(data)), _separator(separator) {
    std::string_view line;
    if (NextLine(line)) _headers = Split(line);
}

bool CSVReader::ReadLine() {
    std::string_view line;
    if (!NextLine(line)) return false;
    _line = Split(line);
    return true;
}

std::vector<std::string> CSVReader::Split(std::string_view line) const {
    std::vector<std::string> fields;
    std::size_t start = 0;
    bool quoted = false;
    for (std::size_t i = 0; i < line.size(); ++i) {
        if (line[i] == '"') {
            // A separator counts only outside quotes: `a,"b,c",d` gives a, then b,c, then d.
            quoted = !quoted;
        } else if (line[i] == _separator && !quoted) {
            fields.push_back(Unquoted(line.substr(start, i - start)));
            start = i + 1;
        }
    }
    // The last field has no separator behind it. So `a,` gives two fields, and an empty line gives
    // one empty field.
    fields.push_back(Unquoted(line.substr(start)));
    return fields;
}

bool CSVReader::NextLine(std::string_view& line) {
    const std::string_view rest = std::string_view(_data).substr(_position);
    if (rest.empty()) return false;
    const auto end = rest.find_first_of("\r\n");
    line = rest.substr(0, end);
    if (end == std::string_view::npos) {
        _position = _data.size();
    } else {
        // "\r\n" is one break; taken as two, it would add an empty line after each line. In
        // "a\r\nb" the break is at 1 and the next line starts at 3.
        _position += end + (rest.substr(end, 2) == "\r\n" ? 2 : 1);
    }
    return true;
}

}  // namespace framework
