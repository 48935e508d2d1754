#pragma once
#include "framework/lifetime/ADisposable.h"
#include "framework/pools/IActivity.h"
#include "framework/reactive/ReactiveProperty.h"

namespace game {

class IJourneyCtx;
class LevelHudController;

// Hands collected experience to the run little by little, so that the bar is seen to fill and level-ups come
// one after the other.
class PlayerExperienceSys final : public framework::ADisposable, public virtual framework::IUpdatableSystem {
public:
    PlayerExperienceSys(IJourneyCtx& journey, LevelHudController& hud);

    void IncreaseExperience(std::int32_t experience);
    // The rest at once, with each frame up to the next level.
    void Complete() { _enforceCompletion = true; }
    // Until nothing has come for a moment.
    framework::ReadOnlyProperty<bool> InProgress() const { return _inProgress; }
    // Something is about to come.
    void ResetUpdateCounter();

    void OnUpdate(float deltaTime) override;
    // Brings the HUD up to date.
    void UpdateView();

private:
    void GoOn();
    std::int32_t ExperiencePerSecond() const;
    std::int32_t ExperienceToNextLevel() const;
    const std::vector<std::int32_t>& Levels() const;  // experience at which each level begins

    IJourneyCtx& _journey;
    LevelHudController& _hud;
    framework::ReactiveProperty<bool> _inProgress;
    std::int32_t _experienceToAdd = 0;
    int _updatesCounter = 0;  // frames until it isn't in progress any more
    bool _isRefused = false;  // the run takes no more
    bool _enforceCompletion = false;
};

}  // namespace game
