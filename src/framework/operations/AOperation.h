#pragma once
#include "framework/lifetime/Event.h"

namespace framework {

// Base of operations: they end once, whoever ends them, also from inside their own steps.
class AOperation : public virtual IBaseDisposableEx {
public:
    bool IsDisposed() const override { return _disposed; }
    [[nodiscard]] Subscription OnDisposeEvent(Action call) override {
        return _onDispose.Subscribe(std::move(call));
    }
    void Dispose() override {
        if (std::exchange(_disposed, true)) return;
        OnDispose();
        _onDispose.Raise();
        _onDispose.Clear();
    }

protected:
    virtual void OnDispose() = 0;

private:
    Event<> _onDispose;
    bool _disposed = false;
};

}  // namespace framework
