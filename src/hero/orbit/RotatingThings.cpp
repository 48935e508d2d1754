#include "hero/orbit/RotatingThings.h"

#include "configuration/constants/Layers.h"
#include "engine/core/Rotations.h"

namespace game {
namespace {

using configuration::Constants::Layers::MaskEnemy;

constexpr float SwordThickness = 0.1f;
constexpr float GuardMargin = 1.2f;  // a shield stops a little more than it covers

}  // namespace

void SphereAbilitySys::UpdateThing(RotatingThing& thing, const glm::vec3& position) {
    const glm::vec3 way = position - thing.position;
    if (way != glm::vec3(0)) thing.direction = glm::normalize(way);
    thing.position = position;
    thing.scale = glm::vec3(_scale);
}

std::size_t SphereAbilitySys::GetTargetsForHit(const RotatingThing& thing, Found& found) const {
    return engine::Physics::Get().OverlapSphere(thing.position, _damageRadius, MaskEnemy, found);
}

void RotatingSwordAbilitySys::UpdateThing(RotatingThing& thing, const glm::vec3& position) {
    thing.direction = Outwards(position);
    thing.position = position - thing.direction * (_length / 2);
    thing.scale = glm::vec3(_length);  // its look is a metre long
}

std::size_t RotatingSwordAbilitySys::GetTargetsForHit(const RotatingThing& thing, Found& found) const {
    return engine::Physics::Get().OverlapBox(thing.position,
                                             glm::vec3(_width, SwordThickness, _length) / 2.0f,
                                             engine::LookRotation(thing.direction), MaskEnemy, found);
}

void RotatingShieldGuardSys::OnUpdate(float deltaTime) {
    _guards.Shields.clear();
    ARotatingThingSys::OnUpdate(deltaTime);
}

void RotatingShieldGuardSys::UpdateThing(RotatingThing& thing, const glm::vec3& position) {
    thing.position = position;
    thing.direction = Outwards(position);
    thing.scale = glm::vec3(_radius);
    _guards.Shields.push_back({position, _radius * GuardMargin});
}

}  // namespace game
