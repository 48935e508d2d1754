/*
 * Ties a bar's view to the health it shows. The activity shares ownership of the health but not of
 * the view, and is lost as soon as the view is gone.
 */
#pragma once
#include "combat/Activities.h"
#include "combat/feedback/HpBarViewV2.h"
#include "run/stats/HealthComp.h"

namespace game {

struct HpBarAct {
    engine::Handle<HpBarViewV2> View;
    std::shared_ptr<HealthComp> Health;
    std::int32_t Hp = 0, MaxHp = 0;  // as last shown

    bool IsLost() const { return !View; }
    void Show();
    void Update(float deltaTime);
};

// Keeps health bars up to date.
class HpBarSys final : public AActivitySystem<HpBarAct> {
public:
    // Null if the view or the health is missing.
    Activity StartHpBarActivity(engine::Handle<HpBarViewV2> view, std::shared_ptr<HealthComp> health);
    void OnUpdate(float deltaTime) override;
};

}  // namespace game
