/*
 * Brings the enemies of a room in, keeps them within its walls and sees them off, while their
 * health is counted as one sum. All ways in end in Spawn, which places the figure and lets a node
 * call Open; Open makes the context and enters it in _alive, and OnKilled takes it out. _coming
 * counts those who are announced or whose context isn't made yet. An enemy who is replaced after
 * his suicide passes through _comingBack, so that his death can be told from a final one.
 */
#include "level/enemies/LevelEnemies.h"

#include <sstream>

#include "configuration/GameConfiguration.h"
#include "configuration/constants/Constants.h"
#include "configuration/constants/Layers.h"
#include "configuration/rules/RowKey.h"
#include "enemies/EnemyCtx.h"
#include "enemies/EnemyView.h"
#include "engine/core/Guard.h"
#include "engine/core/Log.h"
#include "framework/nodes/CtxNodeScope.h"
#include "framework/nodes/NodeFactories.h"
#include "framework/services/ResourceLoaderSrv.h"
#include "framework/services/TemplateSpawnerSrv.h"
#include "level/LevelRoom.h"
#include "level/LevelSystems.h"
#include "run/IJourneyCtx.h"
#include "run/level/ILevelCtx.h"
#include "run/stats/SimpleDamageSources.h"
#include "services/IGameCtx.h"

