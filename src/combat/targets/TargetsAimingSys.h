#pragma once
#include "combat/Activities.h"
#include "configuration/view/Asset.h"
#include "framework/pools/SubscribeOpPool.h"
#include "run/stats/References.h"

namespace game {

// Whom the hero aims at: the nearest enemy whom he sees, until that one is gone, or hides while another one
// can be seen.
class TargetsAimingSys final : public virtual framework::IUpdatableSystem {
public:
    // marker: shown below the target; may be empty.
    explicit TargetsAimingSys(configuration::TemplateAsset marker) : _markerTemplate(std::move(marker)) {}

    // Somebody to aim at. The pivot may have an IEnemyMarks.
    Activity StartTargetActivity(engine::Handle<engine::SceneObject> target);
    // Keeps the target in `found`. onTargetLost is called in each update that finds none.
    Operation StartTrackTargetActivity(framework::Action onTargetLost,
                                       engine::Handle<engine::SceneObject> pivot,
                                       std::shared_ptr<PivotRefComp> found);
    // Once there is anybody to aim at.
    Operation StartWaitForTargetActivity(framework::Action onTargetFound);

    void OnUpdate(float deltaTime) override;
    bool IsDisposed() const override { return _targets.IsDisposed(); }
    void Dispose() override;

private:
    struct AimTarget {
        engine::Handle<engine::SceneObject> pivot;
        bool IsLost() const { return !pivot; }
    };
    struct TrackTargetAct final : framework::SubscribeOp<> {
        engine::Handle<engine::SceneObject> pivot;
        std::shared_ptr<PivotRefComp> found;
        Activity target;       // the registration that was chosen
        float hiddenTime = 0;  // seconds since the target was last seen
        void Dispose() override;
    };

    engine::Handle<engine::SceneObject> Choose(const engine::SceneObject& tracker, Activity& registration);
    // Turns from somebody who hides to somebody who doesn't.
    void TurnFromHidden(TrackTargetAct& tracker, float deltaTime);
    void Mark(const engine::Handle<engine::SceneObject>& target, const Activity& registration);

    configuration::TemplateAsset _markerTemplate;
    engine::Handle<engine::SceneObject> _marker;
    Activity _marked;  // the registration of whoever has the marker
    Activities<AimTarget> _targets;
    framework::Pool<TrackTargetAct> _trackers;
    framework::SubscribeOpPool<> _waiting;
};

}  // namespace game
