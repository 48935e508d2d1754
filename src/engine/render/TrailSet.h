#pragma once
#include <cstdint>
#include <vector>

#include "engine/render/Trail.h"
#include "engine/render/Visual.h"

namespace engine {

// The trails of everything that flies without a scene object of its own: one component for a whole level.
//
//     auto& trails = SceneObject::Create("Trails", level)->AddComponent<TrailSet>();
//     const auto trail = trails.Start(style);  // a TrailRenderer, such as that of a template, is a style
//     trails.Move(trail, position);            // in each frame in which game time passes
//     trails.End(trail);                       // fades on its own; the number is then no longer yours
//
// In a pause everything stays as it is.
class TrailSet : public Visual {
public:
    using Id = std::uint32_t;

    Id Start(const TrailStyle& style);
    void Move(Id trail, const glm::vec3& position) { _trails[trail].way.MoveTo(position); }
    void End(Id trail) { _trails[trail].state = State::Fading; }

protected:
    void OnUpdate(float deltaTime) override;
    Sphere Bounds() const override;
    void Draw(SceneBatch& batch) const override;

private:
    enum class State { Free, Held, Fading };
    struct Entry {
        State state = State::Free;
        TrailStyle style;
        Trail way;
    };
    std::vector<Entry> _trails;
    std::vector<Id> _free;
};

}  // namespace engine
