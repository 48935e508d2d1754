#pragma once
#include "ui/screen/IMainScreenCtx.h"

namespace game {

// Closes a window whose offer has ended while the player looks at it, and says so.
template <class F>
void EndsPolitely(framework::IDisposeProvider& scope, IMainScreenCtx& main,
                  const framework::ReadOnlyProperty<bool>& available, F close) {
    available.Subscribe(scope, [&main, close = std::move(close)](bool now) mutable {
        if (now) return;
        main.Say("offer-over");
        close();
    });
}

}  // namespace game
