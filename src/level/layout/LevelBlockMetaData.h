#pragma once
#include "engine/scene/Component.h"
#include "engine/scene/ComponentTypes.h"
#include "run/grid/LevelKinds.h"

namespace game {

// Makes an object of a tile set's file a piece that rooms are built of.
class LevelBlockMetaData : public engine::Component {
public:
    // Chequered floors have a piece for each colour.
    enum class Cells : std::uint8_t { All, Even, Odd };

    LevelObjectKind Kind = LevelObjectKind::Default;
    std::int32_t Width = 1, Length = 1;  // cells along x and z
    float Share = 1;                     // of several pieces of a kind, how often this one is taken
    std::int32_t Turn = 0;  // degrees: it may stand turned by any multiple, for variety; 0: as it is
    Cells On = Cells::All;
};
DESCRIBE_ENUM(LevelBlockMetaData::Cells, All, Even, Odd)
COMPONENT(LevelBlockMetaData, Kind, Width, Length, Share, Turn, On)

}  // namespace game
