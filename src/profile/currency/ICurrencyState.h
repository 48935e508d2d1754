#pragma once
#include <cstdint>

#include "framework/reactive/ReactiveProperty.h"

namespace game {

// The two balances of the meta game.
class ICurrencyState {
public:
    virtual ~ICurrencyState() = default;

    virtual const framework::ReadOnlyProperty<int32_t>& Soft() const = 0;  // coins
    virtual const framework::ReadOnlyProperty<int32_t>& Hard() const = 0;  // gems
};

}  // namespace game
