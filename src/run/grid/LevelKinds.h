#pragma once
#include <cstdint>

#include "engine/core/Describe.h"

namespace game {

// What a piece of a tile set is for. RoomBuilder chooses pieces by it; the running game only heeds Gates.
enum class LevelObjectKind : std::int32_t {
    Default,
    Unassigned,
    BackgroundBottom,
    BackroundTop,
    Gates,
    Floor,
    FloorDecor,
    Spikes,
    BorderSide,
    BorderCorner,
    Water,
    WaterSide,
    WaterCorner,
    WaterCanal,
    WaterBay,
    WaterInflow,
    WaterAngle,
    WaterSingle,
    WaterDecor,
    Block,
    Tree,
    Decor,
    DecorPathPart,
    DecorPathEnd,
    DecorPathCorner,
    SawPathPart,
    SawPathEnd,
    WallSingle,
    WallPart,
    WallEnd,
    WallCorner,
    WaterBridge,
};
DESCRIBE_ENUM(LevelObjectKind, Default, Unassigned, BackgroundBottom, BackroundTop, Gates, Floor, FloorDecor,
              Spikes, BorderSide, BorderCorner, Water, WaterSide, WaterCorner, WaterCanal, WaterBay,
              WaterInflow, WaterAngle, WaterSingle, WaterDecor, Block, Tree, Decor, DecorPathPart,
              DecorPathEnd, DecorPathCorner, SawPathPart, SawPathEnd, WallSingle, WallPart, WallEnd,
              WallCorner, WaterBridge)

// For tools. The game asks the stage's row whether it is an angel's or a boss's.
enum class LevelKind : std::int32_t { Default, Angel, Boss };
DESCRIBE_ENUM(LevelKind, Default, Angel, Boss)

// What one can do on a cell: walk on the first two, not on the others.
enum class LevelCellKind : std::int32_t { Default, Unassigned, Border, Wall, Water };
DESCRIBE_ENUM(LevelCellKind, Default, Unassigned, Border, Wall, Water)

constexpr bool IsFree(LevelCellKind kind) {
    return kind == LevelCellKind::Default || kind == LevelCellKind::Unassigned;
}

}  // namespace game
