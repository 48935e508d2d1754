/*
 * Draws projectiles as mesh instances, in one batch per look and mesh kind instead of one object
 * per shot. AddProjectile sorts each view into the group of its look; from then on OnUpdate polls
 * the views every frame, rebuilds the matrices of bodies, trails and shadows and queues them anew.
 * Nothing tells it that a shot has ended: Draw notices the empty reference, releases the effects
 * and trail of the part and drops it. The matrix lists are scratch space shared by all groups, so
 * the groups are drawn one after another.
 */
#include "combat/projectiles/InstancedProjectileRendererService.h"

#include <algorithm>

#include "combat/feedback/VisualEffectsSys.h"
#include "configuration/constants/Layers.h"
#include "configuration/view/ProjectilesViewConfiguration.h"
#include "engine/core/Directions.h"
#include "engine/core/Rotations.h"
#include "engine/render/InstanceQueue.h"
#include "engine/render/Look.h"
#include "engine/render/Stage.h"
#include "engine/render/TrailRenderer.h"
#include "engine/scene/Template.h"
#include "framework/services/DestroyObjectItem.h"

namespace game {
namespace {

constexpr float ShadowHeight = 0.01f;  // above the ground
constexpr float LongestStep = 2;       // metres; a trail doesn't span what is farther
constexpr int Layer = configuration::Constants::Layers::LayerTransparent;

std::shared_ptr<const engine::Mesh> ShapeOf(const configuration::LookAsset& asset) {
    const auto look = asset.Get();
    return look ? look->Shape() : nullptr;
}

glm::quat Turned(const glm::vec3& degrees) { return glm::quat(glm::radians(degrees)); }

// Scales the columns, so the scale acts along the mesh's own axes, before the turn: with scale (2,
// 1, 1) the mesh point (1, 0, 0) lands 2 from position along axes[0].
glm::mat4 Place(const glm::vec3& position, const glm::mat3& axes, const glm::vec3& scale) {
    return {glm::vec4(axes[0] * scale.x, 0), glm::vec4(axes[1] * scale.y, 0), glm::vec4(axes[2] * scale.z, 0),
            glm::vec4(position, 1)};
}

}  // namespace

InstancedProjectileRendererService::InstancedProjectileRendererService(
    VisualEffectsSys& effects, const configuration::ProjectilesViewConfiguration& configuration,
    engine::Handle<engine::Camera> above)
    : _queue(engine::Stage::Get().AddInstances()),
      _above(above),
      _effects(effects),
      _configuration(configuration),
      _shadowBlob(ShapeOf(configuration.ShadowBlobMesh)),
      _shadowTurn(glm::mat3_cast(Turned(configuration.ShadowBlobRotation))) {
    const auto trails = engine::SceneObject::Create("Trails");
    _builtInTrails = &trails->AddComponent<engine::TrailSet>();
    Add(framework::Make<framework::DestroyObjectItem>(trails));
}

void InstancedProjectileRendererService::OnDispose() { Queue().Clear(); }

engine::InstanceQueue& InstancedProjectileRendererService::Queue() const {
    return _above ? _above->AfterTransparent : *_queue;
}

void InstancedProjectileRendererService::AddProjectile(framework::Lent<IProjectileView> view,
                                                       bool drawShadow) {
    if (!view) return;
    // The reference holds only until the next new group, which may move the vector's contents.
    Group& group = GroupOf(_configuration.GetInstancedView(view.Get()->View()));
    group.Parts.push_back({view, drawShadow && group.Style->DrawShadow});
}

InstancedProjectileRendererService::Group& InstancedProjectileRendererService::GroupOf(const Look& look) {
    // Compares addresses, not contents: two equal looks make two groups, and a look has to stay
    // where it is while its group exists.
    const auto found = std::ranges::find(_groups, &look, &Group::Style);
    if (found != _groups.end()) return *found;
    const auto trail = look.BuiltInTrail.Get();  // kept with the other resources
    return _groups.emplace_back(
        Group{&look, ShapeOf(look.ProjectileMesh), ShapeOf(look.TrailMesh),
              trail ? trail->Prototype().GetComponent<engine::TrailRenderer>() : nullptr});
}

void InstancedProjectileRendererService::Visit(
    const engine::Callback<void(const IProjectileView&)>& visitor) const {
    for (const Group& group : _groups) {
        for (const Part& part : group.Parts) {
            if (part.View && part.View.Get()->Enabled()) visitor(*part.View.Get());
        }
    }
}

void InstancedProjectileRendererService::OnUpdate(float deltaTime) {
    if (IsDisposed()) return;
    Queue().Clear();
    _shadows.clear();
    for (Group& group : _groups) Draw(group, deltaTime);
    // The shadows of all groups share one mesh and material, so a single call after the loop draws
    // them.
    Queue().Draw(_shadowBlob, _configuration.ShadowBlobMaterial, _shadows, Layer, false);
}

void InstancedProjectileRendererService::Draw(Group& group, float deltaTime) {
    const Look& look = *group.Style;
    // A fixed angle drops the yaw of the look and, below, the pitch of the flight; the heading
    // still turns the body.
    const glm::mat3 bodyTurn = glm::mat3_cast(
        Turned(look.FixedAngle ? glm::vec3(look.ProjectileRotation.x, 0, look.ProjectileRotation.z)
                               : look.ProjectileRotation));
    const glm::mat3 trailTurn = glm::mat3_cast(Turned(look.TrailRotation));
    const bool spins = look.AngularSpeed != glm::vec3(0);
    _bodies.clear();
    _trails.clear();
    // No increment here: after a removal, index i holds the former last part, which has yet to be
    // drawn. With three parts and the first one gone, part 2 moves to 0 and i stays 0.
    for (std::size_t i = 0; i < group.Parts.size();) {
        Part& part = group.Parts[i];
        if (!part.View) {  // the last one takes its place
            End(part);
            std::swap(part, group.Parts.back());
            group.Parts.pop_back();
            continue;
        }
        ++i;
        const IProjectileView& view = *part.View.Get();
        ShowEffect(part.BodyEffect, look.ProjectileVFX, view, look.ProjectileRotation, look.UseFixedScale);
        ShowEffect(part.TrailEffect, look.TrailVFX, view, look.TrailRotation, look.UseFixedScale);
        part.Rotation += look.AngularSpeed * deltaTime;
        // Comes before the Enabled() test, as a view that has been disabled still needs its trail
        // ended.
        if (group.BuiltInTrail) DrawTrail(part, *group.BuiltInTrail, view);
        if (!view.Enabled()) continue;

        const glm::vec3 position = view.Position(), direction = view.Direction(), scale = view.Scale();
        const glm::mat3 facing = engine::LookAxes(direction);
        const glm::mat3 level = direction.y == 0 ? facing : engine::LookAxes(engine::Flat(direction));
        if (group.Body) {
            glm::mat3 axes = (look.FixedAngle ? level : facing) * bodyTurn;
            // Multiplied from the right, so it spins about the mesh's own axes.
            if (spins) axes *= glm::mat3_cast(Turned(part.Rotation));
            _bodies.push_back(Place(position, axes, look.ProjectileAspectScale * scale));
        }
        if (group.Trail) {
            // The centre lies half a length behind the projectile: aspect 4 and scale 0.5 give
            // length 2, so it is put 1 m back.
            const float length = look.TrailAspectScale.x * scale.x;
            _trails.push_back(Place(position - direction * (length / 2), facing * trailTurn,
                                    look.TrailAspectScale * scale));
        }
        if (part.DrawShadow) {
            // Squared, so the shadow changes slowly near 0: coordinate 0.5 gives 0.25, and between
            // 1 and 0.6 the relative scale becomes 0.9.
            const float height = view.ParabolicCoordinate() * view.ParabolicCoordinate();
            const float size =
                look.ShadowScale * glm::mix(_configuration.ShadowBlobRelativeScaleFrom,
                                            _configuration.ShadowBlobRelativeScaleTo, std::min(height, 1.0f));
            _shadows.push_back(Place({position.x, ShadowHeight, position.z}, level * _shadowTurn,
                                     look.ProjectileAspectScale * scale * size));
        }
    }
    Queue().Draw(group.Trail, look.TrailMaterial, _trails, Layer, false);
    Queue().Draw(group.Body, look.ProjectileMaterial, _bodies, Layer, look.Draw3DShadow);
}

void InstancedProjectileRendererService::End(Part& part) {
    part.BodyEffect.Dispose();
    part.TrailEffect.Dispose();
    if (part.Trail) _builtInTrails->End(*part.Trail);
}

void InstancedProjectileRendererService::DrawTrail(Part& part, const engine::TrailStyle& style,
                                                   const IProjectileView& view) {
    // A new part compares with the origin, which has no effect, since it has no trail to end yet.
    const glm::vec3 head = std::exchange(part.TrailHead, view.Position());
    const bool leapt = glm::distance(head, part.TrailHead) >= LongestStep;
    // After a leap the same call starts a new trail at the new place, so no streak joins the two;
    // a disabled view gets none until it is enabled again.
    if (part.Trail && (leapt || !view.Enabled())) {
        _builtInTrails->End(*part.Trail);
        part.Trail.reset();
    }
    if (!view.Enabled()) return;
    if (!part.Trail) part.Trail = _builtInTrails->Start(style);
    _builtInTrails->Move(*part.Trail, part.TrailHead);
}

void InstancedProjectileRendererService::ShowEffect(Effect& effect, const std::string& name,
                                                    const IProjectileView& view, const glm::vec3& rotation,
                                                    bool fixedScale) {
    if (name.empty()) return;
    if (!effect) effect = _effects.SpawnVisualEffect(name, {.Position = view.Position()});
    if (!effect) return;
    const auto object = effect.Get()->Transform();
    object->SetPosition(view.Position());
    object->SetRotation(engine::LookRotation(view.Direction()) * Turned(rotation));
    // Effect scale 2 and view scale 0.5 give 1, or 2 when the scale is fixed.
    object->SetLocalScale(effect.Get()->Scale() * (fixedScale ? glm::vec3(1) : view.Scale()));
}

}  // namespace game
