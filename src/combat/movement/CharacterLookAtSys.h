#pragma once
#include "combat/Activities.h"
#include "run/stats/References.h"

namespace game {

struct CharacterLookAt {
    engine::Handle<engine::SceneObject> pivot;
    std::shared_ptr<const PivotRefComp> target;  // may change or be empty at any time
    bool IsLost() const { return !pivot; }
};

// Turns figures towards their targets.
class CharacterLookAtSys final : public AActivitySystem<CharacterLookAt> {
public:
    Activity StartLookAtActivity(engine::Handle<engine::SceneObject> pivot,
                                 std::shared_ptr<const PivotRefComp> target) {
        return _activities.Start({pivot, std::move(target)});
    }

    void OnUpdate(float deltaTime) override;
};

}  // namespace game
