/*
 * Binds an achievement to the step that its number of completed steps points to: once started, a
 * new number looks up what that step requires and lets its count flow into the published
 * properties.
 */
#include "profile/achievements/AchievementState.h"

#include <algorithm>

#include "framework/reactive/Batch.h"
#include "profile/ProfileServices.h"
#include "profile/achievements/GuardAchievements.h"

namespace game {

// The row needs at least one step, as front() of an empty list is undefined.
AchievementState::AchievementState(const ProfileServices& services, const Row& row)
    : _services(services), _row(row), _step(&row.Steps.front()) {}

const std::string& AchievementState::DescriptionKey() const {
    return _row.Description.empty() ? _step.Get()->Description : _row.Description;
}

void AchievementState::Start() {
    _started = true;
    SetStepsCompleted(_stepsCompleted);
}

void AchievementState::SetStepsCompleted(int32_t steps) {
    _stepsCompleted = steps;
    if (_started)
        GuardAchievements("Achievement Exception - ", "Achievement " + _row.Id, [&] { BindStep(steps); });
}

void AchievementState::BindStep(int32_t steps) {
    _counting = nullptr;
    const auto last = static_cast<int32_t>(_row.Steps.size()) - 1;
    // With 3 steps `last` is 2: 1 completed step binds index 1, while 3 stay at index 2 and count
    // as completed.
    const Step& step = _row.Steps[static_cast<std::size_t>(std::clamp(steps, 0, last))];
    const int32_t required = _services.GetRequired(_row, step);
    const auto have = _services.GetHave(_row, step);
    // Before anybody is told, who may go on to the next step at once.
    if (steps <= last) _counting = have.SubscribeChanges([this](int32_t count) { _have.Set(count); });
    framework::Batch([&] {
        _completed.Set(steps > last);
        _step.Set(&step);
        _required.Set(required);
        _have.Set(steps > last ? required : have.Get());  // a full bar
    });
}

}  // namespace game
