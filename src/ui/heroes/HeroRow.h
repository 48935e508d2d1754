#pragma once
#include "engine/core/Signal.h"
#include "engine/scene/ComponentTypes.h"
#include "engine/ui/TouchSystem.h"
#include "engine/ui/Widget.h"

namespace game {

// Lets a finger move a row of figures sideways. It tells by how many of them.
class HeroRow final : public engine::Component, public engine::IDragTarget {
public:
    float Distance = 640;  // canvas units from one to the next

    engine::Signal<float> Dragged;
    engine::Signal<> Dropped;

private:
    bool WantsDrag(glm::vec2 way) const override { return std::abs(way.x) > std::abs(way.y); }
    void OnDrag(const engine::TouchEvent& event) override { Dragged.Raise(-event.delta.x / Distance); }
    void OnEndDrag(const engine::TouchEvent&) override { Dropped.Raise(); }
};
COMPONENT(HeroRow, Distance)

}  // namespace game
