#pragma once
#include <array>
#include <span>
#include <vector>

#include "engine/physics/Physics.h"
#include "framework/pools/Pool.h"
#include "run/IProjectileView.h"
#include "run/level/ILevelCtx.h"

namespace game {

// Something that circles around the hero. Knows when it last touched whom.
class RotatingThing final : public virtual IProjectileView {
public:
    void Reset(const std::string& view);
    // Whether it may touch somebody again, which it then has.
    bool TryTouch(const HitHandler& target, float time, float pause);

    const std::string& View() const override { return _view; }
    glm::vec3 Position() const override { return position; }
    glm::vec3 Direction() const override { return direction; }
    glm::vec3 Scale() const override { return scale; }
    float ParabolicCoordinate() const override { return 0; }
    bool Enabled() const override { return true; }
    bool IsDisposed() const override { return _disposed; }
    void Dispose() override { _disposed = true; }

    glm::vec3 position{0}, direction{0}, scale{1};

private:
    struct Touch {
        std::int32_t hitHandlerId;
        float time;
    };
    std::string _view;
    std::vector<Touch> _touches;
    bool _disposed = true;
};

// Two things on opposite sides of the circle.
class ThingActivity final : public virtual framework::IActivity {
public:
    using OnTouch = framework::Callback<void(HitHandler&)>;

    void Reset(const std::string& view, OnTouch onTouch);
    bool IsDisposed() const override { return things[0].IsDisposed(); }
    void Dispose() override;

    std::array<RotatingThing, 2> things;
    OnTouch onTouch;
};

// A circle around the hero on which things turn, evenly spread. Each touches somebody at most once in half a
// turn.
class ARotatingThingSys {
public:
    struct Orbit {
        engine::Handle<engine::SceneObject> Pivot;
        float Radius = 1, SecondsPerTurn = 1, Height = 0;  // metres above the pivot
        bool Clockwise = true;                             // seen from above
    };

    virtual ~ARotatingThingSys() = default;

    // Another pair. `projectile` names an InstancedProjectileView.
    Activity StartActivity(const std::string& projectile, ThingActivity::OnTouch onTouch);
    virtual void OnUpdate(float deltaTime);
    void Dispose() { _pool.Dispose(); }

protected:
    static constexpr int MAX_HITS_PER_THING = 4;      // in a frame
    using Found = std::array<engine::Collider*, 64>;  // each enemy has two

    ARotatingThingSys(ILevelCtx& level, const Orbit& orbit) : _level(level), _orbit(orbit) {}

    virtual void UpdateThing(RotatingThing& thing, const glm::vec3& position) = 0;
    // Whom the thing touches; returns how many.
    virtual std::size_t GetTargetsForHit(const RotatingThing& thing, Found& found) const = 0;
    // Flat, from the hero to a point of the circle.
    glm::vec3 Outwards(const glm::vec3& position) const;

private:
    void Touch(RotatingThing& thing, const ThingActivity::OnTouch& onTouch);

    ILevelCtx& _level;
    Orbit _orbit;
    framework::Pool<ThingActivity> _pool;
    float _time = 0;  // seconds since the level began
};

}  // namespace game
