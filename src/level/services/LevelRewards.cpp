/*
 * Drops hearts, coins and items in a room, then pays its sums out to the hero. The constructor
 * takes the stage's coins and experience, SpawnRewards puts pick-ups on the floor, and HandOut
 * gives the sums to the reward items lying there or books them directly. ReceiveReward enters a
 * reward into the journey and refreshes the score display. CountFrame has to be called every
 * frame, as IsHandedOut waits for a quiet spell as well as for the systems to finish.
 */
#include "level/services/LevelRewards.h"

#include "abilities/PlayerComponentsExtensions.h"
#include "configuration/ConfigurationExtensions.h"
#include "configuration/GameConfiguration.h"
#include "configuration/constants/Constants.h"
#include "engine/core/Numbers.h"
#include "engine/services/Platform.h"
#include "hero/PlayerView.h"
#include "level/LevelSystems.h"
#include "level/rewards/DropPlace.h"
#include "run/IJourneyCtx.h"
#include "run/level/ILevelHud.h"
#include "services/AudioSystem.h"
#include "services/IGameCtx.h"

namespace game {
namespace {

// Metres around who dropped them.
constexpr float HeartsRadius = 1.2f, ItemsRadius = 2.4f, CoinsRadius = 1, BossCoinsRadius = 2.5f;
constexpr int FramesBeforeExit = 29;
constexpr std::int32_t CoinsOfBoss = 32;

}  // namespace

// _softToDrop is computed from _game, so _game must stay declared before it in the class. Raises
// from abilities are applied to the stage's score here; what AddDroppedSoft brings later is added
// as it is.
LevelRewards::LevelRewards(ILevelCtx& level, IJourneyCtx& journey, LevelSystems& systems)
    : _level(level),
      _journey(journey),
      _game(journey.GameCtx()),
      _systems(systems),
      _softToDrop(RaisedPay(journey.CurrentStage().Score, journey.Abilities(), _game.AbilitiesService())),
      _experienceToDrop(journey.CurrentStage().Experience) {}

void LevelRewards::SpawnRewards(const glm::vec3& position, std::int32_t hearts, std::int32_t bigHearts,
                                bool enemyKilled, const RewardDefinitions& additionalDrop) {
    engine::IRandom& random = *engine::Platform::Current().Random;
    const auto& constants = _game.GameConfig().Logic().Constants;
    _systems.Experience->ResetUpdateCounter();
    _anythingDropped = true;
    SpawnHearts(position, hearts, constants.HeartsHealing, HealingType::Hearts);
    SpawnHearts(position, bigHearts, constants.BigHeartsHealing, HealingType::BigHearts);

    const auto& view = _game.GameConfig().View().Enemies;
    SpawnCoins(position, random.Range(view.DroppedRewardItemsFrom, view.DroppedRewardItemsTo), CoinsRadius);

    RewardDefinitions drop = additionalDrop;
    // The journey's planned drop is fetched for kills only and comes on top of what the caller
    // passed in.
    if (enemyKilled) {
        for (auto& planned : _journey.GetDropForKilledEnemy()) drop.push_back(std::move(planned));
    }
    for (const RewardDefinition& reward : drop) {
        const glm::vec3 place = FindDropPlace(position, ItemsRadius, random);
        _systems.RewardItems->SpawnRewardItem(
            place, reward,
            _level.StartVisualEffectActivity(
                view.RewardItemEffect, {.Position = place, .Rotation = configuration::Constants::Up}, {}));
    }
}

void LevelRewards::SpawnCoinsOfBoss(const glm::vec3& position) {
    // Leaves _anythingDropped alone, so these coins by themselves do not entitle the room to the
    // direct booking in HandOut.
    SpawnCoins(position, CoinsOfBoss, BossCoinsRadius);
}

// Pictures only: what they are worth is the stage's.
void LevelRewards::SpawnCoins(const glm::vec3& position, std::int32_t count, float width) {
    const auto& stage = _journey.CurrentStage();
    if (_level.IsTutorial() || (stage.Score <= 0 && stage.Experience <= 0)) return;
    engine::IRandom& random = *engine::Platform::Current().Random;
    // Even a count of 0 yields one coin once the stage has something to pay.
    for (std::int32_t i = 0; i < std::max(1, count); ++i) {
        _systems.RewardItems->SpawnRewardItem(FindDropPlace(position, width, random),
                                              ExperienceRewardDefinition(), nullptr);
    }
}

void LevelRewards::SpawnHearts(const glm::vec3& position, std::int32_t count, std::int32_t hp,
                               HealingType type) {
    engine::IRandom& random = *engine::Platform::Current().Random;
    for (std::int32_t i = 0; i < count; ++i) {
        const glm::vec3 first = FindDropPlace(position, HeartsRadius, random);
        // The second search starts from the first result, so a heart can land further from the
        // body than HeartsRadius.
        _systems.HealingItems->SpawnHealingItem(hp, FindDropPlace(first, HeartsRadius, random), type);
    }
}

void LevelRewards::AddDroppedSoft(std::int32_t soft) {
    // Saturated addition stops at the limit of int32 instead of wrapping round to a negative sum.
    _softToDrop = engine::AddSaturated(_softToDrop, soft);
    _anythingDropped = true;
}

// Meant to run once per room: the sums are not cleared, so a second call could book them again.
void LevelRewards::HandOut() {
    _quietFrames = 0;
    const bool coinsGotIt = _systems.RewardItems->StartReceiveRewardActivity(_softToDrop, _experienceToDrop);
    // With no coins to carry the sums they are booked at once, unless nothing was dropped or this
    // is the tutorial.
    if (!coinsGotIt && _anythingDropped && !_level.IsTutorial()) {
        ReceiveReward(ExperienceRewardDefinition{_experienceToDrop, _softToDrop});
    }
    _systems.HealingItems->EnforceHealingReceive();
}

void LevelRewards::CompleteHandOut() {
    _systems.RewardItems->Complete();
    _systems.HealingItems->Complete();
    _systems.Experience->Complete();
}

// Meaningful only after HandOut, which sets the counter to 0. From there 29 calls of CountFrame
// are not enough; the 30th makes this true if all three systems are idle by then.
bool LevelRewards::IsHandedOut() const {
    return !_systems.RewardItems->InProgress().Get() && !_systems.HealingItems->InProgress().Get() &&
           !_systems.Experience->InProgress().Get() && _quietFrames > FramesBeforeExit;
}

void LevelRewards::ReceiveReward(const RewardDefinition& reward) {
    // Must come first, since UpdateScoreView reads the total back from the journey.
    _journey.ReceiveReward(reward);
    if (const auto* coin = std::get_if<ExperienceRewardDefinition>(&reward)) {
        _systems.Experience->IncreaseExperience(coin->Experience);
        _quietFrames = 0;
        UpdateScoreView();
    }
}

void LevelRewards::HealPlayer(float amount, HealingType type) {
    const auto& bonus = *_journey.PlayerHealingBonus();
    // The flat bonus is added before the multiplier: 10 with a bonus of 3 and a multiplier of 0.25
    // gives 13 * 1.25 = 16.25, so 16. A result below 1 heals nothing and makes no sound.
    const std::int32_t hp =
        engine::Floor((amount + bonus.GetAbsoluteValue(type)) * (1 + bonus.GetMultiplier(type)));
    if (hp < 1) return;
    _journey.HealPlayer(hp);
    AudioSystem& audio = _game.Audio();
    if (type != HealingType::LevelUp) audio.PlaySound(audio.Configuration().Healing);
    _systems.ScrollingCombatText->StartScrollingHealingTextActivity(_level.PlayerRectTransformRefComp(), hp);

    const auto& hero = _level.PlayerPivotRefComp().Val;
    const auto* view = hero ? hero->GetComponentInParent<PlayerView>() : nullptr;
    // The healing is already booked; without a hero or his view only the visual effect is left
    // out.
    if (!view) return;
    const std::string& effect = type == HealingType::Bloodthrist && !view->HealEffectBloodthrist.empty()
                                    ? view->HealEffectBloodthrist
                                    : view->HealEffect;
    if (effect.empty()) return;
    // One after the other, however many hearts arrive at once.
    _level.QueueActivity("PLAYER", [this, hero, effect, offset = view->HealEffectOffset]() -> EndingActivity {
        // May run after HealPlayer has returned, hence the captured copies of hero, effect and
        // offset.
        return _level.StartVisualEffectActivity(
            effect, {.Parent = hero, .Position = offset, .Rotation = configuration::Constants::Up}, {});
    });
}

Activity LevelRewards::StartPlayerShieldActivity(float duration) {
    const Activity shield = _systems.PlayerShield->StartPlayerShieldActivity(
        _level.PlayerPivotRefComp().Val, _journey.PlayerIgnoreDamageComp(), duration);
    // Ties the shield to the level's owner, so it ends with him even if the caller never disposes
    // of it.
    return framework::DisposeWith(shield, _level.Owner());
}

void LevelRewards::UpdateScoreView() { _level.Hud().ShowCoins(_journey.CompletionReward().SoftCurrency); }

}  // namespace game
