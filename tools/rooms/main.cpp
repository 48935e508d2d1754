// Looks at the rooms in content/layouts, in the project's folder:
//     rooms check                         tells what is wrong with them
//     rooms picture OUT.png ROOM…         one room as a phone shows it, or a sheet of several
//         [--size 1080x1920] [--open] [--boss] [--hero METRES]    from where the hero starts
#include <algorithm>
#include <cmath>
#include <cstdio>
#include <cstring>

#include "RoomCheck.h"
#include "RoomPhoto.h"
#include "configuration/constants/Layers.h"
#include "configuration/resolver/StoredDocument.h"
#include "configuration/rules/LogicalConfiguration.h"
#include "engine/RegisterComponents.h"
#include "engine/core/GameError.h"
#include "engine/core/Json.h"
#include "engine/core/Text.h"
#include "engine/render/Png.h"
#include "engine/scene/Resources.h"
#include "engine/storage/Files.h"
#include "level/layout/LevelSetObjectsConfig.h"

namespace {

constexpr int SheetColumns = 8;
constexpr glm::ivec2 SheetCell{360, 500};

// Where a place has water of its own, the tile set's bridges would show the usual one.
bool LacksBridge(const game::LevelSetObjectsConfig& place, const game::LevelSetObjectsConfig& set) {
    // True when the set has a piece of this kind whose name the place has too, so that the place's
    // piece stands instead of it.
    const auto isItsOwn = [&](game::LevelObjectKind kind) {
        return std::ranges::any_of(set.LevelSetObjects, [&](const auto& piece) {
            return piece.Kind == kind && place.Find(piece.Name);
        });
    };
    return isItsOwn(game::LevelObjectKind::Water) && !isItsOwn(game::LevelObjectKind::WaterBridge);
}

// Each piece of a place has to stand instead of one of some tile set, and each tile set needs its scene.
int CheckTiles(engine::Resources& resources) {
    // Loads each .xml of a folder by its path without the ending, and keeps the file's name beside
    // it for the messages. What can't be loaded may be in the list as null, so whoever goes
    // through it has to look before using it.
    const auto load = [&](const char* folder) {
        std::vector<std::pair<std::string, std::shared_ptr<const game::LevelSetObjectsConfig>>> found;
        for (const std::string& file : resources.Folder().List(folder, ".xml")) {
            const std::string path = file.substr(0, file.rfind('.'));
            found.emplace_back(file, resources.Load<game::LevelSetObjectsConfig>(path));
        }
        return found;
    };
    const auto sets = load("layouts/tiles");
    int faults = 0;
    for (const auto& [file, set] : sets) {
        // A set may do without a scene name; what counts as a fault is a name with no file of its
        // own under scenes/.
        if (!set || set->SceneName.empty() || resources.Folder().Has("scenes/" + set->SceneName + ".xml"))
            continue;
        std::fprintf(stderr, "%s: there is no scene \"%s\"\n", file.c_str(), set->SceneName.c_str());
        ++faults;
    }
    for (const auto& [file, place] : load("layouts/places")) {
        if (!place) {
            ++faults;
            continue;
        }
        // One set that would show the wrong bridges is enough, and the place is counted once,
        // however many sets there are.
        if (std::ranges::any_of(sets,
                                [&](auto& set) { return set.second && LacksBridge(*place, *set.second); })) {
            std::fprintf(stderr, "%s: it has water of its own, and needs bridges, too\n", file.c_str());
            ++faults;
        }
        for (const auto& piece : place->LevelSetObjects) {
            // It is enough that one of the sets knows the name. Otherwise each such piece is a
            // fault of its own.
            if (std::ranges::any_of(sets,
                                    [&](auto& set) { return set.second && set.second->Find(piece.Name); }))
                continue;
            std::fprintf(stderr, "%s: no tile set has a piece \"%s\"\n", file.c_str(), piece.Name.c_str());
            ++faults;
        }
    }
    return faults;
}

// Gives the program's exit code rather than the number of faults: 0 when there are none, else 1.
int CheckAll(engine::Resources& resources) {
    const engine::Frame frame;
    const engine::ContentFolder& folder = resources.Folder();
    // The rules come from the build's output and not from content, so this file has to be there
    // before rooms can be checked.
    const auto file = engine::ReadFile("build/content/Configuration/fbase.txt");
    const auto rules = engine::ReadJson<configuration::LogicalConfiguration>(
        configuration::StoredDocument::Decrypt(file.value()).value());
    int faults = CheckTiles(resources);
    for (const std::string& file : folder.List("layouts", ".txt")) {
        // Cuts out what is between the first slash and the last dot: in "layouts/cave_01.txt"
        // these are at 7 and 15, so 7 letters from 8 on give "cave_01".
        const std::string name = file.substr(file.find('/') + 1, file.rfind('.') - file.find('/') - 1);
        for (const std::string& fault : CheckRoom(name, rules)) {
            std::fprintf(stderr, "%s\n", fault.c_str());
            ++faults;
        }
    }
    return faults ? 1 : 0;
}

// Both images have four bytes a pixel and no gaps between rows. Nothing is clipped, so the whole
// of the smaller one has to fit in at that place. With at = {360, 0} in a sheet 720 wide, row 1
// begins at pixel 720 + 360 = 1080, which is byte 4320.
void Copy(const engine::Image& from, engine::Image& to, glm::ivec2 at) {
    for (int row = 0; row < from.height; ++row) {
        std::memcpy(&to.pixels[std::size_t((at.y + row) * to.width + at.x) * 4],
                    &from.pixels[std::size_t(row * from.width) * 4], std::size_t(from.width) * 4);
    }
}

// One room is taken with the size and options asked for. For several, the size is ignored and each
// room is shown whole in a cell of the sheet.
void TakePictures(const std::string& file, const std::vector<std::string>& rooms, glm::ivec2 size,
                  RoomPhoto::Options options) {
    if (rooms.size() == 1) {
        engine::WritePng(file, RoomPhoto(size).Take(rooms[0], options));
        return;
    }
    options.Whole = true;
    RoomPhoto photo(SheetCell);
    const int columns = std::min(SheetColumns, int(rooms.size()));
    // Rounds up: 20 rooms in 8 columns need (20 + 7) / 8 = 3 rows. With fewer than 8 rooms there
    // are as many columns as rooms, and one row.
    const int rows = (int(rooms.size()) + columns - 1) / columns;
    engine::Image sheet{SheetCell.x * columns, SheetCell.y * rows, {}};
    // Opaque white, which stays visible where the last row has fewer rooms than columns.
    sheet.pixels.assign(std::size_t(sheet.width * sheet.height) * 4, 255);
    for (int i = 0; i < int(rooms.size()); ++i) {
        // Fills row by row: with 8 columns, i = 10 goes to column 2 of row 1, at pixel {720, 500}.
        Copy(photo.Take(rooms[std::size_t(i)], options), sheet,
             SheetCell * glm::ivec2(i % columns, i / columns));
    }
    engine::WritePng(file, sheet);
}

int Run(int count, char** words) {
    const std::string task = count > 1 ? words[1] : "";
    configuration::Constants::Layers::SetNames();
    engine::RegisterComponents();
    engine::Resources resources{engine::ContentFolder("content")};
    if (task == "check") return CheckAll(resources);

    std::vector<std::string> rooms;
    glm::ivec2 size(1080, 1920);
    RoomPhoto::Options options;
    // The first three words are the program, the task and the file to write. After them, options
    // and rooms may come in any order.
    for (int i = 3; i < count; ++i) {
        const std::string word = words[i];
        if (word == "--open") {
            options.Opened = true;
        } else if (word == "--boss") {
            options.Boss = true;
        } else if (word == "--size" && i + 1 < count) {
            // What can't be read keeps its value: "900" alone gives 900x1920.
            std::sscanf(words[++i], "%dx%d", &size.x, &size.y);
        } else if (word == "--hero" && i + 1 < count) {
            options.HeroAt = float(std::atof(words[++i]));
        } else {
            rooms.push_back(word);
        }
    }
    // When there is a room, there were at least four words, so words[2] below exists.
    if (task != "picture" || rooms.empty() || size.x < 1 || size.y < 1) {
        std::fputs("rooms check | rooms picture OUT.png ROOM…\n", stderr);
        return 2;
    }
    TakePictures(words[2], rooms, size, options);
    return 0;
}

}  // namespace

int main(int count, char** words) {
    try {
        return Run(count, words);
    } catch (const engine::GameError& error) {
        std::fprintf(stderr, "%s\n", error.what());
        return 1;
    }
}
