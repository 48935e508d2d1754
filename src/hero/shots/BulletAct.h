#pragma once
#include <algorithm>
#include <cstdint>
#include <glm/glm.hpp>
#include <vector>

#include "engine/core/RecycledMemory.h"
#include "run/IProjectileView.h"

namespace game {

// A shot of the hero that is about to fly.
struct BulletSpawnInfo {
    glm::vec3 Position{0}, Direction{0, 0, 1};
    float Timeout = 0;    // seconds of life
    float PreciseDt = 0;  // seconds that it is too early; negative: it has flown already
    float DamageFactor = 1;
    float DistanceToEnable = 0;  // metres that it flies before it is there
    float AngularSpeed = 0;      // degrees per second towards the nearest enemy
};

// A shot of the hero in flight. Abilities change it when it hits something. Pooled.
class BulletAct final : public virtual IProjectileView {
public:
    // It looks for hits from a little behind on, so that nobody slips through between two frames. Metres.
    static constexpr float LookBehind = 0.2f;

    glm::vec3 Pos{0}, Dir{0, 0, 1};  // Dir has length 1
    float Timeout = 0;               // seconds left
    float DamageFactor = 1;
    float DistancePassed = 0, EnablesAfterDistance = 0;
    float AngularSpeed = 0;
    std::int32_t Bounce = 0;  // off walls and from enemy to enemy
    float Behind = 0;         // how far behind it is still its own way, metres
    bool IsFresh = true;      // nobody has been looked for where it begins
    float Reach = 0;          // how far ahead it strikes, metres
    std::string ViewName;

    void Reset(const BulletSpawnInfo& info, const std::string& view) {
        Pos = info.Position;
        Dir = glm::normalize(info.Direction);
        Timeout = info.Timeout;
        DamageFactor = info.DamageFactor;
        DistancePassed = 0;
        EnablesAfterDistance = info.DistanceToEnable;
        AngularSpeed = info.AngularSpeed;
        Bounce = 0;
        Behind = LookBehind;
        IsFresh = true;
        Reach = 0;
        ViewName = view;
        _hits.clear();
    }

    // It hits nobody twice, unless a wall has turned it back.
    bool HasHit(std::int32_t hitHandlerId) const {
        return std::ranges::find(_hits, hitHandlerId) != _hits.end();
    }
    void RegisterHit(std::int32_t hitHandlerId) { _hits.push_back(hitHandlerId); }
    void DeregisterHit(std::int32_t hitHandlerId) { std::erase(_hits, hitHandlerId); }
    void ForgetHits() { _hits.clear(); }

    const std::string& View() const override { return ViewName; }
    glm::vec3 Position() const override { return Pos; }
    glm::vec3 Direction() const override { return Dir; }
    glm::vec3 Scale() const override { return glm::vec3(1); }
    float ParabolicCoordinate() const override { return 0; }
    bool Enabled() const override { return DistancePassed >= EnablesAfterDistance; }
    bool IsDisposed() const override { return Timeout <= 0; }
    void Dispose() override { Timeout = -1; }

private:
    std::vector<std::int32_t, engine::RecycledMemory<std::int32_t>> _hits;  // ids of HitHandlers
};

}  // namespace game
