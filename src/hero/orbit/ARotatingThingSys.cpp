#include "hero/orbit/ARotatingThingSys.h"

#include <cmath>

#include "combat/projectiles/InstancedProjectileRendererService.h"
#include "configuration/GameConfiguration.h"
#include "engine/core/Directions.h"
#include "run/IJourneyCtx.h"
#include "services/AudioSystem.h"
#include "services/IGameCtx.h"

namespace game {

void RotatingThing::Reset(const std::string& view) {
    _view = view;
    _touches.clear();
    _disposed = false;
}

bool RotatingThing::TryTouch(const HitHandler& target, float time, float pause) {
    auto touch = std::ranges::find(_touches, target.GetId(), &Touch::hitHandlerId);
    // Nobody is touched before half a turn, so that a hero who appears among enemies doesn't hurt them at
    // once.
    if (time - (touch == _touches.end() ? 0 : touch->time) < pause) return false;
    if (touch == _touches.end()) touch = _touches.insert(touch, {target.GetId(), 0});
    touch->time = time;
    return true;
}

void ThingActivity::Reset(const std::string& view, OnTouch touch) {
    for (RotatingThing& thing : things) thing.Reset(view);
    onTouch = std::move(touch);
}

void ThingActivity::Dispose() {
    for (RotatingThing& thing : things) thing.Dispose();
    onTouch = nullptr;
}

Activity ARotatingThingSys::StartActivity(const std::string& projectile, ThingActivity::OnTouch onTouch) {
    ThingActivity* pair = _pool.GetFreeObject();
    if (!pair) return nullptr;
    pair->Reset(projectile, std::move(onTouch));
    for (RotatingThing& thing : pair->things) {
        _level.CommandBufferProjectileRenderer().AddProjectile(framework::Lent<IProjectileView>(&thing),
                                                               false);
    }
    return Activity(pair);
}

void ARotatingThingSys::OnUpdate(float deltaTime) {
    _time += deltaTime;
    const int count = _pool.Condense();
    if (count == 0 || !_orbit.Pivot) return;
    const bool turns = _orbit.SecondsPerTurn > 0;
    const float turn = turns ? std::fmod(_time, _orbit.SecondsPerTurn) * 360 / _orbit.SecondsPerTurn : 0;
    float angle = _orbit.Clockwise ? turn : -turn;
    const glm::vec3 centre = _orbit.Pivot->Position() + glm::vec3(0, _orbit.Height, 0);
    _pool.Visit([&](ThingActivity& pair) {
        for (int side = 0; side < 2; ++side) {
            const float at = glm::radians(angle + 180 * static_cast<float>(side));
            UpdateThing(pair.things[side], centre + glm::vec3(std::sin(at), 0, std::cos(at)) * _orbit.Radius);
        }
        for (RotatingThing& thing : pair.things) Touch(thing, pair.onTouch);
        angle += 180 / static_cast<float>(count);
    });
}

void ARotatingThingSys::Touch(RotatingThing& thing, const ThingActivity::OnTouch& onTouch) {
    Found found;
    const std::size_t count = GetTargetsForHit(thing, found);
    int hits = 0;
    for (std::size_t i = 0; i < count && hits < MAX_HITS_PER_THING; ++i) {
        HitHandler* target = _level.HitHandlerCache().GetHitHandler(*found[i]);
        if (!target || !thing.TryTouch(*target, _time, _orbit.SecondsPerTurn / 2)) continue;
        ++hits;
        const IGameCtx& game = _level.JourneyCtx().GameCtx();
        game.Audio().PlaySound(
            game.GameConfig().View().Projectiles.GetInstancedView(thing.View()).TargetHitSound);
        if (onTouch) onTouch(*target);
    }
}

glm::vec3 ARotatingThingSys::Outwards(const glm::vec3& position) const {
    return engine::GroundDirection(position - _orbit.Pivot->Position());
}

}  // namespace game
