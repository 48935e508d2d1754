#pragma once
#include "combat/traps/TriggerHandler.h"
#include "engine/render/ParticleEffect.h"
#include "engine/scene/ComponentTypes.h"
#include "engine/scene/HandleInfo.h"

namespace game {

// One of two pads that carry the hero to each other.
class PortalView : public TriggerHandler {
public:
    std::int32_t Group = 0;  // both have the same
    engine::Handle<engine::ParticleEffect> ParticleSystem;
};
COMPONENT(PortalView, Group, ParticleSystem)

}  // namespace game
