#pragma once
#include <deque>
#include <vector>

#include "configuration/rules/PlayerAbilityId.h"
#include "framework/lifetime/ADisposable.h"

namespace game {

class LevelCtx;

// When the hero gains abilities of the player's choice: at a run's start and with each new level. One choice
// after the other, and none while he lies dead or when the run is won.
class AbilityChoices final : public framework::ADisposable {
public:
    explicit AbilityChoices(LevelCtx& level);

    // As many as the run owes. The potions that were chosen for the run count at once, and work after them.
    void OfferStartingAbilities();
    // Something is still to be chosen or drunk here.
    bool IsAnyDue() const { return _coming > 0 || _isOpen || !_waiting.empty(); }

private:
    struct Choice {
        std::int32_t HeroLevel;
        bool IsStarting;
    };
    void OnPlayerNewLevel(std::int32_t heroLevel);
    void After(float delay, framework::Action action);
    void Ask(Choice choice, float delay);
    void OpenNext();

    LevelCtx& _level;
    std::deque<Choice> _waiting;
    std::vector<configuration::PlayerAbilityId> _ofPotions;  // drunk, and not yet at work
    int _coming = 0;
    bool _isOpen = false;
};

}  // namespace game
