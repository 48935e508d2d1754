#include "journey/JourneyCtx.h"

#include <algorithm>

#include "abilities/AbilityParameters.h"
#include "abilities/IAbilitiesService.h"
#include "combat/feedback/ScrollingCombatTextViewV2.h"
#include "combat/feedback/VisualEffectView.h"
#include "configuration/ConfigurationExtensions.h"
#include "configuration/GameConfiguration.h"
#include "configuration/constants/Constants.h"
#include "configuration/constants/Layers.h"
#include "configuration/rules/LogicalConfiguration.h"
#include "configuration/rules/RowKey.h"
#include "engine/core/Log.h"
#include "engine/core/Numbers.h"
#include "engine/physics/Physics.h"
#include "engine/services/Platform.h"
#include "framework/services/ResourceLoaderSrv.h"
#include "framework/services/SceneLoaderSrv.h"
#include "framework/services/TemplateSpawnerSrv.h"
#include "journey/StageLayouts.h"
#include "level/LevelCtx.h"
#include "level/LevelSceneView.h"
#include "level/hud/HudView.h"
#include "level/layout/LevelObjectsConfig.h"
#include "meta/IMetaContext.h"
#include "meta/analytics/IAnalyticsController.h"
#include "meta/common/IMetaCommonController.h"
#include "meta/items/IItemGeneratorService.h"
#include "meta/journey/CompletedJourney.h"
#include "meta/journey/IIRaidAbilityModController.h"
#include "meta/journey/RunRewards.h"
#include "meta/player/IPlayerComputeState.h"
#include "meta/quests/IDailyQuestsController.h"
#include "meta/tutorial/ITutorialController.h"
#include "profile/IMetaState.h"
#include "profile/battlepass/IBattlePassState.h"
#include "profile/currency/IExperienceState.h"
#include "profile/heroes/HeroState.h"
#include "profile/heroes/IHeroesState.h"
#include "profile/talents/ITalentsState.h"
#include "profile/talents/TalentEntry.h"
#include "services/AudioSystem.h"
#include "services/GameProgressSaveService.h"
#include "services/IGameCtx.h"
#include "services/IRootCtx.h"

