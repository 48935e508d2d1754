#pragma once
#include <glm/glm.hpp>
#include <memory>
#include <optional>
#include <vector>

#include "engine/render/Camera.h"
#include "engine/render/TrailSet.h"
#include "framework/lifetime/ADisposable.h"
#include "run/IProjectileView.h"
#include "run/IVisualEffectActivity.h"

namespace configuration {
struct InstancedProjectileView;
struct ProjectilesViewConfiguration;
}  // namespace configuration
namespace engine {
class Mesh;
}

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
    // With a camera it draws above everything transparent that this camera sees.
    InstancedProjectileRendererService(VisualEffectsSys& effects,
                                       const configuration::ProjectilesViewConfiguration& configuration,
                                       engine::Handle<engine::Camera> above = nullptr);

    void AddProjectile(framework::Lent<IProjectileView> view, bool drawShadow);
    // All that is drawn now.
    void Visit(const engine::Callback<void(const IProjectileView&)>& visitor) const;
    // Once per frame, when everything has moved.
    void OnUpdate(float deltaTime);

protected:
    void OnDispose() override;

private:
    using Look = configuration::InstancedProjectileView;
    using Effect = framework::Lent<IVisualEffectActivity>;
    struct Part {
        framework::Lent<IProjectileView> View;
        bool DrawShadow;
        glm::vec3 Rotation{0};  // its spin so far, degrees
        Effect BodyEffect, TrailEffect;
        std::optional<engine::TrailSet::Id> Trail;
        glm::vec3 TrailHead{0};
    };
    // Everything that looks the same.
    struct Group {
        const Look* Style;
        std::shared_ptr<const engine::Mesh> Body, Trail;  // may be null
        const engine::TrailStyle* BuiltInTrail;           // may be null
        std::vector<Part> Parts;
    };
    Group& GroupOf(const Look& look);
    engine::InstanceQueue& Queue() const;
    void Draw(Group& group, float deltaTime);
    void End(Part& part);
    void DrawTrail(Part& part, const engine::TrailStyle& style, const IProjectileView& view);
    void ShowEffect(Effect& effect, const std::string& name, const IProjectileView& view,
                    const glm::vec3& rotation, bool fixedScale);

    std::shared_ptr<engine::InstanceQueue> _queue;
    engine::Handle<engine::Camera> _above;
    engine::Handle<engine::TrailSet> _builtInTrails;
    VisualEffectsSys& _effects;
    const configuration::ProjectilesViewConfiguration& _configuration;
    std::shared_ptr<const engine::Mesh> _shadowBlob;
    glm::mat3 _shadowTurn;
    std::vector<Group> _groups;
    std::vector<glm::mat4> _bodies, _trails, _shadows;  // of the frame; kept for their memory
};

}  // namespace game
