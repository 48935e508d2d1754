// The hardest fight that the rules allow, without its shots: 31 enemies who walk around walls to a hero in
// motion, all poisoned, burning, pushed and squeezed, with abilities that ask for neighbours.
#include <benchmark/benchmark.h>

#include <algorithm>
#include <chrono>

#include "Allocations.h"
#include "combat/hits/DamageSys.h"
#include "combat/movement/BouncePushSys.h"
#include "combat/movement/BounceSys.h"
#include "combat/movement/CharacterLookAtSys.h"
#include "combat/movement/CharacterMovementSys.h"
#include "combat/movement/PathfindSys.h"
#include "combat/movement/PushSys.h"
#include "combat/states/BoltSys.h"
#include "combat/states/FlameSys.h"
#include "combat/states/FreezeSys.h"
#include "combat/states/PoisonSys.h"
#include "combat/targets/AbilityTargetSys.h"
#include "combat/targets/TargetsAimingSys.h"
#include "configuration/constants/Layers.h"
#include "engine/audio/SilentAudioDevice.h"
#include "engine/core/Log.h"
#include "engine/physics/BoxCollider.h"
#include "engine/physics/Physics.h"
#include "engine/render/Stage.h"
#include "engine/scene/Frame.h"
#include "engine/scene/SceneSystem.h"
#include "engine/services/Platform.h"
#include "engine/storage/AppFolder.h"
#include "engine/storage/TemporaryFolder.h"
#include "framework/lifetime/Make.h"

namespace game {
namespace {

using engine::Handle;
using engine::SceneObject;
namespace Layers = configuration::Constants::Layers;

constexpr int Width = 13, Length = 24;  // cells of a metre

// Cells lie a metre apart with their centres on whole coordinates, and a cell's Y is the world's
// z. A point goes to the nearest centre: x = 2.4 falls in cell 2, x = 2.6 in cell 3.
struct Squares final : ICellCoordProvider {
    glm::vec3 CellCoordPosition(IntCoord coord) const override { return {coord.X, 0, coord.Y}; }
    IntCoord PositionToCellCoord(const glm::vec3& position) const override {
        return {static_cast<int>(std::lround(position.x)), static_cast<int>(std::lround(position.z))};
    }
};

// Gives the systems what they ask of a target. It says that it is alive whatever happens, so the
// number of enemies stays the same.
struct Enemy final : virtual IAbilityTarget {
    explicit Enemy(const glm::vec3& position) {
        object->SetLayer(Layers::LayerEnemyMelee);
        object->SetPosition(position);
        // Direct hits take 10 points each, and 3,600 steps of 4 hits give each of the 31 enemies
        // about 465 of them, so this health outlasts them by far.
        health->SetMaxHp(1'000'000'000);
        health->SetHp(health->MaxHp());
    }
    Handle<SceneObject> Pivot() const override { return object; }
    Handle<game::HitHandler> HitHandler() const override { return handler; }
    bool IsAlive() const override { return true; }
    Handle<game::EnemyView> EnemyView() const override { return nullptr; }
    bool IsDisposed() const override { return false; }
    void Dispose() override {}

    // Comes first, since members are initialised in the order of their declaration and the
    // components below are added to it.
    Handle<SceneObject> object = SceneObject::Create("enemy");
    Handle<engine::CharacterController> body =
        &object->AddComponent<engine::CharacterController>(glm::vec3{0, 0.5f, 0}, 0.35f, 1.0f);
    Handle<game::HitHandler> handler = &object->AddComponent<game::HitHandler>();
    Handle<PushableHandlerBehaviour> pushable = &object->AddComponent<PushableHandlerBehaviour>();
    std::shared_ptr<HealthComp> health = std::make_shared<HealthComp>();
    std::shared_ptr<DirectionComp> direction = std::make_shared<DirectionComp>();
};

class Fight {
public:
    Fight() {
        for (int z = 0; z < Length; ++z) {
            for (int x = 0; x < Width; ++x) {
                const bool border = x == 0 || z == 0 || x == Width - 1 || z == Length - 1;
                // Inside the border, each fourth row is a wall with gaps at x = 2, 6 and 10, so
                // the way to the hero leads through doors: at z = 4, cell 5 is wall and cell 6 is
                // open.
                const bool wall = border || (z % 4 == 0 && x % 4 != 2);
                // The cells go in row by row, so cell (x, z) has index z * Width + x: (3, 2) is at
                // 29.
                _map.Cells.push_back({wall ? LevelCellKind::Wall : LevelCellKind::Default});
                if (wall) AddWall({x, 0.5f, z}, border ? Layers::Find("Border") : Layers::LayerWall);
            }
        }
        _map.CoordMax = {Width - 1, Length - 1};
        _player.Val->SetPosition({6, 0, 2});
        _path.emplace(_squares, _level, _map);
        _path->StartPathTargetAct(_player.Val);
        // Spreads them out in x and z: enemy 0 starts at (1, 21), enemy 1 at (2, 17), enemy 2 at
        // (3, 13) and enemy 11 at (1, 14).
        for (int i = 0; i < 31; ++i) AddEnemy({1 + i % 11, 0, 21 + i / 11 - 4 * (i % 3)});
        _aiming.StartTrackTargetActivity([] {}, _player.Val, _aim);
        _lookAt.StartLookAtActivity(_player.Val, _aim);
    }