namespace game {

using configuration::GameDifficulty;
using configuration::RowKey;
using framework::Make;
using framework::Unit;
using Quest = configuration::DQParameterAmount;

namespace {

const configuration::RaidsConfiguration::Raid& ChapterOf(const IGameCtx& game, const std::string& raid) {
    if (const auto* chapter = configuration::FindRaid(game.GameConfig().Logic(), raid)) return *chapter;
    throw engine::GameError("There is no chapter " + raid);
}

const configuration::EventsReworkTable::EventsRework* FindEvent(const IGameCtx& game,
                                                                const std::string& event) {
    for (const auto& [name, row] : game.GameConfig().Logic().EventsRework.EventsRework) {
        if (RowKey(name) == RowKey(event)) return &row;
    }
    return nullptr;
}

bool IsElemental(configuration::PlayerAbilityId ability) {
    using enum configuration::PlayerAbilityId;
    return ability == PoisonTouch || ability == Blaze || ability == Freeze || ability == Bolt;
}

// How much more materials a player of this level finds.
float DropFactor(const IGameCtx& game, const configuration::RaidsConfiguration::Raid& chapter) {
    if (chapter.DropMultiplier <= 0) return 1;
    return chapter.DropMultiplier * static_cast<float>(game.MetaContext().State().Experience().Level().Get());
}

}  // namespace

// ---- the run's start ----

JourneyCtx::JourneyCtx(IGameCtx& game, JourneyStart start, framework::Action openMainMenu,
                       StartJourney startJourney)
    : AFsmNodeCtx(game),
      HeroComponents(game),
      _game(game),
      _start(std::move(start)),
      _openMainMenu(std::move(openMainMenu)),
      _startJourney(std::move(startJourney)),
      _chapter(ChapterOf(game, _start.Raid)),
      _event(_start.Event.empty() ? nullptr : FindEvent(game, _start.Event)),
      _stages(configuration::StagesOf(_chapter, _start.GameDifficulty)),
      _runId(engine::NewUuid(*engine::Platform::Current().Random)),
      _startLevelIdx(_start.LevelIdx),
      _drop(_chapter, _start.GameDifficulty, game, DropFactor(game, _chapter), !_start.Event.empty()),
      _effects(Add(Make<SceneObjectPool<VisualEffectView>>(
          "[VisualEffects]",
          [](VisualEffectView& effect, const Pose&, engine::SceneObject*) {
              effect.Owner().SetLayerRecursively(configuration::Constants::Layers::LayerVFX);
          },
          [](VisualEffectView& effect) { effect.Stop(); }))),
      _numbers(Add(Make<SceneObjectPool<ScrollingCombatTextViewV2>>("[ScrollingCombatText]"))),
      _dialogs(*this),
      _fsmNodeFactory(*this) {
    if (!_start.Event.empty() && !_event) throw engine::GameError("There is no event " + _start.Event);
    auto& meta = game.MetaContext();
    meta.DailyQuests().IncrementParameter(_event ? Quest::EVENTS_START : Quest::RAIDS_START);
    ResetCollisionLayers();
    Reset(true);
    if (_start.SavedState) {
        Restore(*_start.SavedState);
    } else if (!IsTutorial()) {
        TrackStart();
    }
    if (meta.State().Tutorial().Reached(TutorialStep::CoreTutorialCompleted).Get()) {
        meta.Tutorial().Reach(TutorialStep::CoreTutorialFullCompleted);
    }
    const auto own = meta.State().Heroes().SelectedHero().Get()->SpecialAbility();
    if (IsElemental(own)) _lastElementalAbility = own;
    game.Audio().PlayCoreMusic();
}

// Abilities of an earlier run may have let the hero walk through these.
void JourneyCtx::ResetCollisionLayers() {
    using namespace configuration::Constants::Layers;
    auto& world = engine::Physics::Get();
    world.SetCollides(LayerPlayer, LayerWall, true);
    world.SetCollides(LayerPlayer, LayerWater, true);
}

void JourneyCtx::Reset(bool resetTalentReceived) {
    _playerLevel = 1;
    _xp.Val = 0;
    _extraLife = _reviveTryUsed = false;
    PlayerIgnoreDamageComp()->IgnoreDamage = false;
    Inventory().Reset(_game.MetaContext().Player().Abilities());
    ResetCharacter(false);
    _drop.Reset();
    _reward = {};
    _completedLevels.clear();
    _duration = 0;
    _firstDeathLevelIndex = -1;
    _achievements.clear();
    if (resetTalentReceived) _startAbilitiesReceived = 0;
}

void JourneyCtx::TrackStart() {
    auto& meta = _game.MetaContext();
    if (_chapter.Index >= 0) {
        meta.Analytics().OnRaidStarted(_chapter.Index, GameDifficulty());
    } else if (EventIndex() >= 0) {
        meta.Analytics().OnEventStarted(EventIndex());
    }
    if (GameDifficulty() != configuration::GameDifficulty::Normal) {
        meta.DailyQuests().IncrementParameter(Quest::HARD_MODE_START);
    }
}

// ---- saving and going on ----

void JourneyCtx::SaveState() {
    if (IsTutorial()) return;
    JourneyProgressState run;
    run.Raid = RowKey(_start.Raid);
    if (_event) run.Event = _start.Event;
    run.LevelIndex = _currentLevelIndex + 1;
    run.CompletedLevels = _completedLevels;
    if (!_tilesets.SelectedTileSet.empty()) run.Tileset = _tilesets.SelectedTileSet;
    if (!_tilesets.SelectedAward.empty()) run.SelectedAwardInEvent = _tilesets.SelectedAward;
    run.PlayerHp = PlayerHp()->Hp();
    run.PlayerExtraLife = _extraLife;
    run.PlayerReviveUsed = _reviveTryUsed;
    run.PlayerExperience = _xp.Val;
    run.PlayerLevel = _playerLevel;
    run.StartAbilityReceived = _startAbilitiesReceived;
    run.GameDifficulty = GameDifficulty();
    run.AbilityState = Inventory().Store();
    run.RewardState = _reward;
    run.State = _drop.Store();
    run.Duration = _duration;
    run.FirstDeathLevelIndex = _firstDeathLevelIndex;
    run.AchievementCounters = _achievements;
    run.RunId = _runId;
    _game.GameProgressSaveService().Store(run);
}

void JourneyCtx::Restore(const JourneyProgressState& run) {
    _currentLevelIndex = _startLevelIdx = run.LevelIndex;
    _completedLevels = run.CompletedLevels;
    _extraLife = run.PlayerExtraLife;
    _reviveTryUsed = run.PlayerReviveUsed;
    _startAbilitiesReceived = run.StartAbilityReceived;
    _playerLevel = std::max(1, run.PlayerLevel);
    _xp.Val = run.PlayerExperience;
    Inventory().Restore(run.AbilityState);
    _reward = run.RewardState;
    for (const auto ability : Inventory().GetAbilitiesList()) {
        if (IsElemental(ability)) _lastElementalAbility = ability;
    }
    _tilesets.SelectedTileSet = run.Tileset.value_or("");
    _tilesets.SelectedAward = run.SelectedAwardInEvent.value_or("");
    _drop.Restore(run.State);
    _duration = run.Duration;
    _firstDeathLevelIndex = run.FirstDeathLevelIndex;
    _achievements = run.AchievementCounters;
    if (run.RunId) _runId = *run.RunId;
    ResetCharacter(false);
    PlayerHp()->SetHp(std::clamp(run.PlayerHp, 1, PlayerHp()->MaxHp()));
}

void JourneyCtx::Abandon(const std::string& why) {
    engine::Log::Error(why);
    _game.GameProgressSaveService().SetAside();
    // Not from within the machine's own step.
    _game.RootCtx().SkipFrames(1).Then(framework::Bound(this, [this](Unit) { _openMainMenu(); }));
}

// ---- from room to room ----

std::shared_ptr<framework::IFsmNode> JourneyCtx::CreateCtxFsmNode() {
    const auto machine = AFsmNodeCtx::CreateCtxFsmNode();
    _machine = machine;
    return machine;
}

const configuration::RaidsTable::Stage& JourneyCtx::CurrentStage() const {
    return _stages.at(static_cast<std::size_t>(_currentLevelIndex));
}

std::int32_t JourneyCtx::StageToPlay(std::int32_t levelIdx) const {
    const auto count = static_cast<std::int32_t>(_stages.size());
    if (levelIdx < 0 || levelIdx >= count) return -1;
    const bool starting = configuration::Constants::Level::IsStarting(_stages[std::size_t(levelIdx)].Type);
    if (!starting || ShouldGiveTalentAbility()) return levelIdx;
    return levelIdx + 1 < count ? levelIdx + 1 : -1;
}

std::string JourneyCtx::PickLayout(const std::string& wished) {
    auto& random = *engine::Platform::Current().Random;
    if (HasTilesets() && !_tilesets.SelectedTileSet.empty()) {
        const TilesetBlock block(_game.GameConfig().Logic().EventsRework, *_event, _tilesets.SelectedTileSet);
        _tilesets.LevelsBeforeChange = block.LevelsLeft(_currentLevelIndex);
        if (wished.empty()) return block.PickLayout(CurrentStage(), random);
    }
    return game::PickLayout(CurrentStage(), _completedLevels, wished, random);
}

void JourneyCtx::LoadLevel(std::int32_t levelIdx, const std::string& layout,
                           framework::Callback<void(std::int32_t)> levelDone,
                           framework::Callback<void(const MakeLevel&)> onComplete) {
    if (levelIdx == 0) levelIdx = std::exchange(_startLevelIdx, 0);
    levelIdx = StageToPlay(levelIdx);
    if (levelIdx < 0) return Abandon("Level index is out of range");
    _currentLevelIndex = levelIdx;
    const auto name = PickLayout(layout);
    _completedLevels.push_back(name);

    const auto& row = _game.GameConfig().Logic().Raids.Levels.at(name);
    auto room =
        _game.ResourceLoaderSrv().LoadAsset<LevelObjectsConfig>(RowKey(row.LevelObjectsConfig), "layouts");
    if (!room) return Abandon("The room of " + name + " is missing");
    _game.SceneLoaderSrv().LoadScene<LevelSceneView>(
        "Level", framework::Bound(this, [this, &row, room, levelDone, onComplete](
                                            engine::Handle<LevelSceneView> view,
                                            std::shared_ptr<framework::IDisposable> scene) {
            onComplete([&]() -> std::shared_ptr<framework::INodeContext> {
                auto level = Make<LevelCtx>(
                    *this,
                    LevelStart{
                        .LevelIdx = _currentLevelIndex,
                        .Level = row,
                        .Stage = CurrentStage(),
                        .Scene = view,
                        .ViewDisposable = scene,
                        .Layout = room,
                        .Hud = SpawnHud(*view),
                        .LevelDone = framework::Bound(
                            this, [this, levelDone](std::int32_t level) { OnLevelWon(level, levelDone); }),
                        .CompleteJourney = framework::Bound(this, [this](bool won) { Finish(won); }),
                        .ExitToMainMenu = framework::Bound(this, [this] { Exit(); })});
                _level = level;
                return level;
            });
        }));
}

engine::Handle<HudView> JourneyCtx::SpawnHud(LevelSceneView& scene) const {
    const auto& hud = _game.GameConfig().View().Hud.View;
    return _game.TemplateSpawnerSrv().SpawnObjectSync<HudView>(hud.Get()->Prototype(), &scene.Owner(), {});
}

void JourneyCtx::ResetToLevel(std::int32_t index, bool fullReset, const std::string& layout) {
    _machine->Dispatch(JourneyNodeFactory::ResetToLevel(index, fullReset, layout));
}

void JourneyCtx::BehindLoader(framework::Action next) {
    _game.RootCtx().ShowLoader().Then(framework::Bound(this, [next](Unit) { next(); }));
}

void JourneyCtx::OnLevelWon(std::int32_t levelIdx, const framework::Callback<void(std::int32_t)>& levelDone) {
    if (levelIdx + 1 >= static_cast<std::int32_t>(_stages.size())) {
        return IsTutorial() ? EndTutorial() : Finish(true);
    }
    const framework::Action next = framework::Bound(this, [this, levelDone, levelIdx] {
        SaveState();
        BehindLoader([levelDone, levelIdx] { levelDone(levelIdx); });
    });
    if (HasTilesets() && _tilesets.LevelsBeforeChange < 1) {
        OnEventTilesetChange.Raise(next);
    } else {
        next();
    }
}

void JourneyCtx::EndTutorial() {
    auto& meta = _game.MetaContext();
    meta.Tutorial().Reach(TutorialStep::CoreTutorialCompleted);
    meta.Save();
    BehindLoader([this] {
        _startJourney(configuration::FirstRaid(_game.GameConfig()), configuration::GameDifficulty::Normal);
    });
}

// ---- the run's end ----

void JourneyCtx::Finish(bool completed) {
    if (_results) return;
    // The profile first: a game that is closed in between then knows that the run has been counted.
    CompleteJourney(completed);
    _game.GameProgressSaveService().Reset();
    OnJourneyCompleted.Raise(completed);
}

JourneyCompletionResults JourneyCtx::CompleteJourney(bool completed) {
    if (_results) return *_results;
    engine::Log::Info(completed ? "The run is won" : "The run is lost");
    auto& meta = _game.MetaContext();
    const auto& taken = Inventory().GetAbilitiesList();
    if (_chapter.Index >= 0) {
        meta.Analytics().OnRaidEnded(_chapter.Index, GameDifficulty(), _currentLevelIndex, completed, taken,
                                     _duration);
        meta.RaidAbilityMod().OnRaidEnded(_chapter.Index, completed);
    } else if (EventIndex() >= 0) {
        meta.Analytics().OnEventEnded(EventIndex(), _currentLevelIndex, completed, taken, _start.Event);
    }
    const auto committed =
        meta.Common().CommitCompletedJourney({.RunId = _runId,
                                              .Chapter = _chapter.Name,
                                              .LevelIndex = _currentLevelIndex,
                                              .Rewards = _reward,
                                              .MobsKilled = _drop.EnemiesKilled(),
                                              .CurrentLevelMobsKilled = _drop.CurrentLevelEnemiesKilled(),
                                              .Completed = completed,
                                              .Difficulty = GameDifficulty(),
                                              .Duration = _duration,
                                              .FirstDeathLevelIndex = _firstDeathLevelIndex,
                                              .AchievementCounters = _achievements});
    if (!committed) engine::Log::Error("The run was not counted: " + engine::ToText(committed.Why()));
    _results = committed ? *committed : JourneyCompletionResults{.Chapter = _chapter.Name};
    return *_results;
}

void JourneyCtx::Exit() {
    BehindLoader([this] { OpenMainMenu(); });
}

void JourneyCtx::OpenMainMenu() {
    _game.GameProgressSaveService().Reset();
    _openMainMenu();
}

void JourneyCtx::TrackJourneyExited() {
    auto& analytics = _game.MetaContext().Analytics();
    const auto& taken = Inventory().GetAbilitiesList();
    if (_chapter.Index >= 0) {
        analytics.OnRaidExited(_chapter.Index, GameDifficulty(), _currentLevelIndex, taken);
    } else if (EventIndex() >= 0) {
        analytics.OnEventExited(EventIndex(), _currentLevelIndex, taken);
    }
}

// ---- the hero ----

bool JourneyCtx::IsTutorial() const { return configuration::IsTutorial(_chapter.Name); }

void JourneyCtx::IncreaseAbility(PlayerAbilityId ability) {
    Inventory().IncreaseAbility(ability, 1);
    UpdatePlayerCharacteristics(_game.AbilitiesService().GetCharacteristicsAffectedByAbility(ability));
    if (IsElemental(ability)) _lastElementalAbility = ability;
    AbilityAdded.Raise(ability);
}

bool JourneyCtx::ShouldGiveTalentAbility() const {
    const auto& profile = _game.MetaContext().State();
    return _startAbilitiesReceived < profile.Talents().Get(configuration::Talent::Glory).Level().Get() +
                                         profile.BattlePass().BonusAbility().Get();
}

std::int32_t JourneyCtx::GetExperienceNeededToNextPlayerLevel() const {
    const auto& levels = _game.GameConfig().Logic().Constants.PlayerCoreLevels;
    if (levels.size() < 2) return 0;
    const auto at = std::clamp<std::size_t>(static_cast<std::size_t>(_playerLevel), 1, levels.size() - 1);
    return levels[at] - levels[at - 1];
}

std::int32_t JourneyCtx::IncreasePlayerExperience(std::int32_t experience) {
    const auto gained = engine::Round(static_cast<float>(experience) * ExperienceMultiplier());
    if (gained < 1) return 0;
    _xp.Val = engine::AddSaturated(_xp.Val, gained);
    const auto& levels = _game.GameConfig().Logic().Constants.PlayerCoreLevels;
    if (levels.empty()) return 0;

    const auto* clever =
        _game.AbilitiesService().GetParameters<CleverParameters>(PlayerAbilityId::Clever, Inventory());
    const auto highest =
        std::clamp(engine::AddSaturated(_chapter.MaximumLevel, clever ? clever->MaxLevel : 0), 1,
                   static_cast<std::int32_t>(levels.size()));
    if (_playerLevel + 1 > highest) {
        _xp.Val = levels[static_cast<std::size_t>(highest - 1)];
        return 0;
    }
    if (_xp.Val < levels[static_cast<std::size_t>(_playerLevel)]) return gained;
    ++_playerLevel;
    UpdateHealth();
    OnNewPlayerLevel.Raise(_playerLevel);
    return gained;
}

void JourneyCtx::HealPlayer(std::int32_t hp) {
    auto& health = *PlayerHp();
    if (health.Hp() > 0) health.SetHp(std::min(health.MaxHp(), engine::AddSaturated(health.Hp(), hp)));
}

void JourneyCtx::Revive(framework::Action onRevive, bool ignoreDamage) {
    const auto protection = PlayerIgnoreDamageComp();
    if (ignoreDamage && !protection->IgnoreDamage) {
        protection->Time = _game.GameConfig().Logic().Constants.PlayerDamageCoolDownTime;
        protection->IgnoreDamage = true;
        Add(_game.StartWaitAct([protection] { protection->IgnoreDamage = false; }, protection->Time));
    }
    if (onRevive) onRevive();
    PlayerRevived.Raise();
    ResetCharacter(false);
}

bool JourneyCtx::UseExtraLife(framework::Action onUse) {
    if (!std::exchange(_extraLife, false)) return false;
    if (onUse) onUse();
    return true;
}

bool JourneyCtx::TryUseRevive() {
    if (std::exchange(_reviveTryUsed, true)) return false;
    ++_revived;
    return true;
}

void JourneyCtx::TrackPlayerFirstDeath(std::int32_t levelIdx) {
    if (_firstDeathLevelIndex < 0) _firstDeathLevelIndex = levelIdx;
}

void JourneyCtx::IncrementAchievementCounter(configuration::AdditionalDamageTarget kind) {
    using configuration::AdditionalDamageTarget;
    switch (kind) {
        case AdditionalDamageTarget::Flying:
            return IncrementAchievementCounter(CoreAchievementCounter::Flying);
        case AdditionalDamageTarget::Ground:
            return IncrementAchievementCounter(CoreAchievementCounter::Ground);
        case AdditionalDamageTarget::Melee: return IncrementAchievementCounter(CoreAchievementCounter::Melee);
        case AdditionalDamageTarget::Ranged:
            return IncrementAchievementCounter(CoreAchievementCounter::Ranged);
        case AdditionalDamageTarget::Boss: return IncrementAchievementCounter(CoreAchievementCounter::Boss);
        default: return;  // nothing is counted for these
    }
}

void JourneyCtx::ReceiveReward(const RewardDefinition& reward) {
    using namespace configuration::Constants;
    const auto* gems = std::get_if<HardCurrencyRewardDefinition>(&reward);
    if (!gems || gems->Dropped) return Book(_reward, reward, _game.ItemGeneratorService());
    const bool normal = GameDifficulty() == configuration::GameDifficulty::Normal;
    const std::string source = _chapter.Index < 0 ? AssetSource::EVENT
                               : normal           ? AssetSource::RAID
                                                  : AssetSource::HARDMODE;
    _game.MetaContext().Common().AddHardCurrency(gems->Count, source, "");
}

}  // namespace game
