#pragma once
#include <cstdint>

#include "framework/reactive/ReactiveProperty.h"

namespace game {

// Whether the player was asked to rate the game, and did.
class IRateState {
public:
    virtual ~IRateState() = default;

    virtual const framework::ReadOnlyProperty<int64_t>& ShownDialogTimestamp() const = 0;  // 0: never
    virtual const framework::ReadOnlyProperty<bool>& GoodRate() const = 0;
};

}  // namespace game
