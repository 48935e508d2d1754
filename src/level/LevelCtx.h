#pragma once
#include <optional>
#include <set>

#include "framework/lifetime/CompositeDisposable.h"
#include "framework/nodes/ANodeScope.h"
#include "framework/nodes/ASimpleNodeCtx.h"
#include "level/LevelAnalytics.h"
#include "level/LevelCamera.h"
#include "level/LevelCourse.h"
#include "level/LevelRoom.h"
#include "level/LevelStart.h"
#include "level/LevelSystems.h"
#include "level/RoadLights.h"
#include "level/choices/AbilityChoices.h"
#include "level/choices/LevelVisitors.h"
#include "level/enemies/LevelEnemies.h"
#include "level/hud/LevelHudController.h"
#include "level/services/LevelEffects.h"
#include "level/services/LevelMovement.h"
#include "level/services/LevelProjectiles.h"
#include "level/services/LevelRewards.h"
#include "level/services/LevelStates.h"
#include "level/services/LevelTargets.h"
#include "level/traps/PortalSystemContext.h"
#include "level/tutorial/SpecialTutorialContext.h"
#include "meta/Result.h"
#include "run/IJourneyCtx.h"

namespace game {

// One room of a run. The journey makes it when the scene is there and drops it when the hero has left.
//
// What others can do in a room is in the classes that it is put together from, one for each interface. What
// happens by itself, and in which order, is in LevelSystems; how a room is won or lost in LevelCourse.
class LevelCtx final : public framework::ASimpleNodeCtx,
                       public virtual ILevelCtx,
                       public LevelTargets,
                       public LevelProjectiles,
                       public LevelEffects,
                       public LevelMovement,
                       public LevelStates,
                       public LevelRewards {
public:
    LevelCtx(IJourneyCtx& journey, LevelStart start);

    // Brings in the hero, his pets, the enemies and the traps.
    std::shared_ptr<framework::Node> CreateCtxNode() override;

    // ---- IShopContext ----
    void AddDisposable(std::shared_ptr<framework::IDisposable> child) override {
        ASimpleNodeCtx::AddDisposable(std::move(child));
    }
    game::Windows& Windows() const override { return *_start.Hud->Windows; }
    IGameCtx& GameCtx() const override { return _journey.GameCtx(); }
    framework::Promise<bool> EnsureHaveEnoughGems(framework::IDisposeProvider& opener,
                                                  std::int32_t gems) override;
    // Who is on his way has no time to change gems into coins.
    framework::Promise<bool> EnsureHaveEnoughSoft(framework::IDisposeProvider&, std::int32_t) override {
        return framework::Promise<bool>::Resolved(true);
    }
    void Explain(Refusal why) override { _hud->Refuse(TextOf(why)); }
    void StopSaying() override { _hud->StopSaying(); }

    // ---- ILevelFacts ----
    IJourneyCtx& JourneyCtx() const override { return _journey; }
    bool IsBossLevel() const override;
    bool IsAngelLevel() const override;
    bool IsStartingLevel() const override;
    bool IsTutorial() const override;
    std::int32_t LevelIdx() const override { return _start.LevelIdx; }
    std::int32_t CurrentWave() const override { return _systems.Waves->CurrentWave(); }
    std::int32_t EnemiesCount() const override { return _enemies->Count(); }
    bool IsCleared() override;
    const configuration::RaidsTable::Stage& StageConfiguration() const override { return _start.Stage; }
    const configuration::RaidsTable::Level& LevelConfig() const override { return _start.Level; }
    game::PivotRefComp& PlayerPivotRefComp() override { return _hero; }
    game::RectTransformRefComp& PlayerRectTransformRefComp() override { return _heroRect; }
    game::PlayerShieldsGuardComp& PlayerShieldsGuardRefComp() override { return _heroShields; }
    LevelHudController& Hud() override { return *_hud; }
    bool EnsureOnce(const std::string& key) override { return _once.insert(key).second; }
    framework::IDisposeProvider& DisposeOnLevelCleared() override { return *_hazards; }
    void ExitFromJourney() override { _start.ExitToMainMenu(); }
    framework::IDisposeProvider& Owner() override { return *this; }

    // ---- ILevelReports ----
    void OnEnemyDamageReceived(std::int32_t damage) override { _enemies->OnDamageReceived(damage); }
    void OnEnemyKilled(IAbilityTarget& enemy) override;
    void OnPlayerHitByEnemy(IAbilityTarget& enemy) override { PlayerHitByEnemy.Raise(enemy); }
    void OnPlayerDamageReceived(std::int32_t) override { ++_playerHits; }
    void OnPlayerKilled(bool wait) override { _course->OnPlayerKilled(wait); }

    // ---- for its own parts ----
    const LevelRoom& Room() const { return _room; }
    LevelEnemies& Enemies() { return *_enemies; }
    LevelVisitors& Visitors() { return *_visitors; }
    LevelAnalytics& Analytics() { return *_analytics; }
    const AbilityChoices& Choices() const { return *_choices; }
    RoadLights& Lights() { return *_lights; }
    LevelCamera& Camera() { return _camera; }
    StartEffect EffectStarter();
    std::int32_t PlayerHits() const { return _playerHits; }  // that the hero has taken here
    // The hero has won the last room of the run: there is nothing left to prepare for.
    bool IsRunWon() { return IsLastLevel() && IsCleared(); }
    bool IsLastLevel() const;
    void EndHazards() { _hazards->Dispose(); }

private:
    bool IsSpecialTutorial() const;
    void PrepareGates();
    void StartFight();
    void PlaceWaveLine();
    void StartWaves();
    void SpawnPlayer(framework::ANodeScope& scope);
    void SpawnPets(framework::ANodeScope& scope);
    void FollowWindow();
    void Update(float deltaTime);

    IJourneyCtx& _journey;
    LevelStart _start;
    framework::Ref<framework::CompositeDisposable> _hazards;  // end with the gates' opening
    std::set<std::string> _once;
    game::PivotRefComp _hero;
    game::RectTransformRefComp _heroRect;
    game::PlayerShieldsGuardComp _heroShields;
    std::int32_t _playerHits = 0;
    std::int32_t _announcedWave = 0;

    LevelRoom _room;
    framework::Ref<LevelHudController> _hud;
    LevelSystems _systems;
    LevelCamera _camera;
    framework::Ref<LevelEnemies> _enemies;
    framework::Ref<LevelAnalytics> _analytics;
    framework::Ref<LevelCourse> _course;
    framework::Ref<LevelVisitors> _visitors;
    framework::Ref<AbilityChoices> _choices;
    PortalSystemContext _portals;
    framework::Ref<RoadLights> _lights;
    std::optional<SpecialTutorialContext> _tutorial;  // in the first level of all
};

}  // namespace game
