#pragma once
#include <map>
#include <memory>

#include "level/layout/LevelObjectsConfig.h"
#include "level/layout/RoomPicture.h"

namespace game {

// Makes a layout of a picture: chooses pieces of the tile set for each cell, puts the border around them
// and the countryside around that. The same picture gives the same room.
class RoomBuilder {
public:
    // "layouts/pond.txt" is built of the tiles that its file names, "layouts/frost/pond.txt" is the same room
    // of the tile set "frost". Throws GameError with the place of the fault.
    static std::shared_ptr<const LevelObjectsConfig> Load(engine::Resources& resources,
                                                          const std::string& file);
    // An empty room for when a file is broken, of any tile set that there is.
    static std::shared_ptr<const LevelObjectsConfig> StandIn(engine::Resources& resources);

private:
    RoomBuilder(const RoomPicture& picture, std::shared_ptr<const LevelSetObjectsConfig> tiles);

    void SetPoints();
    void BuildCell(IntCoord cell);
    void BuildWater(IntCoord cell);
    void BuildSaws();
    void BuildBorder();
    void BuildCountryside();
    void BuildCountryside(int fromY, int toY, int roadX, const char* road);

    // Nothing is placed when the tile set has no such piece.
    void Place(LevelObjectKind kind, IntCoord cell, int angle = 0);
    void Place(std::string_view name, IntCoord cell, int angle = 0);
    void Place(const LevelSetObject& piece, IntCoord cell, int angle);
    const LevelSetObject* Choose(LevelObjectKind kind, IntCoord cell) const;
    bool IsWater(IntCoord cell) const;

    const RoomPicture& _picture;
    std::shared_ptr<LevelObjectsConfig> _room = std::make_shared<LevelObjectsConfig>();
    std::map<const LevelSetObject*, std::size_t> _groups;  // places in LevelObjectsInstances
};

}  // namespace game