namespace game {

using framework::Make;

namespace {

// Keeps a spawn point free. The place in the list is the number of the point, so in "Bat", "_",
// "Rat" the rat comes at point 2.
constexpr const char* Nobody = "_";

}  // namespace

LevelEnemies::LevelEnemies(ILevelCtx& level, const LevelRoom& room, LevelSystems& systems)
    : _level(level),
      _game(level.JourneyCtx().GameCtx()),
      _room(room),
      _systems(systems),
      _scaling(level.JourneyCtx(), level.LevelConfig(), level.StageConfiguration()),
      _nodes(Add(Make<framework::ImplicitlyDisposablesContainer>())) {
    level.JourneyCtx().KillEnemies.Subscribe(*this, [this] { KillAll(); });
}

// ---- coming ----

void LevelEnemies::SpawnGroup(const std::vector<std::string>& enemies, float delay) {
    for (std::size_t i = 0; i < enemies.size(); ++i) {
        if (enemies[i] != Nobody) SpawnAtPoint(enemies[i], i, delay);
    }
    // Covers a group of placeholders or unknown names, after which nothing else would report that
    // the room stays empty.
    CheckWhetherAnybodyCame();
}

void LevelEnemies::SpawnAtPoint(const std::string& enemy, std::size_t point, float delay) {
    if (point >= _room.SpawnPoints().size()) {
        engine::Log::Warning("Level does not have enough spawn points");
        return;
    }
    SpawnSoon(enemy, _room.SpawnPoints()[point]->Position(), delay);
}

void LevelEnemies::SpawnSoon(const std::string& enemy, const glm::vec3& position, float delay) {
    Announce(enemy, position, {}, delay);
}

void LevelEnemies::Announce(const std::string& enemy, const glm::vec3& position, const Arrival& arrival,
                            float delay) {
    // Without a delay there is neither an effect nor a check for emptiness; that check is left to
    // the caller.
    if (delay <= 0) return Spawn(enemy, position, arrival);
    _level.SpawnVisualEffect(configuration::Constants::Level::ENEMY_SPAWN_VISUAL_EFFECT,
                             {.Position = position}, delay);
    // Counts the wait only. The callback takes it back before Spawn, which counts again for the
    // time until the context exists.
    ++_coming;
    Add(_game.StartWaitAct(
        [this, enemy, position, arrival] {
            --_coming;
            Spawn(enemy, position, arrival);
            CheckWhetherAnybodyCame();
        },
        delay));
}

// Spawn gives up without telling its caller, so those who may have brought nobody ask here
// afterwards.
void LevelEnemies::CheckWhetherAnybodyCame() {
    if (!IsEmpty()) return;
    HealthChanged.Raise();
    NobodyCame.Raise();
}

void LevelEnemies::SpawnAtPosition(const std::string& enemy, const glm::vec3& position, bool countHP) {
    Spawn(enemy, _room.NearestFree(position), {.AtLevelStart = false, .CountHP = countHP});
}

// Who is thrown lands in the middle of a cell, clear of all walls.
void LevelEnemies::SpawnChild(const std::string& enemy, const glm::vec3& place,
                              std::optional<glm::vec3> thrownFrom) {
    if (!thrownFrom) {
        return Announce(enemy, _room.NearestFree(place), {.AtLevelStart = false},
                        _game.GameConfig().Logic().Constants.WaveMobSpawnDelaySec);
    }
    // One who is thrown comes at once, without announcement, from a free spot near the thrower;
    // LandsAt carries his goal on to the context.
    Spawn(enemy, _room.NearestFree(*thrownFrom),
          {.AtLevelStart = false, .LandsAt = _room.NearestCell(place)});
}

void LevelEnemies::Spawn(const std::string& name, const glm::vec3& position, Arrival arrival) {
    if (IsDisposed()) return;
    const Enemy* row = _game.GameConfig().Logic().Enemies.Enemies.Find(configuration::RowKey(name));
    if (!row) return engine::Log::Error("Could not find enemy config - " + name);
    const auto sample = _game.ResourceLoaderSrv().LoadResource<EnemyView>(row->View, "Enemies");
    if (!sample) return;
    const auto view = _game.TemplateSpawnerSrv().SpawnObjectSync<EnemyView>(sample->Owner(), &_room.Pivot(),
                                                                            {.position = position});
    if (!view) return;
    ++_coming;  // until his context is there, at the end of the frame
    const auto node = _nodes->Add(_level.NodeFactories().CreateNode(nullptr));
    node->PushNextScope(
        [this, row, view, arrival, node] {
            // Counted off before Open, which either adds him to _alive or, when it fails, checks
            // itself whether anybody came.
            --_coming;
            // Handed to the context as OnDestroy: disposing the node ends everything that Open
            // returned to it.
            const auto leave = [node] { node->Dispose(); };
            return Open(*row, view, arrival, leave);
        },
        0);
}

std::shared_ptr<framework::IDisposable> LevelEnemies::Open(const Enemy& row, engine::Handle<EnemyView> view,
                                                           Arrival arrival, framework::Action leave) {
    const auto spawnChild = [this](const std::string& name, const glm::vec3& place,
                                   std::optional<glm::vec3> thrownFrom) {
        SpawnChild(name, place, thrownFrom);
    };
    // The multipliers are read at this moment and handed over, so they are those of his arrival.
    // Loot counts only for enemies who were there at the start of the level, not for children or
    // successors.
    EnemyCtx::Settings settings{.HPMultiplier = _scaling.GetEnemyHPBonus(),
                                .DamageMultiplier = _scaling.GetEnemyDPSBonus(),
                                .SpawnedAtLevelStarted = arrival.AtLevelStart,
                                .CountHP = arrival.CountHP,
                                .CountLoot = arrival.AtLevelStart,
                                .LandsAt = arrival.LandsAt,
                                .OnDestroy = std::move(leave),
                                .SpawnChild = framework::Bound(this, spawnChild)};
    const auto figure = Make<framework::DestroyObjectItem>(&view->Owner());
    std::shared_ptr<EnemyCtx> enemy;
    const auto make = [&] { enemy = Make<EnemyCtx>(_level, row, view, figure, std::move(settings)); };
    if (!engine::Guard("enemy", make)) {
        figure->Dispose();
        // His health is part of the expected sum, so it is booked as damage; otherwise the sum
        // could never be used up.
        if (arrival.CountHP) OnDamageReceived(_scaling.GetEnemyHP(row));  // as if he had come and fallen
        CheckWhetherAnybodyCame();
        return nullptr;
    }
    // _alive holds plain pointers and owns nobody. The context is kept by the scope returned
    // below, so an entry must go before its enemy does.
    _alive.push_back(enemy.get());
    HealthChanged.Raise();
    WatchForSuicide(*enemy);
    return Make<framework::CtxNodeScope>(enemy)
        ->AddChild(enemy->CreateUIRectFollowNode())
        ->AddChild(enemy->CreateHpBarNode());
}

void LevelEnemies::OnDispose() { _alive.clear(); }

void LevelEnemies::KeepInside() const {
    for (const IEnemyCtx* enemy : _alive) {
        // Figures that are switched off are left where they are.
        if (enemy->Pivot()->ActiveSelf()) _room.KeepInside(*enemy->Pivot(), enemy->EnemyView()->HitRadius());
    }
}

// ---- going ----

bool LevelEnemies::OnKilled(IAbilityTarget& enemy) {
    // The cast comes before the comparison because the two interfaces of one object may lie at
    // different addresses.
    std::erase_if(_alive, [&](IEnemyCtx* one) { return static_cast<IAbilityTarget*>(one) == &enemy; });
    if (IsEmpty()) HealthChanged.Raise();
    // False for an enemy whom StartDead has marked as coming back, true for a final death. The
    // mark is used up here.
    return std::erase(_comingBack, &enemy) == 0;
}

void LevelEnemies::KillAll() {
    // Works on a copy because deaths change _alive. One death may take others along, so each is
    // looked up again before he is killed.
    const std::vector<IEnemyCtx*> enemies = _alive;
    for (IEnemyCtx* enemy : enemies) {
        if (std::find(_alive.begin(), _alive.end(), enemy) != _alive.end()) Kill(*enemy);
    }
}

void LevelEnemies::Kill(IEnemyCtx& enemy) {
    enemy.TriggerDead();
    PlayDeadPostEffects(enemy);
}

void LevelEnemies::WatchForSuicide(IEnemyCtx& enemy) {
    const Enemy& row = enemy.EnemyConfig();
    if (!row.SuicideOnKill && row.SuicideRadius <= 0 && row.SuicideTimer <= 0) return;
    // Tied to his death, so the activity doesn't outlast the enemy that its callback refers to.
    enemy.DisposeOnDeath().AddDisposable(_systems.EnemySuicide->StartEnemySuicideActivity(
        enemy.HitHandler(), row.SuicideRadius, row.SuicideTimer, [this, &enemy] { StartDead(enemy); }));
}

void LevelEnemies::StartDead(IEnemyCtx& enemy) {
    const Enemy& row = enemy.EnemyConfig();
    // With SuicideOnKill the call may concern somebody already dead, so being alive is asked only
    // of the others.
    if (!row.SuicideOnKill && !enemy.IsAlive()) return;
    const Enemy* next =
        _game.GameConfig().Logic().Enemies.Enemies.Find(configuration::RowKey(row.SpawnAfterSuicide));
    // Has to be there before Kill, so that OnKilled finds the mark and doesn't take this death for
    // a final one.
    if (next) _comingBack.push_back(&enemy);
    Kill(enemy);
    if (row.SpawnAfterSuicide.empty()) return;
    SpawnAtPosition(row.SpawnAfterSuicide, enemy.Pivot()->Position());
    if (!row.HPBarPriority || !next) return;
    // The common health starts anew with that of the successor alone, which is why this is kept to
    // enemies with HPBarPriority whose successor is in the rules.
    ExpectHealth(_scaling.GetEnemyHP(*next));
    BossReturned.Raise();
}

void LevelEnemies::PlayDeadPostEffects(IEnemyCtx& enemy) {
    const Enemy& row = enemy.EnemyConfig();
    const auto damage =
        std::make_shared<SimpleDamageRangeSource>(row.MeleeDamage, _scaling.GetEnemyDPSBonus());
    std::istringstream names(row.OnDeadPostEffects);
    // The names are separated by commas: "a,b" applies two effects. An unknown name is logged and
    // skipped, and the others still work.
    for (std::string name; std::getline(names, name, ',');) {
        const auto* effect =
            _game.GameConfig().Logic().Enemies.AttackPostEffects.Find(configuration::RowKey(name));
        if (!effect) {
            engine::Log::Error("There is no attack post effect " + name);
            continue;
        }
        AttackPostEffectPlace place{.Damage = damage,
                                    .TargetMask = configuration::Constants::Layers::MaskPlayer};
        place.End = {ProjectileExpirationReason::HitObstacle, enemy.Pivot()->Position(),
                     enemy.Pivot()->Forward()};
        // The effect may hit after the enemy is gone, so the reference is tested at the hit and
        // nothing is reported without him.
        place.OnTargetHit = [this, sender = framework::Ref<IAbilityTarget>(&enemy)](const glm::vec3&) {
            if (sender) _level.OnPlayerHitByEnemy(*sender);
        };
        _systems.AttackPostEffects->ApplyPostEffect(*effect, place);
    }
}

// ---- their health as one ----

void LevelEnemies::ExpectHealth(std::int64_t health) {
    // Sets a new total and wipes the damage so far: after 500 of 500, expecting 800 starts at 0 of
    // 800.
    _totalHp = health;
    _totalDamage = 0;
    HealthChanged.Raise();
}

void LevelEnemies::OnDamageReceived(std::int32_t damage) {
    _totalDamage += damage;
    HealthChanged.Raise();
}

}  // namespace game
