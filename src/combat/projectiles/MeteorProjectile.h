#pragma once
#include "combat/projectiles/Projectile.h"
#include "framework/pools/Pool.h"

namespace game {

// Marks the ground, then falls there from high above and hurts all around.
class MeteorProjectile final : public Projectile {
public:
    static constexpr int MaxCount = 100;

    void Launch(const ProjectileSpawn& shot, float speedFactor);
    void Fly(float deltaTime, const ProjectileSurroundings& around);
    void Show(InstancedProjectileRendererService& renderer);
    void Dispose() override;

private:
    // What is seen of it: the meteor itself, and its mark.
    class VisualPart final : public virtual IProjectileView {
    public:
        void Show(const std::string& view, const glm::vec3& position, const glm::vec3& direction);

        glm::vec3 ShownPosition{0}, ShownScale{0};

        const std::string& View() const override { return _view; }
        glm::vec3 Position() const override { return ShownPosition; }
        glm::vec3 Direction() const override { return _direction; }
        glm::vec3 Scale() const override { return ShownScale; }
        float ParabolicCoordinate() const override { return 1; }
        bool Enabled() const override { return true; }
        bool IsDisposed() const override { return !_shown; }
        void Dispose() override { _shown = false; }

    private:
        std::string _view;
        glm::vec3 _direction{0};
        bool _shown = false;
    };

    framework::Pool<VisualPart> _parts{2, 1};
    VisualPart *_body = nullptr, *_mark = nullptr;  // of the pool
    float _radius = 0;                              // of the damage, metres
    float _spawnDuration = 0;                       // of the warning, seconds
    float _speedFactor = 1;
    float _time = 0;
};

}  // namespace game
