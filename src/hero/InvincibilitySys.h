#pragma once
#include "combat/Activities.h"

namespace game {

struct InvincibilityStar {
    float duration = 0, cooldown = 0;  // seconds
    float left = 0;                    // until the next shield
    bool IsLost() const { return false; }
};

// Stars that give the hero a shield again and again.
class InvincibilitySys final : public AActivitySystem<InvincibilityStar> {
public:
    explicit InvincibilitySys(framework::Callback<void(float duration)> startShield)
        : _startShield(std::move(startShield)) {}

    // The first shield comes after one cooldown.
    Activity StartInvincibilityActivity(float duration, float cooldown) {
        return _activities.Start({duration, cooldown, cooldown});
    }

    void OnUpdate(float deltaTime) override {
        _activities.Visit([&](InvincibilityStar& star) {
            star.left -= deltaTime;
            if (star.left > 0) return;
            star.left = star.cooldown;
            _startShield(star.duration);
        });
    }

private:
    framework::Callback<void(float)> _startShield;
};

}  // namespace game
