/*
 * Turns a drawn room into a list of tile pieces with their cells and angles. Load and StandIn
 * parse a RoomPicture, find a tile set and let the constructor do the whole build: first the
 * points for hero, angel, enemies and saws, then the cells, the saw tracks, the border and the
 * land around it. The later steps read what SetPoints stored, so it has to run first. Pieces end
 * up in Place, which groups them in _room. All variety comes from Chance, which depends on the
 * cell and a purpose number alone.
 */
#include "level/layout/RoomBuilder.h"

#include <algorithm>
#include <cstdlib>

#include "engine/core/IRandom.h"
#include "engine/scene/Resources.h"
#include "level/layout/LevelBlockMetaData.h"

namespace game {
namespace {

using Kind = LevelObjectKind;

constexpr const char* TilesFolder = "layouts/tiles";
constexpr double DecorChance = 0.16;  // of a bare cell to get something small
constexpr double WaterDecorChance = 0.6;
constexpr int BlockSize = 3;  // cells along each side of a piece of countryside
constexpr int CellsBetweenLanterns = 4;
// How many cells of countryside the tallest screen shows beyond the hero, who may stand at the border.
constexpr int SightBeyond = 21;

constexpr struct Side {
    IntCoord step;
    int angle;
} Sides[] = {{{0, 1}, 0}, {{1, 0}, 90}, {{0, -1}, 180}, {{-1, 0}, 270}};

IntCoord operator+(IntCoord a, IntCoord b) { return {a.X + b.X, a.Y + b.Y}; }

// The same answer for the same cell, so that editing one leaves the others as they are.
double Chance(IntCoord cell, int purpose) {
    // Going through 32 unsigned bits keeps a negative purpose, such as -1, from spreading into the
    // bits that hold X.
    const auto mix = [](int value) { return std::uint64_t(std::uint32_t(value)); };
    return engine::Random(mix(cell.X) << 40 ^ mix(cell.Y) << 20 ^ mix(purpose)).Fraction();
}

// StandIn brings its own tiles and ignores the name here, yet RoomPicture refuses a text without a
// tiles line. The picture has to pass its other checks too, or StandIn itself would throw.
constexpr std::string_view EmptyRoom =
    "tiles: any set\n"
    "\n"
    ".....G.....\n"
    "...........\n"
    ".1...2...3.\n"
    "...........\n"
    "...4...5...\n"
    ".....A.....\n"
    ".6...7...8.\n"
    "...........\n"
    "...........\n"
    ".....H.....\n"
    "...........\n";

}  // namespace

std::shared_ptr<const LevelObjectsConfig> RoomBuilder::Load(engine::Resources& resources,
                                                            const std::string& file) {
    // For "layouts/frost/pond.txt" folder is 8 and name is 14: the picture is read from
    // "layouts/pond.txt" and the set is what lies between, "frost". For "layouts/pond.txt" both
    // are 8, so the picture names the set.
    const auto folder = file.find('/') + 1, name = file.rfind('/') + 1;
    const std::string drawn = file.substr(0, folder) + file.substr(name);
    const RoomPicture picture(drawn, resources.Folder().Read(drawn));
    const std::string set = name > folder ? file.substr(folder, name - 1 - folder) : picture.Tiles();
    auto tiles = resources.Load<LevelSetObjectsConfig>(std::string(TilesFolder) + "/" + set);
    if (!tiles) throw engine::GameError(drawn + ": there is no tile set \"" + set + "\"");
    // The builder holds the picture by reference, so the picture must outlive it. The room that is
    // returned keeps the tile set alive by itself.
    return RoomBuilder(picture, std::move(tiles))._room;
}

std::shared_ptr<const LevelObjectsConfig> RoomBuilder::StandIn(engine::Resources& resources) {
    std::shared_ptr<const LevelSetObjectsConfig> tiles;
    for (const std::string& file : resources.Folder().List(TilesFolder, ".xml")) {
        if (!tiles) tiles = resources.Load<LevelSetObjectsConfig>(file.substr(0, file.rfind('.')));
    }
    return RoomBuilder(RoomPicture("stand-in", EmptyRoom), std::move(tiles))._room;
}

RoomBuilder::RoomBuilder(const RoomPicture& picture, std::shared_ptr<const LevelSetObjectsConfig> tiles)
    : _picture(picture) {
    _room->LevelSetObjectsConfig = std::move(tiles);
    SetPoints();
    // The steps below look pieces up in the tile set, so without one the room has its points and
    // nothing else.
    if (!_room->LevelSetObjectsConfig) return;
    for (const LevelSetObject& piece : _room->LevelSetObjectsConfig->LevelSetObjects) {
        if (piece.Kind == Kind::Unassigned) Place(piece, {0, 0}, 0);
    }
    for (int y = picture.Max().Y; y >= picture.Min().Y; --y) {
        for (int x = picture.Min().X; x <= picture.Max().X; ++x) BuildCell({x, y});
    }
    BuildSaws();
    BuildBorder();
    BuildCountryside();
}

void RoomBuilder::SetPoints() {
    _room->PlayerPoint = _picture.Find('H');
    _room->AngelPoint = _room->DevilPoint = _picture.Find('A');
    // RoomPicture has made sure that the numbers start at 1 without gaps or repeats, so enemy n
    // gets SpawnPoints[n - 1].
    for (char enemy = '1'; enemy <= '9'; ++enemy) {
        for (const IntCoord cell : _picture.FindAll(enemy)) _room->SpawnPoints.push_back(cell);
    }
    for (char saw = 'a'; saw <= 'd'; ++saw) {
        // A saw letter that is drawn at all is drawn twice. FindAll gives the farther end first,
        // or the left one of a level track, and BuildSaws depends on that order.
        const auto ends = _picture.FindAll(saw);
        if (!ends.empty()) _room->Saws.push_back({ends[0], ends[1]});
    }
}

void RoomBuilder::BuildCell(IntCoord cell) {
    if (IsWater(cell)) return BuildWater(cell);
    Place(Kind::Floor, cell);
    switch (const char letter = _picture.At(cell)) {
        case '.':
            if (Chance(cell, -1) < DecorChance) Place(Kind::FloorDecor, cell);
            break;
        case ',': return Place(Kind::FloorDecor, cell);
        case ':': return Place(Kind::DecorPathPart, cell);
        case '#': return Place(Kind::WallSingle, cell);
        case '%': return Place(Kind::WallCorner, cell);
        case 'T': return Place(Kind::Tree, cell);
        case 'o': return Place(Kind::Block, cell);
        case 'i': return Place(Kind::DecorPathEnd, cell);
        case 'x': return Place(Kind::Spikes, cell);
        case '^': return Place("Flamethrower", cell, 0);
        case '>': return Place("Flamethrower", cell, 90);
        case 'v': return Place("Flamethrower", cell, 180);
        case '<': return Place("Flamethrower", cell, 270);
        case 'p':
        case 'q': return Place(letter == 'p' ? "PortalP" : "PortalQ", cell);
        default:  // a place for somebody, who may stand on the road
            if (_picture.At(cell + IntCoord{0, 1}) == ':' || _picture.At(cell + IntCoord{0, -1}) == ':')
                Place(Kind::DecorPathPart, cell);
            break;
    }
}

void RoomBuilder::BuildWater(IntCoord cell) {
    if (_picture.At(cell) == '=') {
        // A bridge with land to its left or right crosses along x and is turned by 90; otherwise
        // it runs along y.
        const bool across = !IsWater(cell + IntCoord{1, 0}) || !IsWater(cell + IntCoord{-1, 0});
        Place(Kind::WaterBridge, cell, across ? 90 : 0);
    } else {
        Place(Kind::Water, cell);
        if (Chance(cell, -2) < WaterDecorChance) Place(Kind::WaterDecor, cell);
    }
    for (const auto [step, angle] : Sides) {
        const IntCoord right{step.Y, -step.X};
        // Beyond the picture At gives Outside, which isn't water, so a pond that touches the
        // border gets a side there too.
        if (!IsWater(cell + step)) {
            Place(Kind::WaterSide, cell, angle);
        } else if (IsWater(cell + right) && !IsWater(cell + step + right)) {
            // An inner corner: water ahead and to the right, but none on the diagonal. If only (1,
            // 1) is dry, cell (0, 0) gets one at angle 0, from step (0, 1) and right (1, 0).
            Place(Kind::WaterCorner, cell, angle);
        }
    }
}

void RoomBuilder::BuildSaws() {
    for (const auto& [begin, end] : _room->Saws) {
        const bool upright = begin.X == end.X;
        // Pictures are read from the far end, from left to right.
        Place(Kind::SawPathEnd, begin, upright ? 0 : 270);
        Place(Kind::SawPathEnd, end, upright ? 180 : 90);
        // At most one of the two loops does anything, as the ends share either y or x. Ends at
        // (-2, 3) and (2, 3) give parts at x = -1, 0 and 1.
        for (int x = begin.X + 1; x < end.X; ++x) Place(Kind::SawPathPart, {x, begin.Y}, 90);
        for (int y = begin.Y - 1; y > end.Y; --y) Place(Kind::SawPathPart, {begin.X, y}, 0);
    }
}

void RoomBuilder::BuildBorder() {
    const IntCoord min = _picture.Min() + IntCoord{-1, -1}, max = _picture.Max() + IntCoord{1, 1};
    const int gates = _picture.Find('G').X, entrance = _room->PlayerPoint.X;
    for (int y = min.Y; y <= max.Y; ++y) {
        for (int x = min.X; x <= max.X; ++x) {
            if (_picture.At({x, y}) == RoomPicture::Outside) Place(Kind::Floor, {x, y});
        }
    }
    for (int x = min.X + 1; x < max.X; ++x) {
        // Leaves three cells open around the gate's column. CheckGates keeps the gate off the ends
        // of its row, so the gap never reaches a corner.
        if (std::abs(x - gates) > 1) Place(Kind::BackroundTop, {x, max.Y});
        Place(x == entrance ? Kind::DecorPathCorner : Kind::BackgroundBottom, {x, min.Y});
    }
    Place(Kind::Gates, {gates, max.Y - 1});
    for (int y = min.Y + 1; y < max.Y; ++y) {
        for (const auto& [x, angle] : {std::pair(min.X, 0), std::pair(max.X, 180)}) {
            // With a distance of 4 the turn comes at max.Y - 2, max.Y - 6 and so on. A set without
            // the lantern gets a plain side there, so no hole is left.
            const bool isTurn = (max.Y - y) % CellsBetweenLanterns == CellsBetweenLanterns / 2;
            if (isTurn && _room->LevelSetObjectsConfig->Find("LanternSideWall")) {
                Place("LanternSideWall", {x, y}, angle);
            } else {
                Place(Kind::BorderSide, {x, y}, angle);
            }
        }
    }
    for (const IntCoord corner : {min, {min.X, max.Y}, max, {max.X, min.Y}})
        Place(Kind::BorderCorner, corner);
}

void RoomBuilder::BuildCountryside() {
    const IntCoord min = _picture.Min() + IntCoord{-1, -1}, max = _picture.Max() + IntCoord{1, 1};
    for (int y = min.Y + 1; y <= max.Y + 1; y += BlockSize) {
        Place(Kind::Decor, {min.X - 2, y});
        Place(Kind::Decor, {max.X + 2, y});
    }
    BuildCountryside(max.Y + 2, max.Y + SightBeyond, _picture.Find('G').X, "RoadAhead");
    BuildCountryside(min.Y - SightBeyond, min.Y - 2, _room->PlayerPoint.X, "RoadBehind");
}

// The sign of fromY tells the two strips apart: ahead of the room it is positive and rows go up
// from fromY, behind the room it is negative and they go down from toY.
void RoomBuilder::BuildCountryside(int fromY, int toY, int roadX, const char* road) {
    const int half = (_picture.Max().X - _picture.Min().X) / 2 + 5;
    // Row by row outwards from the room, so that none is cut by the border.
    for (int y = fromY > 0 ? fromY : toY; y >= fromY && y <= toY; y += fromY > 0 ? BlockSize : -BlockSize) {
        Place(road, {roadX, y});
        // Columns are counted from the road, not from the middle of the room. With 11 cells of
        // width half is 10, and a road at 0 has blocks at 3, 6 and 9 on either side.
        for (int x = roadX + BlockSize; x <= half; x += BlockSize) Place(Kind::Decor, {x, y});
        for (int x = roadX - BlockSize; x >= -half; x -= BlockSize) Place(Kind::Decor, {x, y});
    }
}

void RoomBuilder::Place(Kind kind, IntCoord cell, int angle) {
    if (const LevelSetObject* piece = Choose(kind, cell)) Place(*piece, cell, angle);
}

void RoomBuilder::Place(std::string_view name, IntCoord cell, int angle) {
    if (const LevelSetObject* piece = _room->LevelSetObjectsConfig->Find(name)) Place(*piece, cell, angle);
}

void RoomBuilder::Place(const LevelSetObject& piece, IntCoord cell, int angle) {
    // size() is read before the push below, so a new piece is given the index that its entry is
    // about to get; later cells add a pivot to that entry. The key is the piece's address, so the
    // tile set must not change during the build.
    const auto [group, isNew] = _groups.try_emplace(&piece, _room->LevelObjectsInstances.size());
    if (isNew) _room->LevelObjectsInstances.push_back({Kind::Default, piece.Name, {}});
    const int turn = piece.Template->GetComponent<LevelBlockMetaData>()->Turn;
    // Adds a whole number of turns: with Turn 90 a chance of 0.6 gives int(2.4) = 2, so 180
    // degrees more.
    if (turn > 0) angle += turn * int(Chance(cell, -3) * 360 / turn);
    _room->LevelObjectsInstances[group->second].CellPivots.push_back({cell, angle % 360});
}

const LevelSetObject* RoomBuilder::Choose(Kind kind, IntCoord cell) const {
    using Cells = LevelBlockMetaData::Cells;
    // A negative sum can give -1 here, which still counts as odd.
    const Cells parity = (cell.X + cell.Y) % 2 ? Cells::Odd : Cells::Even;
    const auto share = [&](const LevelSetObject& piece) {
        const auto& data = *piece.Template->GetComponent<LevelBlockMetaData>();
        const bool fits = piece.Kind == kind && (data.On == Cells::All || data.On == parity);
        return fits ? std::max(data.Share, 0.0f) : 0;
    };
    double all = 0;
    for (const LevelSetObject& piece : _room->LevelSetObjectsConfig->LevelSetObjects) all += share(piece);
    // Picks a point on the line of all shares laid end to end: with shares 1 and 3 and a chance of
    // 0.5, left is 2, passes the first piece and falls into the second. A share of 0 can't be hit,
    // and if no piece fits, the answer is null.
    double left = Chance(cell, int(kind)) * all;
    for (const LevelSetObject& piece : _room->LevelSetObjectsConfig->LevelSetObjects) {
        const double part = share(piece);
        if (left < part) return &piece;
        left -= part;
    }
    return nullptr;
}

bool RoomBuilder::IsWater(IntCoord cell) const {
    const char letter = _picture.At(cell);
    return letter == '~' || letter == '=';
}

}  // namespace game
