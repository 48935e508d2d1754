#pragma once
#include "framework/lifetime/ADisposable.h"
#include "framework/operations/IOperation.h"
#include "framework/pools/IActivity.h"
#include "framework/pools/Pool.h"
#include "framework/pools/SubscribeOp.h"

namespace game {

// Counts waits and pulses down by the seconds it is given. Allocates nothing once its pools have grown. The
// game context owns two, one for game time and one for real time; use them through IGameCtx.
class WaitSys final : public framework::ADisposable, public virtual framework::IUpdatableSystem {
public:
    template <class... Args>
    using Timer = framework::Lent<framework::IOperation<Args...>>;

    WaitSys();

    // All of these give null once the system is disposed.
    Timer<> StartWaitActivity(framework::Action onComplete, float timeout, bool guarantee);
    Timer<float> StartWaitActivity(framework::Callback<void(float)> onComplete, float timeout);
    // Several times in one update if need be. A period of 0 or less is refused.
    Timer<> StartPulseActivity(framework::Action onPulse, float period);
    Timer<float> StartPulseActivity(framework::Callback<void(float)> onPulse, float period);

    void OnUpdate(float deltaTime) override;

private:
    class WaitAct;
    class PriciseWaitAct;
    template <class... Args>
    class Pulse;
    using PulseAct = Pulse<>;
    using PricisePulseAct = Pulse<float>;

    framework::Ref<framework::Pool<WaitAct>> _waits;
    framework::Ref<framework::Pool<PriciseWaitAct>> _preciseWaits;
    framework::Ref<framework::Pool<PulseAct>> _pulses;
    framework::Ref<framework::Pool<PricisePulseAct>> _precisePulses;
};

}  // namespace game
