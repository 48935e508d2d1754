/*
 * Deals bolt damage to targets around a source and draws a beam to each one struck. A strike first
 * checks and sets the pause of its source target, then tries the targets in range, and each
 * accepted hit starts an effect and a timed beam. The update counts down pauses and beams
 * separately, and places the beams anew from where both ends are now, so they follow moving
 * targets.
 */
#include "combat/states/BoltSys.h"

#include <glm/gtc/matrix_transform.hpp>

#include "configuration/constants/Layers.h"
#include "configuration/view/EnemiesViewConfiguration.h"
#include "engine/core/Numbers.h"
#include "engine/core/Rotations.h"

namespace game {
namespace {

constexpr int MAX_BOLT_RENDERINGS = 50;
constexpr float HIT_TIMEOUT = 0.5f;  // seconds between two strikes from the same target
constexpr glm::vec3 Height{0, 0.5f, 0};

// The bolt's mesh lies along z, from 0 to 1.
glm::mat4 Span(const glm::vec3& from, const glm::vec3& to, float width) {
    // Scaling applies to the mesh first, then the rotation, then the move. For points 4 apart and
    // a width of 0.2 the scale is (0.2, 0.2, 4), which brings the mesh's end at z = 1 exactly to
    // `to`.
    const float length = glm::distance(from, to);
    glm::mat4 place = glm::translate(glm::mat4(1), from);
    // Two equal points give no direction to look along, so the rotation is left out.
    if (length > 0) place *= glm::mat4_cast(engine::LookRotation(to - from));
    return glm::scale(place, {width, width, length});
}

}  // namespace

BoltSys::BoltSys(const configuration::EnemiesViewConfiguration& view,
                 std::shared_ptr<const FloatComponent> damageFactor,
                 IterateTargetsAround iterateTargetsAround, StartEffect startEffect)
    : _visibleSeconds(view.BoltDuration),
      _width(view.BoltMeshWidth),
      _ballSeconds(view.BoltHitEffectDuration),
      _ballEffect(view.BoltHitEffect),
      _bolts(view.BoltMesh, view.BoltMaterial, configuration::Constants::Layers::LayerDefault),
      _damageFactor(std::move(damageFactor)),
      _iterateTargetsAround(std::move(iterateTargetsAround)),
      _startEffect(std::move(startEffect)) {}

void BoltSys::MakeChainBoltHit(engine::Handle<engine::SceneObject> source,
                               engine::Handle<HitHandler> sourceTarget, float radius, std::int32_t damage,
                               std::int32_t hits, std::uint32_t mask) {
    if (!source) return;
    if (sourceTarget) {
        const std::int32_t id = sourceTarget->GetId();
        if (std::ranges::find(_pauses, id, &Pause::source) != _pauses.end()) return;
        // Set before anybody is struck: the pause holds even if nobody accepts the hit, and a hit
        // that leads back here for the same source ends at the check above.
        _pauses.push_back({id, HIT_TIMEOUT});
    }
    const HitInfo hit(engine::Round(_damageFactor->Value * static_cast<float>(damage)), DamageType::Default,
                      DamageElement::Bolt);
    std::int32_t struck = 0;
    _iterateTargetsAround(source->Position(), radius, mask, [&](HitHandler& target) {
        const float targetRadius = target.TargetRadius();  // the hit may kill him
        const bool isSource = sourceTarget == engine::Handle<HitHandler>(&target);
        // The source target may be struck too, but takes none of the `hits`: with 2 hits and the
        // source in range, up to three are struck. Whoever refuses the hit takes none either. Once
        // the number is reached the others are skipped before Hit is called, while the source can
        // still have his turn.
        if ((!isSource && struck >= hits) || !target.Hit(hit)) return;
        if (!isSource) ++struck;
        Show(source, target, targetRadius);
    });
}

void BoltSys::Show(const engine::Handle<engine::SceneObject>& source, HitHandler& target,
                   float targetRadius) {
    if (!_ballEffect.empty()) {
        // Turns a world size into the parent's own: a target radius of 0.85 at a scale of 2 gives
        // (0.85 + 0.15) / 2 = 0.5, so the ball sits 0.5 up and has a scale of 1.
        const float radius = (targetRadius + 0.15f) / target.Owner().LossyScale().y;  // as he measures
        const EffectPlace place{.Parent = &target.Owner(), .Position = {0, radius, 0}, .Scale = 2 * radius};
        _startEffect(_ballEffect, place, _ballSeconds);
    }
    // Limits only the drawing. A strike beyond it has already done its damage and shown its ball.
    if (_activities.Count() < MAX_BOLT_RENDERINGS) {
        _activities.Start({source, &target.Owner(), _visibleSeconds});
    }
}

void BoltSys::OnUpdate(float deltaTime) {
    // Counting down inside the predicate works because erase_if calls it exactly once for each
    // element.
    std::erase_if(_pauses, [&](Pause& pause) { return (pause.left -= deltaTime) < 0; });
    _activities.Visit([&](VisibleBolt& bolt) {
        bolt.timeout -= deltaTime;
        if (bolt.timeout < 0) return false;
        // Without its source a beam isn't drawn, but its entry stays until the time is up and
        // counts towards the limit.
        if (bolt.source) {
            _bolts.Places.push_back(
                Span(bolt.source->Position() + Height, bolt.target->Position() + Height, _width));
        }
        return true;
    });
    _bolts.Draw();
}

}  // namespace game
