#pragma once
#include "combat/Activities.h"
#include "run/stats/References.h"

namespace game {

struct NavigationPoint {
    engine::Handle<engine::SceneObject> point;
    float offset = 0;  // metres at full deflection
    std::shared_ptr<const DirectionComp> direction;
    bool IsLost() const { return !point; }
    void OnEnd() const {
        if (point) point->SetActive(false);
    }
};

// The mark ahead of the hero: the further the stick is pushed, the further it is out.
class NavigationPointSys final : public AActivitySystem<NavigationPoint> {
public:
    // Shows the point as long as the activity lasts.
    Activity StartLookAtActivity(engine::Handle<engine::SceneObject> point, float offset,
                                 std::shared_ptr<const DirectionComp> direction);

    void OnUpdate(float deltaTime) override;
};

}  // namespace game
