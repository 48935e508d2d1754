/*
 * Keeps the shared `found` of each tracker pointed at one of the registered targets and hangs a
 * marker on it. An update serves the trackers first, then removes a marker whose registration has
 * ended, and last wakes those who wait, if there is any target. A tracker stays with its choice
 * until the registration ends, when it chooses anew at once, or until the target has been hidden
 * for a while and another one is in sight.
 */
#include "combat/targets/TargetsAimingSys.h"

#include <limits>

#include "combat/targets/LineOfSight.h"
#include "engine/scene/Template.h"
#include "run/IEnemyMarks.h"

namespace game {
namespace {

constexpr float MAX_DISTANCE = 100;  // metres
// Both ends get this height, so distances are horizontal as well: somebody 3 metres aside and 10
// metres up counts as 3 metres away.
constexpr float SightHeight = 0.5f;  // above the floor, however high somebody flies
// Seconds that somebody may hide before the hero looks for another one, and between two looks.
constexpr float Patience = 0.5f, LookPeriod = 0.1f;

bool Sees(const engine::SceneObject& from, const engine::SceneObject& to) {
    glm::vec3 start = from.Position(), end = to.Position();
    start.y = end.y = SightHeight;
    return IsInSight(start, end);
}

}  // namespace

void TargetsAimingSys::TrackTargetAct::Dispose() {
    // Others share `found`, so it must not go on naming the old target. It is null after the first
    // call, which makes a second one harmless.
    if (found) found->Val = nullptr;
    pivot = nullptr;
    found = nullptr;
    target = nullptr;
    SubscribeOp::Dispose();
}

Activity TargetsAimingSys::StartTargetActivity(engine::Handle<engine::SceneObject> target) {
    return _targets.Start({target});
}

Operation TargetsAimingSys::StartTrackTargetActivity(framework::Action onTargetLost,
                                                     engine::Handle<engine::SceneObject> pivot,
                                                     std::shared_ptr<PivotRefComp> found) {
    TrackTargetAct* tracker = _trackers.GetFreeObject();
    if (!tracker) return nullptr;
    // The object comes from a pool, so each field of its last use has to be overwritten here.
    tracker->Reset(std::move(onTargetLost), false);
    tracker->pivot = pivot;
    tracker->found = std::move(found);
    tracker->target = nullptr;
    tracker->hiddenTime = 0;
    return Operation(tracker);
}

Operation TargetsAimingSys::StartWaitForTargetActivity(framework::Action onTargetFound) {
    return _waiting.Subscribe(std::move(onTargetFound), true);
}

void TargetsAimingSys::OnUpdate(float deltaTime) {
    if (IsDisposed()) return;
    _trackers.Visit([&](TrackTargetAct& tracker) {
        if (tracker.IsDisposed() || !tracker.pivot) return;
        if (tracker.target) {
            TurnFromHidden(tracker, deltaTime);
        } else {
            // Choose() fills in both the pivot and the registration. With nobody in range `found`
            // is already null when onTargetLost is called, and the return keeps Mark() from
            // dereferencing it.
            tracker.found->Val = Choose(*tracker.pivot, tracker.target);
            tracker.hiddenTime = 0;
            if (!tracker.target) return tracker.Invoke();
        }
        Mark(tracker.found->Val, tracker.target);
    });
    // This comes after the trackers: if one of them has just chosen somebody else, Mark() has
    // already moved the marker and renewed _marked.
    if (_marker && !_marked) _marker->Destroy();  // the dead aren't aimed at
    if (_targets.Count() > 0) {
        _waiting.Invoke();
    } else {
        _waiting.Condense();  // the hero waits anew each time he stops
    }
}

void TargetsAimingSys::TurnFromHidden(TrackTargetAct& tracker, float deltaTime) {
    if (Sees(*tracker.pivot, *tracker.found->Val)) {
        tracker.hiddenTime = 0;
        return;
    }
    tracker.hiddenTime += deltaTime;
    if (tracker.hiddenTime < Patience) return;
    // Puts the clock back to 0.4 s, so the next look comes 0.1 s later and not in every update.
    tracker.hiddenTime = Patience - LookPeriod;
    Activity other;
    // The result goes to a separate link, so the tracker keeps its present target if the look
    // brings nothing better.
    const auto chosen = Choose(*tracker.pivot, other);
    // Choose() may fall back on somebody behind a wall, even the same one, and that is no reason
    // to turn.
    if (!Sees(*tracker.pivot, *chosen)) return;
    tracker.found->Val = chosen;
    tracker.target = other;
    tracker.hiddenTime = 0;
}

// The nearest in sight; if there is none, the nearest behind a wall.
engine::Handle<engine::SceneObject> TargetsAimingSys::Choose(const engine::SceneObject& tracker,
                                                             Activity& registration) {
    glm::vec3 from = tracker.Position();
    from.y = SightHeight;
    engine::Handle<engine::SceneObject> chosen;
    bool chosenInSight = false;
    float nearest = std::numeric_limits<float>::infinity();
    _targets.Visit([&](AimTarget& target) {
        glm::vec3 to = target.pivot->Position();
        to.y = SightHeight;
        const float distance = glm::distance(from, to);
        // Once somebody in sight is chosen, no one farther away can win, so the sight test is
        // spared.
        if (distance > MAX_DISTANCE || (chosenInSight && distance >= nearest)) return;
        const bool inSight = IsInSight(from, to);
        if (inSight == chosenInSight && distance >= nearest) return;
        // With one hidden at 3 metres, one in sight at 8 and one hidden at 5, visited in this
        // order, the second replaces the first and the third is turned down here.
        if (chosenInSight && !inSight) return;
        chosen = target.pivot;
        chosenInSight = inSight;
        nearest = distance;
    });
    registration = _targets.FindLink([&](const AimTarget& target) { return target.pivot == chosen; });
    return chosen;
}

void TargetsAimingSys::Mark(const engine::Handle<engine::SceneObject>& target, const Activity& registration) {
    // The marker is a child of its target, so its parent tells whether it is already in place.
    if (_marker && _marker->Parent() == target.Get()) return;
    if (_marker) _marker->Destroy();
    const auto original = _markerTemplate.Get();
    if (!original) return;
    _marked = registration;
    _marker = original->Instantiate(target.Get());
    const auto* marks = target->GetComponent<IEnemyMarks>();
    _marker->SetPosition(target->Position());
    _marker->SetLocalScale(glm::vec3(marks ? marks->TargetMarkerScale() : 1));
}

void TargetsAimingSys::Dispose() {
    // IsDisposed() asks _targets, so from here on OnUpdate() does nothing.
    _targets.Dispose();
    _trackers.Dispose();
    _waiting.Dispose();
    if (_marker) _marker->Destroy();
}

}  // namespace game
