#pragma once
#include "combat/hits/HitHandlerAct.h"
#include "framework/pools/Pool.h"

namespace game {

// Everybody who can be hit. Who has no activity here refuses all hits.
class DamageSys final : public virtual framework::IUpdatableSystem {
public:
    Activity StartHitHandlerActivity(HitHandlerSettings settings);

    void OnUpdate(float deltaTime) override;
    bool IsDisposed() const override { return _pool.IsDisposed(); }
    void Dispose() override { _pool.Dispose(); }

private:
    framework::Pool<HitHandlerAct> _pool{10};
};

}  // namespace game
