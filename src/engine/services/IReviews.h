#pragma once
#include "engine/core/Callback.h"

namespace engine {

// Asks the player to rate the game, without leaving it. First Request, then Launch.
class IReviews {
public:
    virtual ~IReviews() = default;
    virtual void Request(Callback<void(bool succeeded)> done) = 0;
    virtual void Launch(Action done) = 0;
};

}  // namespace engine
