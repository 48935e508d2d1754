/*
 * Keeps a pooled record for each known enemy and passes requests to the one with the same hit
 * handler. An enemy must be made known first, then freezable, and only then can a freeze take
 * hold; a request for an unknown one gives null. The update cleans up after the dead, lets the
 * freezes run on and draws a mark at the pivot of whoever is still frozen.
 */
#include "combat/states/FreezeSys.h"

#include <glm/gtc/matrix_transform.hpp>

#include "configuration/constants/Layers.h"
#include "configuration/view/EnemiesViewConfiguration.h"

namespace game {

FreezeSys::FreezeSys(float immunity, const configuration::EnemiesViewConfiguration& view,
                     std::shared_ptr<const FloatComponent> durationFactor, StartEffect startEffect)
    : _immunity(immunity),
      _marks(view.FreezeMesh, view.FreezeMaterial, configuration::Constants::Layers::LayerDefault),
      _burst{std::move(startEffect), view.FreezeEffect},
      _durationFactor(std::move(durationFactor)) {}

FreezeTargetActivity* FreezeSys::Find(const Target& target) const {
    for (int i = 0; i < _pool.Count(); ++i) {
        FreezeTargetActivity* act = _pool.Objects()[static_cast<std::size_t>(i)].get();
        // The first check is needed: a dead enemy's record holds his handler until it is cleaned
        // up, and an emptied one holds a null handler that a null target would match.
        if (!act->IsDisposed() && act->IsOf(target)) return act;
    }
    return nullptr;
}

Activity FreezeSys::StartFreezeTargetActivity(framework::Ref<IAbilityTarget> target) {
    // No Reset for somebody already known, so his freeze, cooldown and callbacks stay as they are.
    if (FreezeTargetActivity* known = Find(target->HitHandler())) return Activity(known);
    FreezeTargetActivity* act = _pool.GetFreeObject();
    if (!act) return nullptr;
    act->Reset(target, _immunity);
    return Activity(act);
}

Activity FreezeSys::MakeTargetFreezable(Target target, framework::Action onFrozen,
                                        framework::Action onFreezeFinished) {
    FreezeTargetActivity* act = Find(target);
    return act ? act->BecameFreezable(std::move(onFrozen), std::move(onFreezeFinished)) : nullptr;
}

Activity FreezeSys::FreezeTarget(Target target, float duration) {
    FreezeTargetActivity* act = Find(target);
    if (!act) return nullptr;
    // Must be read before Freeze sets it. The burst then shows only when a freeze begins, not when
    // a further hit gets the link of the running one.
    const bool isNew = !act->Frozen();
    // A duration of 2 seconds with a factor of 1.5 freezes for 3.
    const Activity freeze = act->Freeze(duration * _durationFactor->Value);
    if (freeze && isNew && target) _burst.ShowOn(*target);
    return freeze;
}

void FreezeSys::BreakFreeze(Target target) {
    if (FreezeTargetActivity* act = Find(target)) act->BreakFreeze();
}

void FreezeSys::OnUpdate(float deltaTime) {
    // Whoever died frozen is released before his record may be lent again.
    for (int i = 0; i < _pool.Count(); ++i) {
        FreezeTargetActivity& act = *_pool.Objects()[static_cast<std::size_t>(i)];
        // Being disposed here can mean just that the enemy is dead. Dispose then does the actual
        // work of thawing and cutting the links; on a record already emptied it changes nothing.
        if (act.IsDisposed()) act.Dispose();
    }
    _pool.Visit([&](FreezeTargetActivity& act) {
        act.Update(deltaTime);
        // Asked after Update, so whoever thaws in this frame no longer gets a mark.
        const engine::SceneObject* pivot = act.Frozen() ? act.Pivot() : nullptr;
        if (!pivot) return;
        _marks.Places.push_back(
            glm::scale(glm::translate(glm::mat4(1), pivot->Position()), glm::vec3(act.MarkerScale())));
    });
    _marks.Draw();
}

}  // namespace game
