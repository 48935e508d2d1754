#pragma once

namespace game {

class IAnalyticsController {
public:
    virtual ~IAnalyticsController() = default;

    // Adds to what the player has ever paid; dollars.
    virtual void TrackSpends(float amount) = 0;
};

}  // namespace game
