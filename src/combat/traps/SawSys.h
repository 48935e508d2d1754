#pragma once
#include <utility>
#include <vector>

#include "combat/traps/SawView.h"
#include "framework/lifetime/ADisposable.h"
#include "framework/pools/IActivity.h"

namespace engine {
class Template;
}

namespace game {

// Saws that run to and fro. Ends with the gates' opening; the saws stay where they are then.
class SawSys final : public framework::ADisposable, public virtual framework::IUpdatableSystem {
public:
    using Path = std::pair<glm::vec3, glm::vec3>;  // in the pivot's own space

    // One saw is made for each path, if there is a template. `saws` are those that the scene brings along.
    // Metres per second.
    SawSys(engine::Handle<engine::SceneObject> pivot, const engine::Template* saw,
           const std::vector<Path>& paths, const std::vector<SawView*>& saws, float speed);

    void OnUpdate(float deltaTime) override;

private:
    struct SawActivity {
        bool InLocalSpace;
        engine::Handle<engine::SceneObject> Saw;
        glm::vec3 PositionStart, PositionFinish;
        glm::quat OrigRotation;
        float PassDuration;  // seconds; 0: it stands still
        float Time = 0;
        bool InversePass = false;
    };
    void AddSaw(engine::Handle<engine::SceneObject> saw, const glm::vec3& from, const glm::vec3& to,
                bool inLocalSpace, float speed);

    std::vector<SawActivity> _activities;
};

}  // namespace game
