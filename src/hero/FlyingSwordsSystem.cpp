/*
 * Runs timed spawners that put swords near a pivot and later turn each into an ordinary
 * projectile. OnUpdate first advances the spawners, which may add swords, then the waiting swords,
 * which grow and are launched when their wait is over. A sword's direction is fixed when it
 * appears, so it flies towards where its target stood then. While it waits, the sword itself is
 * the view that the renderer draws.
 */
#include "hero/FlyingSwordsSystem.h"

#include "combat/projectiles/InstancedProjectileRendererService.h"
#include "configuration/GameConfiguration.h"
#include "configuration/constants/Layers.h"
#include "engine/core/IRandom.h"

namespace game {
namespace {

constexpr float FlightHeight = 0.5f;
constexpr float NearestStart = 1, FarthestStart = 1.5f;  // metres from the hero
// It has its full size after two thirds of its wait.
constexpr float Growth = 1.5f;

}  // namespace

Activity FlyingSwordsSystem::StartSwordSpawnerActivity(FlyingSwordSettings settings) {
    return _activities.Start({std::move(settings)});
}

void FlyingSwordsSystem::Dispose() {
    AActivitySystem::Dispose();
    _swords.Dispose();
}

void FlyingSwordsSystem::OnUpdate(float deltaTime) {
    _activities.Visit([&](SwordSpawner& spawner) {
        spawner.time += deltaTime;
        if (spawner.time < spawner.settings.SpawnRate) return;
        // Subtracting keeps the remainder: with a rate of 2 and a time of 2.1, the next sword
        // counts from 0.1. One update starts at most one sword per spawner.
        spawner.time -= spawner.settings.SpawnRate;
        StartSword(spawner.settings);
    });

    const float wait = _configuration.Logic().Constants.FlyingSwordSpawnTime;
    _swords.Visit([&](Sword& sword) {
        sword.time += deltaTime;
        if (wait <= sword.time) {
            Launch(sword);
            // Comes after Launch, because it clears the settings that Launch reads and makes
            // IsDisposed true.
            sword.Dispose();
            return;
        }
        const auto& view = _configuration.View().Projectiles.GetInstancedView(sword.View());
        sword.scale = view.ProjectileAspectScale;
        // Only x grows: with a wait of 0.9 s it is half at 0.3 s and full from 0.6 s.
        sword.scale.x *= glm::clamp(sword.time / wait * Growth, 0.0f, 1.0f);
    });
}

void FlyingSwordsSystem::StartSword(const FlyingSwordSettings& settings) {
    const glm::vec3 centre = settings.Pivot->Position();
    _near.clear();
    _targets.IterateTargetsAround(centre, settings.TargetPickerRadius,
                                  configuration::Constants::Layers::MaskEnemy,
                                  [&](HitHandler& target) { _near.push_back(target.Owner().Position()); });
    // Without a behaviour the sword would count as disposed from the start, and Launch needs it
    // for the speed.
    if (_near.empty() || !settings.ProjectileBehaviour) return;
    const glm::vec3 target = _random.Pick(_near);
    const glm::vec3 start = _movement.PickRandomPointWithinLevel(centre, NearestStart, FarthestStart);

    Sword* sword = _swords.GetFreeObject();
    if (!sword) return;
    sword->settings = settings;
    sword->position = {start.x, FlightHeight, start.z};
    const glm::vec3 way(target.x - start.x, 0, target.z - start.z);
    // Normalising a zero vector would give NaN, so a target right at the start point gets a fixed
    // direction.
    sword->direction = glm::length(way) > 0 ? glm::normalize(way) : glm::vec3(0, 0, 1);
    sword->scale = glm::vec3(0);
    sword->time = 0;
    _projectiles.CommandBufferProjectileRenderer().AddProjectile(framework::Lent<IProjectileView>(sword),
                                                                 true);
}

void FlyingSwordsSystem::Launch(const Sword& sword) {
    ProjectileSpawn shot;
    shot.From = shot.ShooterPosition = sword.position;
    shot.To = sword.position + sword.direction;
    shot.Damage = sword.settings.Damage;
    shot.TargetMask = configuration::Constants::Layers::MaskEnemy;
    shot.Behaviour = sword.settings.ProjectileBehaviour;
    shot.View = sword.settings.ProjectileView;
    shot.Speed = shot.Behaviour->Speed;
    shot.OnTargetHit = sword.settings.OnTargetHit;
    _projectiles.SpawnProjectile(std::move(shot));
}

}  // namespace game
