#pragma once
#include <map>
#include <vector>

#include "framework/lifetime/ADisposable.h"
#include "run/IProjectileView.h"

namespace configuration {
struct InstancedProjectileView;
struct ProjectilesViewConfiguration;
}  // namespace configuration
namespace engine {
class InstanceQueue;
}

namespace game {

class VisualEffectsSys;

// Draws what flies or lies about without a scene object: body, trail, shadow and effects, as the view
// configuration says. All of the same shape are one draw call.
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
};

}  // namespace game
