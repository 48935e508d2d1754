#pragma once
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/core/GameError.h"
#include "run/grid/IntCoord.h"

namespace game {

// A room as its file draws it, a letter for each cell. `content/layouts/README.md` has the legend.
class RoomPicture {
public:
    // What the picture doesn't show.
    static constexpr char Outside = ' ';

    // Throws GameError with file, line and column for anything that can't be played.
    RoomPicture(std::string file, std::string_view text);

    // Name of the tile set.
    const std::string& Tiles() const { return _tiles; }
    // The room's first and last cell; its middle is near (0, 0).
    IntCoord Min() const { return {-Width() / 2, -Length() / 2}; }
    IntCoord Max() const { return {Min().X + Width() - 1, Min().Y + Length() - 1}; }
    char At(IntCoord coord) const;
    std::vector<IntCoord> FindAll(char letter) const;
    // For letters that every picture has.
    IntCoord Find(char letter) const { return FindAll(letter).front(); }

    // "file:line:column: text"
    engine::GameError Error(IntCoord coord, const std::string& text) const;

private:
    int Width() const { return int(_rows.front().size()); }
    int Length() const { return int(_rows.size()); }
    engine::GameError Error(std::size_t line, std::size_t column, const std::string& text) const;
    void ReadSetting(std::string_view line, std::size_t number);
    void ReadRow(std::string_view line, std::size_t number);
    void CheckOnce(char letter, const char* name) const;
    void CheckGates() const;
    void CheckSpawns() const;
    void CheckPairs() const;

    std::string _file, _tiles;
    std::vector<std::string> _rows;  // the far end first
    std::size_t _firstLine = 0;      // where the picture begins, from 1
};

}  // namespace game
