#include "level/LevelCtx.h"

#include "combat/traps/FlamethrowerContext.h"
#include "configuration/ConfigurationExtensions.h"
#include "configuration/GameConfiguration.h"
#include "configuration/constants/Constants.h"
#include "configuration/constants/Layers.h"
#include "configuration/view/AudioConfiguration.h"
#include "configuration/view/SampleOf.h"
#include "engine/core/Text.h"
#include "engine/services/Platform.h"
#include "framework/nodes/CtxNodeScope.h"
#include "framework/nodes/NodeFactories.h"
#include "framework/services/ILocalizationService.h"
#include "framework/services/TemplateSpawnerSrv.h"
#include "hero/PlayerCtx.h"
#include "hero/PlayerView.h"
#include "hero/pets/PetContext.h"
#include "level/BossFarewell.h"
#include "level/LevelSceneView.h"
#include "level/triggers/WaveLine.h"
#include "meta/IMetaContext.h"
#include "meta/player/PlayerComputeState.h"
#include "profile/IMetaState.h"
#include "profile/chapters/ChaptersProgressionState.h"
#include "profile/currency/CurrencyState.h"
#include "profile/heroes/HeroesState.h"
#include "profile/items/EquipmentState.h"
#include "run/RunWindows.h"
#include "services/AudioSystem.h"
#include "services/IGameCtx.h"
#include "services/IRootCtx.h"
#include "ui/screen/ShopWindows.h"

