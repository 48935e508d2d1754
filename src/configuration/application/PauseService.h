#pragma once
#include "framework/lifetime/ADisposable.h"
#include "framework/reactive/ReactiveProperty.h"

namespace configuration {

// Whether game time stands still, as long as at least one of the registered reasons says so, and its pace.
class PauseService final : public framework::ADisposable {
public:
    using Flag = framework::ReadOnlyProperty<bool>;

    // The first reason is that the player looks elsewhere.
    explicit PauseService(Flag applicationPause);

    // How fast game time runs while it doesn't stand still; 1 is as usual.
    framework::ReactiveProperty<float> Pace{1};

    const Flag& Pause() const { return _pause; }
    const Flag& ApplicationPause() const { return _applicationPause; }

    // Counts until the result is disposed: hand it to its owner.
    [[nodiscard]] std::shared_ptr<framework::IDisposable> RegisterPauseHandle(const Flag& reason);

private:
    Flag _applicationPause;
    framework::ReactiveProperty<int> _reasons;
    Flag _pause;
};

}  // namespace configuration
