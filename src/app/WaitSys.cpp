/*
 * Counts timers down by frame time and calls back when they run out: waits fire once, pulses
 * repeat, and both also come in a form that is told how late the call is. Starting one takes an
 * object from the pool of its kind, arms it and lends it to the caller as a Timer. Time moves only
 * in OnUpdate, so a call comes with the first update at or after its moment.
 */
#include "app/WaitSys.h"

#include "engine/core/Log.h"

namespace game {

using framework::Action;
using framework::Callback;

namespace {

constexpr int MostAtOnce = 100;  // pulses in one update

}  // namespace

class WaitSys::WaitAct final : public framework::SubscribeOp<> {
public:
    void Arm(Action onComplete, float timeout, bool guarantee) {
        Reset(std::move(onComplete), true);
        _timeout = timeout;
        _guarantee = guarantee;
    }
    void Update(float deltaTime) {
        _timeout -= deltaTime;
        if (_timeout <= 0) Invoke();
    }
    // With the guarantee, giving up a wait early runs its callback instead of dropping it. The two
    // checks keep a wait that has already fired from firing again on its way out.
    void Dispose() override {
        if (_guarantee && !Invoked() && !IsDisposed()) return Invoke();  // which disposes it
        SubscribeOp::Dispose();
    }

private:
    float _timeout = 0;
    bool _guarantee = false;
};

class WaitSys::PriciseWaitAct final : public framework::SubscribeOp<float> {
public:
    void Arm(Callback<void(float)> onComplete, float timeout) {
        Reset(std::move(onComplete), true);
        _timeout = timeout;
    }
    void Update(float deltaTime) {
        _timeout -= deltaTime;
        // The argument is zero or negative: a wait of 0.5 with frames of 0.3 goes to 0.2, then to
        // -0.1, and the callback learns that it is 0.1 late.
        if (_timeout <= 0) Invoke(_timeout);
    }

private:
    float _timeout = 0;
};

template <class... Args>
class WaitSys::Pulse final : public framework::SubscribeOp<Args...> {
public:
    void Arm(Callback<void(Args...)> onPulse, float period) {
        this->Reset(std::move(onPulse), false);
        _period = _timeout = period;
    }
    void Update(float deltaTime) {
        _timeout -= deltaTime;
        // Catches up on missed periods: with a period of 0.1, a first frame of 0.35 gives calls at
        // -0.25, -0.15 and -0.05 and leaves 0.05. The callback may dispose the pulse, hence the
        // check before each call.
        for (int calls = 0; _timeout <= 0 && !this->IsDisposed(); ++calls) {
            if constexpr (sizeof...(Args) == 0) {
                // After a long sleep of the device the rest is dropped: only who asks how late a call is
                // counts them.
                if (calls == MostAtOnce) _timeout = 0;
                this->Invoke();
            } else {
                this->Invoke(_timeout);
            }
            // After days without a frame the period may be too small to change the number.
            const float next = _timeout + _period;
            // At -100000000, for example, neighbouring floats lie 8 apart, so adding 1 changes
            // nothing and the loop wouldn't end. A fresh period ends it.
            _timeout = next == _timeout ? _period : next;
        }
    }

private:
    float _period = 0, _timeout = 0;
};

namespace {

// With a period of 0 the loop in Pulse would never get above 0. NaN fails this test as well.
bool IsPeriod(float period) {
    if (period > 0) return true;
    engine::Log::Error("A pulse needs a period above 0");
    return false;
}

}  // namespace

WaitSys::WaitSys()
    : _waits(Add(framework::Make<framework::Pool<WaitAct>>())),
      _preciseWaits(Add(framework::Make<framework::Pool<PriciseWaitAct>>())),
      _pulses(Add(framework::Make<framework::Pool<PulseAct>>())),
      _precisePulses(Add(framework::Make<framework::Pool<PricisePulseAct>>())) {}

WaitSys::Timer<> WaitSys::StartWaitActivity(Action onComplete, float timeout, bool guarantee) {
    auto* act = _waits->GetFreeObject();
    // A null Timer means that the callback won't run, not even with the guarantee.
    if (!act) return nullptr;
    act->Arm(std::move(onComplete), timeout, guarantee);
    return framework::Lent(act);
}

WaitSys::Timer<float> WaitSys::StartWaitActivity(Callback<void(float)> onComplete, float timeout) {
    auto* act = _preciseWaits->GetFreeObject();
    if (!act) return nullptr;
    act->Arm(std::move(onComplete), timeout);
    return framework::Lent(act);
}

WaitSys::Timer<> WaitSys::StartPulseActivity(Action onPulse, float period) {
    auto* act = IsPeriod(period) ? _pulses->GetFreeObject() : nullptr;
    if (!act) return nullptr;
    act->Arm(std::move(onPulse), period);
    return framework::Lent(act);
}

WaitSys::Timer<float> WaitSys::StartPulseActivity(Callback<void(float)> onPulse, float period) {
    auto* act = IsPeriod(period) ? _precisePulses->GetFreeObject() : nullptr;
    if (!act) return nullptr;
    act->Arm(std::move(onPulse), period);
    return framework::Lent(act);
}

void WaitSys::OnUpdate(float deltaTime) {
    if (IsDisposed()) return;
    const auto update = [deltaTime](auto& act) { act.Update(deltaTime); };
    // A callback may end the game context, and this with it: the memory stays to the end of the frame.
    _waits->Visit(update);
    _preciseWaits->Visit(update);
    _pulses->Visit(update);
    _precisePulses->Visit(update);
}

}  // namespace game
