#pragma once
#include "hero/orbit/ARotatingThingSys.h"

// What may circle around the hero. Lengths are metres.
namespace game {

// Balls that hurt whom they run into.
class SphereAbilitySys final : public ARotatingThingSys {
public:
    SphereAbilitySys(ILevelCtx& level, const Orbit& orbit, float damageRadius, float scale)
        : ARotatingThingSys(level, orbit), _damageRadius(damageRadius), _scale(scale) {}

protected:
    void UpdateThing(RotatingThing& thing, const glm::vec3& position) override;
    std::size_t GetTargetsForHit(const RotatingThing& thing, Found& found) const override;

private:
    float _damageRadius, _scale;
};

// Blades that reach from the circle inwards.
class RotatingSwordAbilitySys final : public ARotatingThingSys {
public:
    RotatingSwordAbilitySys(ILevelCtx& level, const Orbit& orbit, float width, float length)
        : ARotatingThingSys(level, orbit), _width(width), _length(length) {}

protected:
    void UpdateThing(RotatingThing& thing, const glm::vec3& position) override;
    std::size_t GetTargetsForHit(const RotatingThing& thing, Found& found) const override;

private:
    float _width, _length;
};

// Shields that stop enemies' shots and touch nobody.
class RotatingShieldGuardSys final : public ARotatingThingSys {
public:
    // guards: is told where the shields are in each frame.
    RotatingShieldGuardSys(ILevelCtx& level, const Orbit& orbit, float radius, PlayerShieldsGuardComp& guards)
        : ARotatingThingSys(level, orbit), _radius(radius), _guards(guards) {}

    void OnUpdate(float deltaTime) override;

protected:
    void UpdateThing(RotatingThing& thing, const glm::vec3& position) override;
    std::size_t GetTargetsForHit(const RotatingThing&, Found&) const override { return 0; }

private:
    float _radius;
    PlayerShieldsGuardComp& _guards;
};

}  // namespace game
