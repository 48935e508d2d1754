#include "combat/projectiles/InstancedProjectileRendererService.h"

#include <algorithm>

#include "combat/feedback/VisualEffectsSys.h"
#include "configuration/view/ProjectilesViewConfiguration.h"
#include "engine/core/Rotations.h"
#include "engine/render/InstanceQueue.h"
#include "engine/render/Look.h"

namespace game {
namespace {

constexpr float ShadowHeight = 0.01f;  // above the ground

std::shared_ptr<const engine::Mesh> ShapeOf(const configuration::LookAsset& asset) {
    const auto look = asset.Get();
    return look ? look->Shape() : nullptr;
}

glm::quat Turned(const glm::vec3& degrees) { return glm::quat(glm::radians(degrees)); }

glm::mat4 Place(const glm::vec3& position, const glm::quat& rotation, const glm::vec3& scale) {
    const glm::mat3 axes = glm::mat3_cast(rotation);
    return {glm::vec4(axes[0] * scale.x, 0), glm::vec4(axes[1] * scale.y, 0), glm::vec4(axes[2] * scale.z, 0),
            glm::vec4(position, 1)};
}

glm::vec3 Flat(const glm::vec3& direction) { return {direction.x, 0, direction.z}; }

}  // namespace

InstancedProjectileRendererService::InstancedProjectileRendererService(
    engine::InstanceQueue& queue, VisualEffectsSys& effects,
    const configuration::ProjectilesViewConfiguration& configuration, int layer)
    : _queue(queue), _effects(effects), _configuration(configuration), _layer(layer) {}

void InstancedProjectileRendererService::AddProjectile(framework::Lent<IProjectileView> view,
                                                       bool drawShadow) {
    if (!view) return;
    Group& group = GroupOf(_configuration.GetInstancedView(view.Get()->View()));
    group.Parts.push_back({view, drawShadow && group.Style->DrawShadow});
}

InstancedProjectileRendererService::Group& InstancedProjectileRendererService::GroupOf(const Look& look) {
    const auto found = std::ranges::find(_groups, &look, &Group::Style);
    if (found != _groups.end()) return *found;
    return _groups.emplace_back(Group{&look, ShapeOf(look.ProjectileMesh), ShapeOf(look.TrailMesh)});
}

void InstancedProjectileRendererService::Render(float deltaTime) {
    _shadows.clear();
    for (Group& group : _groups) Draw(group, deltaTime);
    if (const auto blob = ShapeOf(_configuration.ShadowBlobMesh)) {
        _queue.Draw(blob, _configuration.ShadowBlobMaterial, _shadows, _layer, false);
    }
}

void InstancedProjectileRendererService::Draw(Group& group, float deltaTime) {
    const Look& look = *group.Style;
    std::erase_if(group.Parts, [](const Part& part) {
        if (part.View) return false;
        part.BodyEffect.Dispose();
        part.TrailEffect.Dispose();
        return true;
    });
    const glm::quat bodyTurn =
        Turned(look.FixedAngle ? glm::vec3(look.ProjectileRotation.x, 0, look.ProjectileRotation.z)
                               : look.ProjectileRotation);
    const glm::quat trailTurn = Turned(look.TrailRotation);
    const bool spins = look.AngularSpeed != glm::vec3(0);
    _bodies.clear();
    _trails.clear();
    for (Part& part : group.Parts) {
        const IProjectileView& view = *part.View.Get();
        ShowEffect(part.BodyEffect, look.ProjectileVFX, view, look.ProjectileRotation, look.UseFixedScale);
        ShowEffect(part.TrailEffect, look.TrailVFX, view, look.TrailRotation, look.UseFixedScale);
        part.Rotation += look.AngularSpeed * deltaTime;
        if (!view.Enabled()) continue;

        const glm::vec3 position = view.Position(), direction = view.Direction(), scale = view.Scale();
        const glm::quat facing = engine::LookRotation(direction);
        if (group.Body) {
            glm::quat rotation =
                (look.FixedAngle ? engine::LookRotation(Flat(direction)) : facing) * bodyTurn;
            if (spins) rotation = rotation * Turned(part.Rotation);
            _bodies.push_back(Place(position, rotation, look.ProjectileAspectScale * scale));
        }
        if (group.Trail) {
            const float length = look.TrailAspectScale.x * scale.x;
            _trails.push_back(Place(position - direction * (length / 2), facing * trailTurn,
                                    look.TrailAspectScale * scale));
        }
        if (part.DrawShadow) {
            const float height = view.ParabolicCoordinate() * view.ParabolicCoordinate();
            const float size =
                look.ShadowScale * glm::mix(_configuration.ShadowBlobRelativeScaleFrom,
                                            _configuration.ShadowBlobRelativeScaleTo, std::min(height, 1.0f));
            _shadows.push_back(Place({position.x, ShadowHeight, position.z},
                                     engine::LookRotation(Flat(direction)),
                                     look.ProjectileAspectScale * scale * size));
        }
    }
    _queue.Draw(group.Trail, look.TrailMaterial, _trails, _layer, false);
    _queue.Draw(group.Body, look.ProjectileMaterial, _bodies, _layer, look.Draw3DShadow);
}

void InstancedProjectileRendererService::ShowEffect(Effect& effect, const std::string& name,
                                                    const IProjectileView& view, const glm::vec3& rotation,
                                                    bool fixedScale) {
    if (name.empty()) return;
    if (!effect) effect = _effects.SpawnVisualEffect(name, {{}, view.Position()});
    if (!effect) return;
    const auto object = effect.Get()->Transform();
    object->SetPosition(view.Position());
    object->SetRotation(engine::LookRotation(view.Direction()) * Turned(rotation));
    object->SetLocalScale(effect.Get()->Scale() * (fixedScale ? glm::vec3(1) : view.Scale()));
}

}  // namespace game