    // One frame in a fixed order and with a fixed time step, so that the work doesn't depend on
    // the machine's speed. The hits come last, so the systems first update the effects of these in
    // the next step.
    void Step() {
        constexpr float dt = 1 / 60.0f;
        ++_frame;
        // Swings between x = 2 and x = 10 once in about 314 frames, so that the way to the hero
        // keeps changing.
        _player.Val->SetPosition({6 + 4 * std::sin(_frame * 0.02f), 0, 2});
        engine::Physics::Get().Step();
        _targets.OnUpdate(dt);
        _poison.OnUpdate(dt);
        _flame.OnUpdate(dt);
        _freeze.OnUpdate(dt);
        _bolt.OnUpdate(dt);
        _damage.OnUpdate(dt);
        _movement.OnUpdate(dt);
        _bounce.OnUpdate(dt);
        _bouncePush.OnUpdate(dt);
        _aiming.OnUpdate(dt);
        _lookAt.OnUpdate(dt);
        _path->OnUpdate(dt);
        _push.OnUpdate(dt);
        // Four in turn: step 1 hits enemies 4 to 7, step 7 hits 28, 29, 30 and 0. Within eight
        // steps each of the 31 is hit at least once.
        for (int i = 0; i < 4; ++i)
            HitSomebody(*_enemies[static_cast<std::size_t>(_frame * 4 + i) % _enemies.size()]);
        // Nothing is drawn here, so the list is emptied by hand; what gets added to it would
        // otherwise pile up from step to step.
        engine::Stage::Get().InstancesOfThisFrame().Clear();
    }

private:
    static void AddWall(const glm::vec3& position, int layer) {
        const auto wall = SceneObject::Create("wall");
        wall->SetLayer(layer);
        wall->SetPosition(position);
        wall->AddComponent<engine::BoxCollider>(glm::vec3{0}, glm::vec3{1});
    }

    // Enters one enemy in the systems that keep track of targets. Pathfinder and movement get the
    // same direction, and all enemies share one speed. _path must already hold its system, as it
    // is used without a check.
    void AddEnemy(const glm::vec3& position) {
        const auto enemy = framework::Make<Enemy>(position);
        _enemies.push_back(enemy);
        _damage.StartHitHandlerActivity({.HitHandler = enemy->handler,
                                         .Health = enemy->health,
                                         .OnHitHandled = [](const HitResult&) {},
                                         .OnDead = [] {}});
        _targets.StartTargetActivity(enemy);
        _aiming.StartTargetActivity(enemy->object);
        _freeze.StartFreezeTargetActivity(enemy);
        _path->StartPathWalkerAct(enemy->object, enemy->direction);
        _movement.StartMoveActivity(enemy->body, enemy->direction, _speed, true, 360);
        _push.StartPushableActivity(enemy->body, enemy->pushable, 0.5f);
    }

    // With everything that a shot can bring about.
    void HitSomebody(Enemy& enemy) {
        enemy.handler->Hit(HitInfo(10, DamageType::Projectile, DamageElement::Physical));
        enemy.pushable->Push({0, 0, 1}, 1);
        _poison.StartPoisonActivity(enemy.handler, 3);
        _flame.StartFlameActivity(enemy.handler, 3, 2);
        _freeze.FreezeTarget(enemy.handler, 1);
        _bounce.StartBounceActivity(enemy.object, {1, 1, 1}, true, {}, {});
        _bolt.MakeChainBoltHit(enemy.object, enemy.handler, 3, 5, 4, Layers::MaskEnemy);
        benchmark::DoNotOptimize(_targets.PickClosestTargets(enemy.handler->GetId()).data());
    }

