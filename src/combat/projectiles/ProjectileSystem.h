/*
 * Pools the shots of one kind and updates them. T supplies Launch, Fly and MaxCount, which are
 * bound at compile time, not by virtual calls. Start picks a free shot, readies it, shows it and
 * hands out the activity; SpawnProjectile does the readying with Arm and Launch.
 */
#pragma once
#include "combat/projectiles/InstancedProjectileRendererService.h"
#include "combat/projectiles/Projectile.h"
#include "framework/lifetime/ADisposable.h"
#include "framework/pools/Pool.h"

namespace game {

// Shots that fly in one way: T is a subclass of Projectile.
template <class T>
class ProjectilePool : public framework::ADisposable, public virtual framework::IUpdatableSystem {
public:
    ProjectilePool(const ProjectileSurroundings& around, InstancedProjectileRendererService& renderer)
        : _around(around), _renderer(renderer) {}

    // `launch` readies it. Null when there are too many.
    template <class F>
    Activity Start(F&& launch) {
        if (IsDisposed() || _pool->Count() >= T::MaxCount) return nullptr;
        T* projectile = _pool->GetFreeObject();
        if (!projectile) return nullptr;
        launch(*projectile);
        // Has to follow launch, since the renderer picks the group by View() as the shot is added.
        // A Show of T's own hides the base's.
        projectile->Show(_renderer);
        return Activity(projectile);
    }
    void OnUpdate(float deltaTime) override {
        if (IsDisposed()) return;
        _pool->Visit([&](T& projectile) { projectile.Fly(deltaTime, _around); });
    }

protected:
    // A copy, but of references: what they refer to has to outlive the pool.
    const ProjectileSurroundings _around;
    InstancedProjectileRendererService& _renderer;
    const framework::Ref<framework::Pool<T>> _pool = Add(framework::Make<framework::Pool<T>>());
};

template <class T>
class ProjectileSystem : public ProjectilePool<T>, public virtual IProjectileSystem {
public:
    using ProjectilePool<T>::ProjectilePool;

    Activity SpawnProjectile(const ProjectileSpawn& shot, OnProjectileExpired onExpired,
                             float speedFactor) override {
        return this->Start([&](T& projectile) {
            // Arm goes first, as Launch may read or replace what it set. If no shot is free,
            // onExpired is dropped uncalled.
            projectile.Arm(shot, std::move(onExpired));
            projectile.Launch(shot, speedFactor);
        });
    }
};

}  // namespace game
