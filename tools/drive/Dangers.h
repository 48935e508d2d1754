#pragma once
#include <cstdint>
#include <glm/glm.hpp>
#include <map>
#include <set>
#include <string>
#include <vector>

#include "engine/scene/Handle.h"

namespace game {
class ILevelCtx;
class IAbilityTarget;
class IProjectileView;
class TriggerHandler;
class VisualEffectView;
}  // namespace game

inline glm::vec2 OnGround(const glm::vec3& place) { return {place.x, place.z}; }

// What a player sees coming: where something will hurt him within the next second, as far as it can be told
// from what moved and who winds up. He needs a moment to notice what is new.
class Dangers {
public:
    // Once a frame.
    void Look(game::ILevelCtx& level);
    // For a new room.
    void Forget() { *this = {}; }

    // How many hits it costs, roughly, to walk like this from here. Metres per second.
    float Of(glm::vec2 from, glm::vec2 velocity) const;

    // Thorns and the like, which one walks around.
    bool IsThorny(glm::vec2 place) const;

private:
    // A round thing, or one that reaches forward from its place. Metres and seconds from now.
    struct Danger {
        glm::vec2 place, velocity{0};
        float radius = 0;
        glm::vec2 reach{0};
        float begins = 0, ends = 10;
    };
    struct Seen {
        glm::vec2 place, velocity{0};
        float arc = 0, arcSpeed = 0;
        int frames = 0;
    };
    using Memory = std::map<std::uintptr_t, Seen>;

    const Seen& Follow(std::uintptr_t thing, glm::vec2 place, float arc = 0);
    void LookAtShot(const game::IProjectileView& shot);
    void LookAtEnemy(const game::IAbilityTarget& enemy);
    void LookAtTraps();
    void FindTraps();
    void FeelPain(game::ILevelCtx& level);

    std::set<std::string> _shots;  // the looks of what enemies shoot
    Memory _before, _now;
    std::vector<Danger> _dangers;
    std::vector<engine::Handle<game::TriggerHandler>> _traps;
    std::vector<engine::Handle<game::VisualEffectView>> _puddles;
    int _frame = 0;  // in this room
    std::vector<glm::vec2> _thorns;
    std::int32_t _health = 0;
    glm::vec2 _sore{0};   // where something hurt him,
    int _soreFrames = 0;  // and how long he still minds it
};
