/*
 * Hands collected experience to the hero bit by bit while the HUD follows. IncreaseExperience adds
 * to a store; OnUpdate passes a part of it to the journey and redraws the bar. When the journey
 * accepts nothing, the rest waits until a new level or the Clever ability leads to GoOn.
 * InProgress outlasts the last payment by some updates, which _updatesCounter counts.
 */
#include "level/rewards/PlayerExperienceSys.h"

#include "configuration/GameConfiguration.h"
#include "engine/core/Numbers.h"
#include "level/hud/LevelHudController.h"
#include "run/IJourneyCtx.h"
#include "services/IGameCtx.h"

namespace game {
namespace {

constexpr int FramesToSettle = 15;

}  // namespace

PlayerExperienceSys::PlayerExperienceSys(IJourneyCtx& journey, LevelHudController& hud)
    : _journey(journey), _hud(hud) {
    _journey.OnNewPlayerLevel.Subscribe(*this, [this](std::int32_t) { GoOn(); });
    _journey.AbilityAdded.Subscribe(*this, [this](configuration::PlayerAbilityId ability) {
        if (ability != configuration::PlayerAbilityId::Clever) return;
        GoOn();  // there are more levels now
        UpdateView();
    });
    GoOn();
    UpdateView();
}

const std::vector<std::int32_t>& PlayerExperienceSys::Levels() const {
    return _journey.GameCtx().GameConfig().Logic().Constants.PlayerCoreLevels;
}

void PlayerExperienceSys::GoOn() {
    _isRefused = false;
    ResetUpdateCounter();
}

// The rate is the threshold of the next level: 100 there and a frame of 0.02 s give 2 points.
// PlayerCoreLevels needs at least HighestPlayerLevel entries for these lookups.
std::int32_t PlayerExperienceSys::ExperiencePerSecond() const {
    const std::int32_t level = _journey.PlayerLevel();
    return level < _journey.HighestPlayerLevel() ? Levels()[static_cast<std::size_t>(level)] : 1;
}

// A call raises the hero by one level at most.
std::int32_t PlayerExperienceSys::ExperienceToNextLevel() const {
    const std::int32_t level = _journey.PlayerLevel();
    return level < _journey.HighestPlayerLevel()
               ? Levels()[static_cast<std::size_t>(level)] - _journey.PlayerXpComp().Val
               : _experienceToAdd;
}

void PlayerExperienceSys::ResetUpdateCounter() { _updatesCounter = FramesToSettle; }

void PlayerExperienceSys::IncreaseExperience(std::int32_t experience) {
    // A sum that is too large stops at the highest value instead of overflowing into a negative
    // one.
    _experienceToAdd = engine::AddSaturated(_experienceToAdd, experience);
    ResetUpdateCounter();
    _inProgress.Set(_experienceToAdd > 0);
    _hud.PulseExperience();
}

void PlayerExperienceSys::OnUpdate(float deltaTime) {
    if (_experienceToAdd < 1 || _isRefused) {
        // Counts down from 15, so InProgress falls on the fifteenth idle update, even if refused
        // experience is still stored.
        --_updatesCounter;
        _inProgress.Set(_updatesCounter > 0);
        return;
    }
    _inProgress.Set(true);
    ResetUpdateCounter();
    const std::int32_t step =
        _enforceCompletion ? ExperienceToNextLevel() : engine::Round(ExperiencePerSecond() * deltaTime);
    // At least 1, or frames so short that step rounds to 0 would never pay anything; at most what
    // is stored.
    const std::int32_t amount = std::min(_experienceToAdd, std::max(1, step));
    _experienceToAdd -= amount;
    // GoOn may run inside this call, but the result is stored after it and has the last word.
    _isRefused = _journey.IncreasePlayerExperience(amount) < 1;  // may tell of a new level
    UpdateView();
}

void PlayerExperienceSys::UpdateView() {
    const std::int32_t level = _journey.PlayerLevel();
    if (level >= _journey.HighestPlayerLevel() || level < 1) return _hud.ShowExperience(level, 0, true);
    const float from = static_cast<float>(Levels()[static_cast<std::size_t>(level - 1)]);
    const float to = static_cast<float>(Levels()[static_cast<std::size_t>(level)]);
    const float now = static_cast<float>(_journey.PlayerXpComp().Val);
    // Thresholds are totals: between 100 and 300, with 150 collected, the bar stands at 0.25.
    // Equal thresholds give 0 instead of a division by zero.
    _hud.ShowExperience(level, to > from ? (now - from) / (to - from) : 0, false);
}

}  // namespace game
