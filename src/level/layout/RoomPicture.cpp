/*
 * Parses the text of a room into rows of letters and refuses what can't be played, naming the
 * place of the fault. The constructor reads settings, a blank line and the picture, stops at the
 * next blank line, and runs the checks once the rows are complete. Cells are counted from near the
 * middle, with y growing towards the first line; At and Error translate between cells and lines.
 * CheckOnce must have passed for a letter before Find is used on it.
 */
#include "level/layout/RoomPicture.h"

#include <algorithm>

#include "engine/core/Text.h"

namespace game {
namespace {

constexpr std::string_view Letters = ".:,#%To~=ix<>^vpqabcdHGA123456789";
constexpr std::string_view Pairs = "abcdpq", SawPairs = "abcd", Spawns = "123456789";
constexpr std::size_t Widest = 35;  // what starts the waves reaches no farther
constexpr std::size_t Longest = 60;

std::string Quoted(std::string_view text) {
    const char32_t letter = engine::TakeCharacter(text);
    if (letter < 0x20 || letter == 0x7f) return "a control character";
    std::string quoted = "\"";
    engine::AppendCharacter(quoted, letter);
    return quoted + '"';
}

// Cuts the next line off text, which is left empty after the last one. Spaces and carriage returns
// at the end are dropped so that they don't count as cells, and a line of spaces alone is thus an
// empty one.
std::string_view TakeLine(std::string_view& text) {
    const auto end = text.find('\n');
    std::string_view line = text.substr(0, end);
    text = end == text.npos ? std::string_view() : text.substr(end + 1);
    while (!line.empty() && (line.back() == ' ' || line.back() == '\r')) line.remove_suffix(1);
    return line;
}

}  // namespace

RoomPicture::RoomPicture(std::string file, std::string_view text) : _file(std::move(file)) {
    std::size_t number = 0;
    for (bool settings = true; !text.empty();) {
        const std::string_view line = TakeLine(text);
        ++number;
        if (line.empty()) {
            if (!_rows.empty()) break;  // notes may follow the picture
            // A blank line ends the settings only once a tile set is named; until then the lines
            // that follow are still read as settings.
            settings = settings && _tiles.empty();
        } else if (settings) {
            ReadSetting(line, number);
        } else {
            ReadRow(line, number);
        }
    }
    if (_tiles.empty()) throw Error(1, 1, "no tile set is named; allowed: a line such as \"tiles: meadow\"");
    if (_rows.empty()) throw Error(number, 1, "there is no picture of the room");
    CheckOnce('H', "place for the hero");
    CheckOnce('G', "gate");
    CheckOnce('A', "place for the angel");
    CheckGates();
    CheckSpawns();
    CheckPairs();
}

char RoomPicture::At(IntCoord coord) const {
    const IntCoord min = Min(), max = Max();
    if (coord.X < min.X || coord.X > max.X || coord.Y < min.Y || coord.Y > max.Y) return Outside;
    // Row 0 holds the largest y. In a room of 11 by 11 both x and y run from -5 to 5, so (0, 5) is
    // row 0, column 5.
    return _rows[std::size_t(max.Y - coord.Y)][std::size_t(coord.X - min.X)];
}

// Goes from the far end to the near one, and from left to right in each row. The error places and
// the building of saws rely on this order.
std::vector<IntCoord> RoomPicture::FindAll(char letter) const {
    std::vector<IntCoord> found;
    const IntCoord min = Min(), max = Max();
    for (int y = max.Y; y >= min.Y; --y) {
        for (int x = min.X; x <= max.X; ++x) {
            if (At({x, y}) == letter) found.push_back({x, y});
        }
    }
    return found;
}

engine::GameError RoomPicture::Error(IntCoord coord, const std::string& text) const {
    return Error(_firstLine + std::size_t(Max().Y - coord.Y), std::size_t(coord.X - Min().X) + 1, text);
}

engine::GameError RoomPicture::Error(std::size_t line, std::size_t column, const std::string& text) const {
    return engine::GameError(_file + ":" + std::to_string(line) + ":" + std::to_string(column) + ": " + text);
}

void RoomPicture::ReadSetting(std::string_view line, std::size_t number) {
    const auto colon = line.find(':');
    const std::string_view name = engine::Trim(line.substr(0, colon));
    if (name == "tiles") {
        _tiles = engine::Trim(line.substr(colon + 1));
    } else if (name != "idea") {
        throw Error(number, 1, "there is no setting " + std::string(name) + "; allowed: tiles, idea");
    }
}

void RoomPicture::ReadRow(std::string_view line, std::size_t number) {
    const auto unknown = line.find_first_not_of(Letters);
    if (unknown != line.npos) {
        throw Error(number, unknown + 1,
                    Quoted(line.substr(unknown)) + " means nothing; allowed: " + std::string(Letters));
    }
    if (_rows.empty()) _firstLine = number;
    if (line.size() > Widest) throw Error(number, Widest + 1, "a room is at most 35 cells wide");
    // The rows stored so far are counted, so the 61st is refused. The text spells out the limit
    // and must change along with Longest.
    if (_rows.size() == Longest) throw Error(number, 1, "a room is at most 60 cells long");
    // At needs rows of equal width. The column is where the shorter line ends: 9 cells after a
    // first row of 11 point to column 10.
    if (!_rows.empty() && line.size() != _rows[0].size()) {
        throw Error(number, std::min(line.size(), _rows[0].size()) + 1,
                    "this line has " + std::to_string(line.size()) + " cells, the first one " +
                        std::to_string(_rows[0].size()));
    }
    _rows.emplace_back(line);
}

void RoomPicture::CheckOnce(char letter, const char* name) const {
    const auto found = FindAll(letter);
    const std::string wanted = name + std::string("; allowed: one ") + letter;
    if (found.empty()) throw Error(_firstLine, 1, "the room has no " + wanted);
    if (found.size() > 1) throw Error(found[1], "a second " + wanted);
}

void RoomPicture::CheckGates() const {
    const IntCoord gates = Find('G');
    // The builder opens the border over the gate and over one cell on each side of it, so the gate
    // needs a neighbour both ways.
    if (gates.Y != Max().Y || gates.X == Min().X || gates.X == Max().X)
        throw Error(gates, "the gate stands here; allowed: the first line, but not its ends");
}

void RoomPicture::CheckSpawns() const {
    bool ended = false;
    for (const char letter : Spawns) {
        const auto found = FindAll(letter);
        if (found.size() > 1) throw Error(found[1], std::string("a second place for enemy ") + letter);
        if (!found.empty() && ended) throw Error(found[0], std::string("there is no enemy before ") + letter);
        // Stays true from the first absent number on: with 1, 2 and 4 drawn it is set at 3, and 4
        // is refused. A room without numbers passes.
        ended = found.empty();
    }
}

void RoomPicture::CheckPairs() const {
    for (const char letter : Pairs) {
        const auto found = FindAll(letter);
        if (found.empty()) continue;
        if (found.size() != 2)
            throw Error(found.back(), std::string("there are ") + std::to_string(found.size()) + " " +
                                          letter + "; allowed: two, the ends of a way");
        const bool straight = found[0].X == found[1].X || found[0].Y == found[1].Y;
        // The ends marked p or q may lie anywhere, but the builder lays a saw's track along a
        // single row or column.
        if (SawPairs.find(letter) != SawPairs.npos && !straight)
            throw Error(found[1], "a saw's way ends here; allowed: in line with its other end");
    }
}

}  // namespace game