namespace game {

using framework::CtxNodeScope;
using framework::Make;

namespace {

// The tutorial's first level is led step by step.
constexpr const char* SpecialTutorialLevel = "Tutor_C_Level1";

}  // namespace

LevelCtx::LevelCtx(IJourneyCtx& journey, LevelStart start)
    : ASimpleNodeCtx(journey),
      LevelTargets(_systems),
      LevelProjectiles(*this, journey, _systems),
      LevelEffects(_systems, journey.GameCtx().GameConfig(), start.Hud, start.Scene->MainCamera),
      LevelMovement(_systems, _room, journey.GameCtx()),
      LevelStates(_systems),
      LevelRewards(*this, journey, _systems),
      _journey(journey),
      _start(std::move(start)),
      _hazards(Add(Make<framework::CompositeDisposable>())),
      _room(*_start.Scene, *_start.Layout, _start.Place.get()),
      _hud(Add(Make<LevelHudController>(*this, _start.Hud))),
      _systems(*this, *_hud, _start),
      _camera(*this, _room, _start, *_systems.CameraFollow),
      _enemies(Add(Make<LevelEnemies>(*this, _room, _systems))),
      _analytics(Add(Make<LevelAnalytics>(*this))),
      _course(Add(Make<LevelCourse>(*this, *_analytics, _start))),
      _visitors(Add(Make<LevelVisitors>(*this))),
      _choices(Add(Make<AbilityChoices>(*this))),
      _portals(_room.Pivot(), _hero, *this),
      _lights(Add(Make<RoadLights>(*this, _room.Pivot()))) {
    IRootCtx& root = journey.GameCtx().RootCtx();
    Add(std::exchange(_start.ViewDisposable, nullptr));
    root.OnRealtimeUpdateEvent.Subscribe(*this, [this](float) { FollowWindow(); });
    root.OnUpdateEvent.Subscribe(*this, [this](float deltaTime) { Update(deltaTime); });
    root.OnLateUpdateEvent.Subscribe(*this, [this](float deltaTime) { _portals.Update(deltaTime); });
    _enemies->HealthChanged.Subscribe(
        *this, [this] { _hud->UpdateCompletionView(_enemies->HealthLeft(), _enemies->TotalHealth()); });
    _enemies->NobodyCame.Subscribe(*this, [this] {
        if (_tutorial) _tutorial->OnEnemyGone();
        _course->CheckSoon();
    });
    _enemies->BossReturned.Subscribe(*this, [this] { _hud->StartBoss(); });

    PrepareGates();
    if (IsAngelLevel()) _visitors->InviteAngel();
    if (IsAngelLevel() || (IsStartingLevel() && !IsTutorial())) _course->OpenGates();
    _choices->OfferStartingAbilities();
    journey.ResetCurrentLevelMobsKilled();
    UpdateScoreView();
    root.HideSplash();
    root.HideLoader();
}

// ---- facts ----

bool LevelCtx::IsBossLevel() const { return configuration::Constants::Level::IsBoss(_start.Stage.Type); }
bool LevelCtx::IsAngelLevel() const { return configuration::Constants::Level::IsAngel(_start.Stage.Type); }
bool LevelCtx::IsStartingLevel() const {
    return configuration::Constants::Level::IsStarting(_start.Stage.Type);
}
bool LevelCtx::IsTutorial() const { return configuration::IsTutorial(_journey.CurrentChapterConfig().Name); }
bool LevelCtx::IsSpecialTutorial() const {
    return IsTutorial() && engine::SameIgnoringCase(_start.Level.Name, SpecialTutorialLevel);
}

bool LevelCtx::IsLastLevel() const {
    return static_cast<std::size_t>(LevelIdx()) + 1 >= _journey.Stages().size();
}

bool LevelCtx::IsCleared() {
    const bool isFightOver = IsStartingLevel() || !_systems.Waves->HasMoreWaves();
    return _enemies->IsEmpty() && isFightOver && (!_tutorial || _tutorial->Completed());
}

framework::Promise<bool> LevelCtx::EnsureHaveEnoughGems(framework::IDisposeProvider& opener,
                                                        std::int32_t gems) {
    const auto& owned = GameCtx().MetaContext().State().Currency().Hard();
    if (owned.Get() >= gems) return framework::Promise<bool>::Resolved(true);
    const auto standing = Hud().HoldPause();
    opener.AddDisposable(standing);
    return MoreGemsWindow(*this, GameCtx())->Open(opener).Then([standing, owned, gems](bool) {
        standing->Dispose();
        return owned.Get() >= gems;
    });
}

StartEffect LevelCtx::EffectStarter() {
    return [this](const std::string& effect, const EffectPlace& place, std::optional<float> duration) {
        return StartVisualEffectActivity(effect, place, duration);
    };
}

// ---- preparing ----

void LevelCtx::PrepareGates() {
    const auto& gates = _room.Gates();
    if (!gates) return;
    if (gates->LevelNumber && LevelIdx() > 0 && !IsTutorial()) {
        gates->LevelNumber->SetText(std::to_string(LevelIdx()));
    }
    const auto& stages = _journey.Stages();
    const auto next = std::min(static_cast<std::size_t>(LevelIdx()) + 1, stages.size() - 1);
    if (gates->BossGate && configuration::Constants::Level::IsBoss(stages[next].Type)) {
        gates->BossGate->SetActive(true);
    }
}

// ---- who is in it ----

std::shared_ptr<framework::Node> LevelCtx::CreateCtxNode() {
    return NodeFactories().CreateNode([this] {
        const auto scope = Make<framework::NodeScope>();
        // Enemies that end with the level don't blow up.
        scope->OnFinish([this] { _systems.EnemySuicide->Dispose(); });
        try {
            SpawnPlayer(*scope);
        } catch (const std::exception& error) {
            _start.Abandon(std::string("The hero can't come: ") + error.what());
            return scope;
        }
        SpawnPets(*scope);
        if (!IsStartingLevel()) StartFight();

        std::vector<FlamethrowerView*> flamethrowers;
        _room.Pivot().GetComponentsInChildren(flamethrowers);
        for (FlamethrowerView* view : flamethrowers) {
            scope->AddCtxNode(Make<FlamethrowerContext>(*this, view));
        }
        _journey.OnJourneyCompleted.Subscribe(
            *scope, [this](bool completed) { JourneyEndWindow(*this, completed)->Open(*this); });
        _journey.OnEventTilesetChange.Subscribe(*scope, [this](framework::Action onChosen) {
            const auto standing = _hud->HoldPause();
            EventWayWindow(*this, _journey)->Open(*this).Then([standing, onChosen](framework::Unit) {
                standing->Dispose();
                onChosen();
            });
        });
        scope->AddChild(StartPauseMenu(*this));
        _analytics->StartTrackFPS();
        return scope;
    });
}

void LevelCtx::SpawnPlayer(framework::ANodeScope& scope) {
    const IGameCtx& game = _journey.GameCtx();
    const auto& view = game.GameConfig().View().Player;
    const auto& state = game.MetaContext().State();
    const auto weapon = state.Equipment().ActualWeapon();
    const auto armor = state.Equipment().In(EquipmentSlot::Armor).Get();
    const auto& template_ =
        configuration::GetPlayerView(view, state.Heroes().SelectedHero().Get()->Configuration().View,
                                     armor ? armor->Configuration().ArmorView : "");
    const auto* sample = configuration::SampleOf<PlayerView>(template_);
    if (!sample) throw engine::GameError(template_.Path() + " is broken");
    const auto figure = game.TemplateSpawnerSrv().SpawnObjectSync<PlayerView>(
        sample->Owner(), &_start.Scene->Owner(), {_start.Scene->PlayerSpawnPoint->Position()});
    if (const auto* shown = FindWeaponView(view.PlayerWeaponConfig, weapon->Configuration().WeaponView)) {
        EquipWeapon(*figure, *shown);
    }
    const auto hero = Make<PlayerCtx>(*this, figure);
    scope.AddChild(Make<CtxNodeScope>(hero)
                       ->AddChild(hero->CreateUIRectFollowNode())
                       ->AddChild(hero->CreateHpBarNode())
                       ->AddChild(hero->StartCameraFollowAct())
                       ->AddChild(hero->StartDefaultGroundEffect())
                       ->AddChild(hero->StartPushEnemiesActivity())
                       ->AddChild(hero->StartHitHandlerAct([this] { OnPlayerKilled(true); }))
                       ->AddChild(hero->StartPathTargetAct()));
}

void LevelCtx::SpawnPets(framework::ANodeScope& scope) {
    constexpr float Distance = 2;  // metres beside the hero
    const IGameCtx& game = _journey.GameCtx();
    const auto& player = game.MetaContext().Player();
    const glm::vec3 hero = _start.Scene->PlayerSpawnPoint->Position();
    float side = -Distance;
    for (const auto& pet : {player.Pet1(), player.Pet2()}) {
        const auto* sample = pet ? configuration::SampleOf<PetView>(configuration::GetPetView(
                                       game.GameConfig().View().Pets, pet->Configuration.View))
                                 : nullptr;
        if (sample) {
            const auto figure = game.TemplateSpawnerSrv().SpawnObjectSync<PetView>(
                sample->Owner(), &_start.Scene->Owner(), {hero + glm::vec3(side, 0, 0)});
            scope.AddCtxNode(Make<PetContext>(*this, pet, figure));
        }
        side = -side;
    }
}

void LevelCtx::StartFight() {
    const auto& level = _start.Level;
    if (IsSpecialTutorial()) {
        _tutorial.emplace(*this, level.SpecialTutorialQueue,
                          level.Spawns.empty() ? std::vector<std::string>() : level.Spawns.front().Enemies);
        if (IsCleared()) _course->CheckSoon();
        return;
    }
    const auto& chapters = _journey.GameCtx().MetaContext().State().ChaptersProgression();
    if (IsTutorial()) {
        _hud->ShowHint("tutorial-hint-" + std::to_string(LevelIdx() + 1), false);
    } else if (LevelIdx() == 1 && chapters.TotalMobsKilled().Get() == 0) {
        // What he learned in the tutorial is gone.
        const auto& texts = _journey.GameCtx().LocalizationService();
        _hud->Mention(texts.Localize("first-road"), texts.Localize("first-road-text"));
    }
    std::int64_t health = 0;
    if (_systems.Waves->WaveCount() > 0) {
        for (const auto& wave : level.WaveSpawns) health += _enemies->Scaling().GetExpectedHP(wave.Enemies);
        PlaceWaveLine();
    } else if (!level.Spawns.empty()) {
        const auto& chosen = engine::Platform::Current().Random->Pick(level.Spawns).Enemies;
        health = _enemies->Scaling().GetExpectedHP(chosen);
        _enemies->SpawnGroup(chosen, 0);
    }
    if (IsBossLevel()) {
        _hud->StartBoss();
        AudioSystem& audio = _journey.GameCtx().Audio();
        audio.PlaySound(&configuration::AudioConfiguration::BossArrives);
        audio.PlayBossMusic();
    }
    _enemies->ExpectHealth(health);
    if (IsCleared()) _course->CheckSoon();
}

void LevelCtx::PlaceWaveLine() {
    const auto& gates = _room.Gates();
    if (!gates) return StartWaves();
    const glm::vec3 from = _start.Scene->PlayerSpawnPoint->Position(), to = gates->Owner().Position();
    const glm::vec3 line = glm::mix(from, to, _start.Level.WaveFastSpawn ? 0.1f : 0.5f);
    Add(Make<WaveLine>(*this, _room, line, [this] { StartWaves(); }));
}

void LevelCtx::StartWaves() {
    constexpr float Period = 0.5f;  // seconds
    _systems.Waves->StartSpawnWaveEnemies();
    if (IsBossLevel()) return;
    const auto show = [this] {
        if (IsCleared()) return _hud->HideWave();
        if (std::exchange(_announcedWave, CurrentWave()) != CurrentWave())
            _journey.GameCtx().Audio().PlaySound(&configuration::AudioConfiguration::WaveArrives);
        _hud->ShowWave(CurrentWave(), _systems.Waves->WaveCount(), _systems.Waves->SecondsToNextWave());
    };
    show();
    Add(_journey.GameCtx().StartPulseAct(show, Period));
}

// ---- running ----

void LevelCtx::OnEnemyKilled(IAbilityTarget& enemy) {
    const bool forGood = _enemies->OnKilled(enemy);
    if (forGood && dynamic_cast<IEnemyCtx&>(enemy).EnemyConfig().HPBarPriority) {
        SpawnCoinsOfBoss(enemy.Pivot()->Position());
        Add(Make<BossFarewell>(*this, enemy.Pivot()->Position()));
    }
    EnemyKilled.Raise(enemy);
    if (_tutorial) _tutorial->OnEnemyGone();
    _course->CheckSoon();
}

// Also while the room stands still, and with what is shown over it.
void LevelCtx::FollowWindow() {
    if (!_camera.FitWindow()) return;
    _systems.UIRectFollow->OnUpdate(0);
    _systems.ScrollingCombatText->OnUpdate(0);
}

void LevelCtx::Update(float deltaTime) {
    _systems.Update(deltaTime);
    _enemies->KeepInside();
    _hud->Update(deltaTime);
    LevelRewards::CountFrame();
    _course->Update();
}

}  // namespace game
