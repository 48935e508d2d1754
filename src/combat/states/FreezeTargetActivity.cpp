/*
 * Holds the freeze state of one enemy: he is freezable once a start callback is set, frozen until
 * his time is up or the freeze is broken, then immune for a while. Each way out of a freeze passes
 * through Thaw, which starts the immunity and tells the listener. The links given out call back
 * into this record, which is why they are cut before it serves another enemy.
 */
#include "combat/states/FreezeTargetActivity.h"

#include "run/IEnemyMarks.h"

namespace game {

void FreezeTargetActivity::Reset(framework::Ref<IAbilityTarget> target, float immunity) {
    Dispose();  // of one who died unnoticed
    _target = target;
    _hitHandler = target->HitHandler();
    const auto* marks = target->Pivot() ? target->Pivot()->GetComponent<IEnemyMarks>() : nullptr;
    _markerScale = marks ? marks->FreezeMarkerScale() : 1;
    _immunity = immunity;
    _cooldown = 0;
    _freeze = framework::Make<Link>([this] { return _frozen; }, [this] { BreakFreeze(); });
    _freezable = framework::Make<Link>([this] { return static_cast<bool>(_onStarted); },
                                       [this] {
                                           // Thaw has to come first, as it calls the callback that
                                           // the next line drops.
                                           if (_frozen) Thaw();
                                           _onStarted = _onFinished = nullptr;
                                       });
}

void FreezeTargetActivity::Dispose() {
    if (_frozen) Thaw();
    // Whoever still holds an old link then finds it disposed, and disposing it does nothing to the
    // next enemy.
    for (const auto& link : {_freeze, _freezable}) {
        if (link) link->Cut();
    }
    _target = nullptr;
    _hitHandler = nullptr;
    _freeze = _freezable = nullptr;
    _onStarted = _onFinished = nullptr;
}

void FreezeTargetActivity::Update(float deltaTime) {
    _cooldown -= deltaTime;
    if (!_frozen) return;
    _updated = true;
    _timeout -= deltaTime;
    if (_timeout < 0) Thaw();
}

Activity FreezeTargetActivity::BecameFreezable(framework::Action onStarted, framework::Action onFinished) {
    _onStarted = std::move(onStarted);
    _onFinished = std::move(onFinished);
    return Activity(_freezable.get());
}

Activity FreezeTargetActivity::Freeze(float duration) {
    // The start callback doubles as the sign that he is freezable. A running freeze gets past the
    // cooldown check, since it could only begin with none left.
    if (_cooldown > 0 || !_onStarted) return nullptr;
    const Activity link(_freeze.get());
    if (_frozen) return link;
    _timeout = duration;
    // The state is complete before the callback runs, so one that asks finds him frozen.
    _frozen = true;
    _updated = false;
    _onStarted();
    return link;
}

void FreezeTargetActivity::BreakFreeze() {
    if (_frozen && _updated) Thaw();
}

void FreezeTargetActivity::Thaw() {
    // Cleared before the callback, so that one which tries to break the freeze again doesn't come
    // back here.
    _frozen = false;
    _timeout = 0;
    _cooldown = _immunity;
    if (_onFinished) _onFinished();
}

const engine::SceneObject* FreezeTargetActivity::Pivot() const {
    return _target ? _target->Pivot().Get() : nullptr;
}

}  // namespace game
