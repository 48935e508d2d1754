#pragma once
#include <deque>

#include "framework/lifetime/ADisposable.h"

namespace game {

class LevelCtx;

// When the hero gains abilities of the player's choice: at a run's start and with each new level. One choice
// after the other.
class AbilityChoices final : public framework::ADisposable {
public:
    explicit AbilityChoices(LevelCtx& level);

    // As many as the run owes; then the hero drinks the potions that were chosen for the run.
    void OfferStartingAbilities();

private:
    struct Choice {
        std::int32_t HeroLevel;
        bool IsStarting;
    };
    void OnPlayerNewLevel(std::int32_t heroLevel);
    void Ask(Choice choice, float delay);
    void OpenNext();
    void ApplyPotions();

    LevelCtx& _level;
    std::deque<Choice> _waiting;
    bool _isOpen = false;
};

}  // namespace game
