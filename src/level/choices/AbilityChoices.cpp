#include "level/choices/AbilityChoices.h"

#include "configuration/rules/RowKey.h"
#include "configuration/view/AudioConfiguration.h"
#include "level/LevelCtx.h"
#include "level/choices/AbilityChoiceWindow.h"
#include "meta/IMetaContext.h"
#include "meta/achievements/AchievementStorageController.h"
#include "meta/tavern/WitchController.h"
#include "profile/IMetaState.h"
#include "profile/items/InventoryState.h"
#include "services/AudioSystem.h"
#include "services/IGameCtx.h"

namespace game {
namespace {

constexpr float BeforeStartingChoice = 1, BeforeLevelUpChoice = 0.1f;  // seconds of game time

}  // namespace

AbilityChoices::AbilityChoices(LevelCtx& level) : _level(level) {
    level.JourneyCtx().OnNewPlayerLevel.Subscribe(
        *this, [this](std::int32_t heroLevel) { OnPlayerNewLevel(heroLevel); });
    level.JourneyCtx().PlayerRevived.Subscribe(
        *this, [this] { After(BeforeLevelUpChoice, [this] { OpenNext(); }); });
}

void AbilityChoices::OfferStartingAbilities() {
    // The first one of all comes when there is somebody to try it on.
    if (_level.IsTutorial() && _level.LevelIdx() == 1 && _level.EnsureOnce("first_ability")) {
        return Ask({_level.JourneyCtx().PlayerLevel(), true}, BeforeStartingChoice);
    }
    if (_level.IsTutorial()) return;
    if (!_level.JourneyCtx().ShouldGiveTalentAbility()) {
        auto potions = _level.JourneyCtx().TakePotions();
        if (potions.empty()) return;
        return After(BeforeStartingChoice, [this, potions = std::move(potions)] { Drink(potions); });
    }
    Ask({_level.JourneyCtx().PlayerLevel(), true}, BeforeStartingChoice);
}

void AbilityChoices::OnPlayerNewLevel(std::int32_t heroLevel) {
    if (!_level.JourneyCtx().PlayerHp()->Dead()) {
        _level.HealPlayer(0, HealingType::LevelUp);
        AudioSystem& audio = _level.JourneyCtx().GameCtx().Audio();
        audio.PlaySound(audio.Configuration().LevelUp);
    }
    Ask({heroLevel, false}, BeforeLevelUpChoice);
}

void AbilityChoices::After(float delay, framework::Action action) {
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
    framework::Make<AbilityChoiceWindow>(_level, _level.Analytics(), choice.HeroLevel, choice.IsStarting)
        ->Open(*this)
        .Then(*this, [this, choice](framework::Unit) {
            _isOpen = false;
            if (choice.IsStarting) {
                _level.JourneyCtx().CommitTalentAbilityReceived();
                OfferStartingAbilities();
            }
            OpenNext();
        });
}

void AbilityChoices::Drink(const std::vector<std::string>& potions) {
    IJourneyCtx& journey = _level.JourneyCtx();
    IMetaContext& meta = journey.GameCtx().MetaContext();
    std::vector<configuration::PlayerAbilityId> gained;
    for (const std::string& name : potions) {
        const auto* pocket = meta.State().Inventory().Potions().Find(configuration::RowKey(name));
        if (!pocket) continue;
        if (const auto ability = meta.Witch().DrinkPotion(**pocket)) gained.push_back(*ability);
    }
    meta.AchievementStorage().TrackPotionUse(static_cast<std::int32_t>(gained.size()));
    for (const auto ability : gained) journey.IncreaseAbility(ability);
}

}  // namespace game
