#pragma once
#include "framework/pools/Pool.h"
#include "run/level/ILevelTargets.h"

namespace game {

// Everybody who can be hit. Decides what each hit does to him, at once and completely.
class DamageSys final : public virtual framework::IUpdatableSystem {
public:
    // Installed on the settings' HitHandler until the link is disposed. Whoever has none refuses all hits.
    Activity StartHitHandlerActivity(HitHandlerSettings settings);

    void OnUpdate(float deltaTime) override;
    bool IsDisposed() const override { return _pool.IsDisposed(); }
    void Dispose() override { _pool.Dispose(); }

private:
    class HitHandlerAct;
    framework::Pool<HitHandlerAct> _pool{10};
};

}  // namespace game
