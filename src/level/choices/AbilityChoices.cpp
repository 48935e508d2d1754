/*
 * Queues the choices of abilities and opens their windows one at a time. Ask lets some game time
 * pass through After, then adds the choice to _waiting and calls OpenNext, which opens the first
 * one and runs again when it closes. A closed starting choice also calls OfferStartingAbilities,
 * which asks for the next until none is owed. IsAnyDue reads the shared _coming, _isOpen and
 * _waiting.
 */
#include "level/choices/AbilityChoices.h"

#include "configuration/view/AudioConfiguration.h"
#include "level/LevelCtx.h"
#include "level/choices/ChoiceWindows.h"
#include "meta/IMetaContext.h"
#include "meta/journey/MetaCoreController.h"
#include "services/AudioSystem.h"
#include "services/IGameCtx.h"

namespace game {
namespace {

constexpr float BeforeStartingChoice = 1, BeforeLevelUpChoice = 0.1f;  // seconds of game time

}  // namespace

AbilityChoices::AbilityChoices(LevelCtx& level) : _level(level) {
    level.JourneyCtx().OnNewPlayerLevel.Subscribe(
        *this, [this](std::int32_t heroLevel) { OnPlayerNewLevel(heroLevel); });
    // Choices held back by the hero's death stay in the queue, and this takes it up again.
    level.JourneyCtx().PlayerRevived.Subscribe(
        *this, [this] { After(BeforeLevelUpChoice, [this] { OpenNext(); }); });
}

void AbilityChoices::OfferStartingAbilities() {
    // The first one of all comes when there is somebody to try it on.
    if (_level.IsTutorial() && _level.LevelIdx() == 1 && _level.EnsureOnce("first_ability")) {
        return Ask({_level.JourneyCtx().PlayerLevel(), true}, BeforeStartingChoice);
    }
    if (_level.IsTutorial()) return;
    IJourneyCtx& journey = _level.JourneyCtx();
    // Kept in a field because this method runs again after each starting choice; the abilities are
    // given only once no talent ability is owed.
    if (const auto potions = journey.TakePotions(); !potions.empty()) {
        _ofPotions = journey.GameCtx().MetaContext().Core().DrinkInRun(potions, *journey.PlayerHp());
    }
    if (!journey.ShouldGiveTalentAbility()) {
        if (_ofPotions.empty()) return;
        return After(BeforeStartingChoice, [&journey, abilities = std::exchange(_ofPotions, {})] {
            for (const auto ability : abilities) journey.IncreaseAbility(ability);
        });
    }
    Ask({_level.JourneyCtx().PlayerLevel(), true}, BeforeStartingChoice);
}

// A dead hero gets neither healing nor sound, but his choice is still queued for a revival.
void AbilityChoices::OnPlayerNewLevel(std::int32_t heroLevel) {
    if (!_level.JourneyCtx().PlayerHp()->Dead()) {
        _level.HealPlayer(0, HealingType::LevelUp);
        AudioSystem& audio = _level.JourneyCtx().GameCtx().Audio();
        audio.PlaySound(audio.Configuration().LevelUp);
    }
    Ask({heroLevel, false}, BeforeLevelUpChoice);
}

void AbilityChoices::After(float delay, framework::Action action) {
    // Counted from the request on, so IsAnyDue holds during the wait, too.
    ++_coming;
    Add(_level.JourneyCtx().GameCtx().StartWaitAct(
        [this, action = std::move(action)] {
            --_coming;
            action();
        },
        delay));
}

void AbilityChoices::Ask(Choice choice, float delay) {
    After(delay, [this, choice] {
        _waiting.push_back(choice);
        OpenNext();
    });
}

void AbilityChoices::OpenNext() {
    if (_level.IsRunWon()) _waiting.clear();
    if (_isOpen || _waiting.empty() || _level.JourneyCtx().PlayerHp()->Dead()) return;
    const Choice choice = _waiting.front();
    _waiting.pop_front();
    _isOpen = true;
    AbilityChoiceWindow(_level, choice.HeroLevel, choice.IsStarting)
        ->Open(*this)
        .Then(*this, [this, choice](framework::Unit) {
            // Cleared first, or OpenNext below would return at once.
            _isOpen = false;
            if (choice.IsStarting) {
                // Must precede the next call, which asks the run whether another one is owed.
                _level.JourneyCtx().CommitTalentAbilityReceived();
                OfferStartingAbilities();
            }
            OpenNext();
        });
}

}  // namespace game
