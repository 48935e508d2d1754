/*
 * Wraps a callback as a disposable: Dispose runs the callback first, then tells the OnDisposeEvent
 * subscribers.
 */
#pragma once
#include "framework/lifetime/Event.h"
#include "framework/lifetime/Make.h"

namespace framework {

// A disposable made of a callback: `Make<DeferredDisposable>([…] { … })`. Each Dispose runs it.
class DeferredDisposable final : public virtual IBaseDisposableEx {
public:
    explicit DeferredDisposable(Action onDispose) : _action(std::move(onDispose)) {}

    bool IsDisposed() const override { return _disposed; }
    bool IsSpent() const override { return _disposed || !_action; }
    [[nodiscard]] Subscription OnDisposeEvent(Action call) override {
        return _onDispose.Subscribe(std::move(call));
    }
    void Dispose() override {
        if (_action) _action();
        _onDispose.Raise();
        // Set last: if the callback throws, the subscribers hear nothing and the object still
        // counts as undisposed, so an owner can try again.
        _disposed = true;
    }

private:
    Action _action;
    Event<> _onDispose;
    bool _disposed = false;
};

}  // namespace framework
