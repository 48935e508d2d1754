#include <benchmark/benchmark.h>

#include "Allocations.h"
#include "combat/ShootingRange.h"
#include "engine/RegisterComponents.h"
#include "engine/core/Log.h"
#include "engine/scene/SceneSystem.h"
#include "engine/ui/UiSystem.h"

using namespace game;

namespace {

constexpr float Step = 1 / 60.0f;

// Flies like a shot of the hero.
class Bullet final : public virtual IProjectileView {
public:
    void Shoot(const glm::vec3& direction) {
        _direction = direction;
        _time = 0;
    }
    void Fly(float seconds) { _time += seconds; }

    const std::string& View() const override { return _view; }
    glm::vec3 Position() const override { return glm::vec3(0, 0.5f, 0) + _direction * (_time * 8); }
    glm::vec3 Direction() const override { return _direction; }
    glm::vec3 Scale() const override { return glm::vec3(1); }
    float ParabolicCoordinate() const override { return 0; }
    bool Enabled() const override { return true; }
    bool IsDisposed() const override { return _time > 1; }
    void Dispose() override { _time = 2; }

private:
    std::string _view = "arrow";
    glm::vec3 _direction{0};
    float _time = 2;
};

// A room in which always as many shots fly as wanted, of all kinds.
class Volley {
public:
    explicit Volley(int count) : _count(count) {
        for (const float side : {-1.0f, 1.0f}) {
            _range.AddBox("Border", {side * 7, 0.5f, 0}, {1, 1, 30});
            _range.AddBox("Border", {0, 0.5f, side * 15}, {15, 1, 1});
            for (int i = -3; i <= 3; ++i) _range.AddBox("Wall", {side * 3, 0.5f, i * 4}, {1, 1, 1});
        }
        _hero = _range.AddTarget("Player", {0, 0, -8});
        _hero->Damages.reserve(1 << 22);
        using Behaviour = configuration::ProjectilesTable::Behaviour;
        _kinds = {
            Behaviour{.Archetype = "Horizontal", .Collisions = true, .ObstacleBounce = 2, .AngularSpeed = 20},
            Behaviour{.Archetype = "Tornado", .Collisions = true},
            Behaviour{.Archetype = "Arc", .ArcHeight = 4},
            Behaviour{.Archetype = "Spiral", .Collisions = true},
            Behaviour{.Archetype = "Cloud", .CloudRadius = 1, .CloudLifetime = 3},
            Behaviour{.Archetype = "Meteor", .MeteorSpawnTime = 2, .MeteorRadius = 1}};
        _shot.Damage = std::make_shared<ConstantDamageRangeSource>(1);
        _shot.TargetMask = game::Layers::MaskPlayer;
        _shot.Speed = 5;
        _flying.resize(std::size_t(count));
        for (auto& bullet : _bullets) bullet = framework::Make<Bullet>();
    }

    void Frame() {
        for (int i = 0; i < _count; ++i) Refill(i);
        engine::Physics::Get().SyncTransforms();
        _range.Group->OnUpdate(Step);
        for (auto& bullet : _bullets) bullet->Fly(Step);
        _range.Effects.OnUpdate(Step);
        engine::SceneSystem::Get().Update(Step);  // particles and trails
        _range.Renderer->OnUpdate(Step);
    }

private:
    void Refill(int i) {
        if (_flying[std::size_t(i)]) return;
        const float angle = float(++_shots) * 0.7f;
        const glm::vec3 direction(std::cos(angle), 0, std::sin(angle));
        if (i % 10 < 6) {
            static constexpr const char* Views[] = {"thorn", "gust", "snowball", "gloom", "cloud", "icicle"};
            const auto kind = std::size_t(i % 10);
            _shot.From = _shot.ShooterPosition = glm::vec3(0, 0.5f, 6) + direction;
            _shot.To = _shot.From + direction * 5.0f;
            _shot.Behaviour = &_kinds[kind];
            _shot.View = Views[kind];
            _flying[std::size_t(i)] = _range.Group->SpawnProjectile(_shot, nullptr, 1);
        }
        if (_flying[std::size_t(i)]) return;  // the rest, and what is too much of its kind, is the hero's
        auto& bullet = *_bullets[std::size_t(i)];
        if (!bullet.IsDisposed()) return;
        bullet.Shoot(direction);
        _range.Renderer->AddProjectile(framework::Lent<IProjectileView>(&bullet), true);
    }

    int _count, _shots = 0;
    ShootingRange _range{engine::ContentFolder("content"), true};
    std::shared_ptr<HitCounter> _hero;
    std::vector<configuration::ProjectilesTable::Behaviour> _kinds;
    ProjectileSpawn _shot;
    std::vector<Activity> _flying;
    std::array<std::shared_ptr<Bullet>, 1000> _bullets;
};

// The cost must grow no faster than the number of shots.
void FlyShots(benchmark::State& state) {
    engine::UiSystem::Get().Open("build/art");
    engine::RegisterComponents();
    Volley volley(int(state.range(0)));
    for (int i = 0; i < 1200; ++i) volley.Frame();
    const auto before = Allocations();
    for (auto _ : state) volley.Frame();
    state.counters["allocations"] = double(Allocations() - before) / double(state.iterations());
    state.SetItemsProcessed(state.iterations() * state.range(0));
}
BENCHMARK(FlyShots)->ArgName("shots")->Arg(50)->Arg(250)->Arg(1000)->Unit(benchmark::kMicrosecond);

}  // namespace
