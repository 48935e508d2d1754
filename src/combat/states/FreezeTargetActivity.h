#pragma once
#include "framework/lifetime/Make.h"
#include "run/Activity.h"
#include "run/IAbilityTarget.h"
#include "run/hits/HitHandler.h"

namespace game {

// An enemy who can be frozen. Lent out by FreezeSys.
class FreezeTargetActivity final : public virtual framework::IActivity {
public:
    void Reset(framework::Ref<IAbilityTarget> target, float immunity);
    void Update(float deltaTime);

    Activity BecameFreezable(framework::Action onStarted, framework::Action onFinished);
    Activity Freeze(float duration);
    // Does nothing before the first update of a freeze.
    void BreakFreeze();

    bool IsOf(const engine::Handle<HitHandler>& target) const { return _hitHandler == target; }
    bool Frozen() const { return _frozen; }
    const engine::SceneObject* Pivot() const;
    float MarkerScale() const { return _markerScale; }

    bool IsDisposed() const override { return !_target || !_target->IsAlive(); }
    void Dispose() override;

private:
    // What those who freeze him, and those who are told, may dispose.
    class Link final : public virtual framework::IActivity {
    public:
        Link(framework::Callback<bool()> lasts, framework::Action end)
            : _lasts(std::move(lasts)), _end(std::move(end)) {}
        bool IsDisposed() const override { return !_lasts || !_lasts(); }
        void Dispose() override {
            if (_end) _end();
        }
        // The record may soon be another enemy's.
        void Cut() { _lasts = nullptr, _end = nullptr; }

    private:
        framework::Callback<bool()> _lasts;
        framework::Action _end;
    };

    void Thaw();

    framework::Ref<IAbilityTarget> _target;
    engine::Handle<HitHandler> _hitHandler;
    float _markerScale = 1;
    std::shared_ptr<Link> _freeze, _freezable;  // new ones for each enemy
    framework::Action _onStarted, _onFinished;
    bool _frozen = false, _updated = false;
    float _timeout = 0;   // seconds of the freeze that are left
    float _cooldown = 0;  // seconds during which he can't be frozen
    float _immunity = 0;
};

}  // namespace game
