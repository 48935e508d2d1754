#pragma once
#include "engine/core/Guard.h"
#include "framework/operations/IOperation.h"

namespace framework {

// The pooled form of an operation, and the base of timers and detectors. Free as long as it has no callback.
template <class... Args>
class SubscribeOp : public virtual IOperation<Args...> {
public:
    void Reset(Callback<void(Args...)> onComplete, bool once) {
        _onComplete = std::move(onComplete);
        _onNext = nullptr;
        _once = once;
        _invoked = false;
    }
    void SetOnNext(Callback<void(Args...)> onNext) override { _onNext = std::move(onNext); }

    // Calls back; then, if it was to happen once, ends. A failing callback is logged.
    void Invoke(Args... args) {
        if (!_onComplete) return;
        _invoked = true;
        engine::Guard("operation", [&] { _onComplete(args...); });
        if (_onNext) engine::Guard("operation", [&] { _onNext(args...); });
        if (_once) Dispose();
    }
    // Whether it has called back since it was last handed out.
    bool Invoked() const { return _invoked; }

    bool IsDisposed() const override { return !_onComplete; }
    void Dispose() override {
        _onComplete = nullptr;
        _onNext = nullptr;
        _once = false;
    }

private:
    Callback<void(Args...)> _onComplete, _onNext;
    bool _once = false;
    bool _invoked = false;
};

}  // namespace framework
