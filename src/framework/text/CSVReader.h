#pragma once
#include <cstddef>
#include <string>
#include <string_view>
#include <vector>

namespace framework {

// Reads a text of separated fields line by line, the headers first. A field may stand between double quotes
// to hold the separator. Nothing else is interpreted: no field spans two lines, and all quotes at a field's
// ends are dropped, doubled ones included.
class CSVReader {
public:
    CSVReader(std::string data, char separator);

    const std::vector<std::string>& Headers() const { return _headers; }
    const std::vector<std::string>& Line() const { return _line; }
    std::size_t Columns() const { return _headers.size(); }

    // Reads the next line into `Line`. False, with `Line` unchanged, at the end of the text.
    bool ReadLine();

    std::vector<std::string> Split(std::string_view line) const;

private:
    bool NextLine(std::string_view& line);

    std::string _data;
    std::size_t _position = 0;
    char _separator;
    std::vector<std::string> _headers;
    std::vector<std::string> _line;
};

}  // namespace framework