    // Calls the action for each hit handler that the sphere finds. Only the first count entries of
    // _found belong to this query; the others may be left from earlier ones. A collider without a
    // handler gives null and is skipped.
    void StrikeAround(const glm::vec3& position, float radius, std::uint32_t mask,
                      const ILevelTargets::OnTarget& action) {
        const auto count = engine::Physics::Get().OverlapSphere(position, radius, mask, _found);
        for (std::size_t i = 0; i < count; ++i) {
            if (HitHandler* target = _handlers.GetHitHandler(*_found[i])) action(*target);
        }
    }

    Squares _squares;
    LevelObjectsMap _map;
    Handle<SceneObject> _level = SceneObject::Create("level");
    PivotRefComp _player{SceneObject::Create("hero")};
    std::shared_ptr<PivotRefComp> _aim = std::make_shared<PivotRefComp>();
    std::shared_ptr<SpeedComp> _speed = std::make_shared<SpeedComp>(2.0f);
    std::shared_ptr<FloatComponent> _factor = std::make_shared<FloatComponent>();
    configuration::EnemiesViewConfiguration _view;
    StartEffect _effects = [](const std::string&, const EffectPlace&, std::optional<float>) {
        return nullptr;
    };
    HitHandlerCache _handlers;
    std::array<engine::Collider*, 100> _found{};

    AbilityTargetSys _targets;
    PoisonSys _poison{1, _factor, {_effects, "poisoned"}};
    FlameSys _flame{0.3f, _factor, {_effects, "burning"}};
    FreezeSys _freeze{0.5f, _view, _factor, _effects};
    // The callback holds this, so a Fight must stay where it was built: a copy's callback would
    // still use the old one's handlers. The members named here must also be declared above the
    // system.
    BoltSys _bolt{
        _view, _factor,
        [this](const glm::vec3& position, float radius, std::uint32_t mask,
               const ILevelTargets::OnTarget& action) { StrikeAround(position, radius, mask, action); },
        _effects};
    DamageSys _damage;
    CharacterMovementSys _movement;
    BounceSys _bounce{{{{0, 1}, {0.5f, 1.2f}, {1, 1}}}, configuration::EffectAxis::Y};
    BouncePushSys _bouncePush{{}};
    TargetsAimingSys _aiming{{}};
    CharacterLookAtSys _lookAt;
    // Optional, because it is to be built only once the constructor has filled the map.
    std::optional<PathfindSys> _path;
    PushSys _push{6, 0.2f};
    std::vector<std::shared_ptr<Enemy>> _enemies;
    int _frame = 0;
};

void HardestFight(benchmark::State& state) {
    engine::TemporaryFolder folder;
    engine::AppFolder::Choose(folder.Path());
    engine::Frame frame;
    engine::Platform platform(frame, std::make_unique<engine::SilentAudioDevice>());
    platform.Random = std::make_unique<engine::Random>(1);
    Fight fight;
    // Ten seconds of fight at 60 steps a second, untimed, so that the enemies are on the move and
    // lists have grown before anything is counted.
    for (int i = 0; i < 600; ++i) fight.Step();

    std::vector<double> times;
    // Room for all the times in advance: growth of this list would otherwise count among the
    // fight's allocations.
    times.reserve(static_cast<std::size_t>(state.max_iterations));
    const auto before = Allocations();
    for (auto _ : state) {
        // Each step is timed by itself, since a median and a 99th percentile can't be had from an
        // average.
        const auto start = std::chrono::steady_clock::now();
        fight.Step();
        times.push_back(
            std::chrono::duration<double, std::micro>(std::chrono::steady_clock::now() - start).count());
    }
    // A sum over all iterations, so it compares only between runs of equal length.
    state.counters["allocations"] = static_cast<double>(Allocations() - before);
    std::ranges::sort(times);
    // With 3,000 sorted times these are the entries at 1,500 and 2,970.
    state.counters["median us"] = times[times.size() / 2];
    state.counters["99% us"] = times[times.size() * 99 / 100];
    engine::SceneSystem::Get().Clear();
}
BENCHMARK(HardestFight)->Iterations(3000)->Unit(benchmark::kMicrosecond);

}  // namespace
}  // namespace game
