/*
 * Hands out trails by their index in one vector, which only grows when no free one is left. An
 * ended trail keeps ageing until it is empty, and only then can its index be given out again.
 */
#include "engine/render/TrailSet.h"

namespace engine {

TrailSet::Id TrailSet::Start(const TrailStyle& style) {
    if (_free.empty()) {
        _free.push_back(static_cast<Id>(_trails.size()));
        _trails.emplace_back();
    }
    const Id trail = _free.back();
    _free.pop_back();
    // Also empties the way, so nothing of an earlier user shows.
    _trails[trail] = {State::Held, style, {}};
    return trail;
}

void TrailSet::OnUpdate(float deltaTime) {
    for (Id i = 0; i < _trails.size(); ++i) {
        Entry& trail = _trails[i];
        if (trail.state == State::Free) continue;
        trail.way.Age(deltaTime, trail.style.Time);
        if (trail.state == State::Held || !trail.way.IsEmpty()) continue;
        trail.state = State::Free;
        _free.push_back(i);
    }
}

// They are everywhere in the level, and cheaper to draw than to look for.
Visual::Sphere TrailSet::Bounds() const { return {{}, 1000}; }

void TrailSet::Draw(SceneBatch& batch) const {
    for (const Entry& trail : _trails) trail.way.Draw(trail.style, batch);
}

}  // namespace engine
