#pragma once
#include "combat/feedback/HpBarViewV2.h"
#include "framework/lifetime/ADisposable.h"
#include "framework/pools/Pool.h"
#include "run/Activity.h"
#include "run/stats/HealthComp.h"

namespace game {

// Keeps health bars up to date.
class HpBarSys final : public framework::ADisposable, public virtual framework::IUpdatableSystem {
public:
    HpBarSys();
    Activity StartHpBarActivity(engine::Handle<HpBarViewV2> view, std::shared_ptr<IHealthComponent> health);
    void OnUpdate(float deltaTime) override;

private:
    class HpBarAct;
    framework::Ref<framework::Pool<HpBarAct>> _pool;
};

}  // namespace game
