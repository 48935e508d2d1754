#pragma once
#include "run/level/ILevelTargets.h"

namespace game {

// Somebody who can be hit, as long as it is installed on his HitHandler. Lent out by DamageSys.
class HitHandlerAct final : public virtual framework::IActivity, public virtual IHitHandler {
public:
    void Reset(HitHandlerSettings settings);
    void Update(float deltaTime);

    float TargetRadius() const override { return _settings.TargetRadius; }
    bool OnHit(const HitInfo& info) override;
    bool TryHeadShot(const HeadShotParameters& parameters) override;

    bool IsDisposed() const override { return !_settings.HitHandler; }
    void Dispose() override;

private:
    bool Refuses();
    // Whether so little of a deadly hit was too much that the hero is left a rest of his health.
    bool IsSaved(std::int32_t before, std::int32_t full, std::int32_t damage) const;

    HitHandlerSettings _settings;
    float _timeout = 0;  // seconds until he can be hit again
};

}  // namespace game
