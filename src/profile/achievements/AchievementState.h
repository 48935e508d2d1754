#pragma once
#include <string>

#include "configuration/rules/Achievements.h"
#include "framework/reactive/ReactiveProperty.h"

namespace game {

struct ProfileServices;

// A long-term goal with steps that are claimed one after the other. Only the achievements state changes it.
class AchievementState {
public:
    using Row = configuration::AchievementsConfiguration::Entry;
    using Step = configuration::AchievementsConfiguration::Step;

    AchievementState(const ProfileServices& services, const Row& row);
    AchievementState(const AchievementState&) = delete;
    AchievementState& operator=(const AchievementState&) = delete;

    const Row& Configuration() const { return _row; }
    // The one to be claimed next, or the last.
    const framework::ReadOnlyProperty<const Step*>& CurrentStep() const { return _step; }
    // That of the step when the achievement has none.
    const std::string& DescriptionKey() const;
    const framework::ReadOnlyProperty<int32_t>& Required() const { return _required; }
    const framework::ReadOnlyProperty<int32_t>& Have() const { return _have; }
    const framework::ReadOnlyProperty<bool>& CanBeTaken() const { return _canBeTaken; }
    const framework::ReadOnlyProperty<bool>& Completed() const { return _completed; }

private:
    friend class AchievementsState;

    // What there is to count is known once the profile is loaded.
    void Start();
    void SetStepsCompleted(int32_t steps);
    void BindStep(int32_t steps);

    const ProfileServices& _services;
    const Row& _row;
    int32_t _stepsCompleted = 0;
    bool _started = false;
    framework::Subscription _counting;
    framework::ReactiveProperty<const Step*> _step;
    framework::ReactiveProperty<int32_t> _required;
    framework::ReactiveProperty<int32_t> _have;
    framework::ReactiveProperty<bool> _completed;
    framework::ReadOnlyProperty<bool> _canBeTaken =
        Derive([](int32_t have, int32_t required, bool completed) { return !completed && have >= required; },
               _have, _required, _completed);
};

}  // namespace game
