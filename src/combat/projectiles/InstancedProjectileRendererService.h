#pragma once
#include <glm/glm.hpp>
#include <memory>
#include <vector>

#include "framework/lifetime/ADisposable.h"
#include "run/IProjectileView.h"
#include "run/IVisualEffectActivity.h"

namespace configuration {
struct InstancedProjectileView;
struct ProjectilesViewConfiguration;
}  // namespace configuration
namespace engine {
class InstanceQueue;
class Mesh;
}  // namespace engine

namespace game {

class VisualEffectsSys;

// Draws what flies or lies about without a scene object: body, trail, shadow and effects, as the view
// configuration says.
//
//     auto* bullet = _pool->GetFreeObject();
//     bullet->Reset(…);
//     renderer.AddProjectile(Lent<IProjectileView>(bullet), true);   // until it is disposed
class InstancedProjectileRendererService final : public framework::ADisposable {
public:
    InstancedProjectileRendererService(engine::InstanceQueue& queue, VisualEffectsSys& effects,
                                       const configuration::ProjectilesViewConfiguration& configuration,
                                       int layer);

    void AddProjectile(framework::Lent<IProjectileView> view, bool drawShadow);
    // Once per frame, when everything has moved.
    void Render(float deltaTime);

private:
    using Look = configuration::InstancedProjectileView;
    using Effect = framework::Lent<IVisualEffectActivity>;
    struct Part {
        framework::Lent<IProjectileView> View;
        bool DrawShadow;
        glm::vec3 Rotation{0};  // its spin so far, degrees
        Effect BodyEffect, TrailEffect;
    };
    // Everything that looks the same.
    struct Group {
        const Look* Style;
        std::shared_ptr<const engine::Mesh> Body, Trail;  // may be null
        std::vector<Part> Parts;
    };
    Group& GroupOf(const Look& look);
    void Draw(Group& group, float deltaTime);
    void ShowEffect(Effect& effect, const std::string& name, const IProjectileView& view,
                    const glm::vec3& rotation, bool fixedScale);

    engine::InstanceQueue& _queue;
    VisualEffectsSys& _effects;
    const configuration::ProjectilesViewConfiguration& _configuration;
    const int _layer;
    std::vector<Group> _groups;
    std::vector<glm::mat4> _bodies, _trails, _shadows;  // of the frame; kept for their memory
};

}  // namespace game
