#pragma once
#include <cstdint>

namespace game {

class IMetaCommonController {
public:
    virtual ~IMetaCommonController() = default;

    // When the player was last asked to rate the game; Unix seconds.
    virtual void SetRateUsLastShowTime(std::int64_t timestamp) = 0;
    // The player has rated it: they are never asked again.
    virtual void MarkGoodRate() = 0;
};

}  // namespace game
