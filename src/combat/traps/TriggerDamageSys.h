#pragma once
#include <map>
#include <vector>

#include "combat/traps/TriggerHandler.h"
#include "framework/lifetime/ADisposable.h"
#include "framework/pools/IActivity.h"
#include "run/hits/HitHandlerCache.h"

namespace game {

// Hurts whoever stands in one of the level's harmful triggers, at once and then again and again. Ends with
// the gates' opening.
class TriggerDamageSys final : public framework::ADisposable, public virtual framework::IUpdatableSystem {
public:
    // period: seconds.
    TriggerDamageSys(HitHandlerCache& hitHandlers, const std::vector<TriggerHandler*>& damageTriggers,
                     float period, std::int32_t damage);
    void OnUpdate(float deltaTime) override;

protected:
    void OnDispose() override;

private:
    class Victims;
    std::vector<engine::Handle<TriggerHandler>> _damageTriggers;
    std::shared_ptr<Victims> _victims;  // also held by the triggers
    float _period;
    HitInfo _hitInfo;
};

}  // namespace game
