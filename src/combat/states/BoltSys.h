#pragma once
#include <vector>

#include "combat/Activities.h"
#include "combat/InstancedLook.h"
#include "run/level/ILevelEffects.h"
#include "run/level/ILevelTargets.h"
#include "run/stats/RunComponents.h"

namespace game {

struct VisibleBolt {
    engine::Handle<engine::SceneObject> source, target;
    float timeout = 0;  // seconds left
    bool IsLost() const { return !target; }
};

// Lightning that strikes targets around one that was hit.
class BoltSys final : public AActivitySystem<VisibleBolt> {
public:
    // As ILevelTargets::IterateTargetsAround.
    using IterateTargetsAround = framework::Callback<void(
        const glm::vec3& position, float radius, std::uint32_t mask, const ILevelTargets::OnTarget& action)>;

    // The factor is read at each strike.
    BoltSys(const configuration::EnemiesViewConfiguration& view,
            std::shared_ptr<const FloatComponent> damageFactor, IterateTargetsAround iterateTargetsAround,
            StartEffect startEffect);

    // Strikes the first `hits` who accept it. The same source target sends out no second one within half a
    // second; without one there is no such pause.
    void MakeChainBoltHit(engine::Handle<engine::SceneObject> source, engine::Handle<HitHandler> sourceTarget,
                          float radius, std::int32_t damage, std::int32_t hits, std::uint32_t mask);

    void OnUpdate(float deltaTime) override;

private:
    struct Pause {
        std::int32_t source;
        float left;
    };

    void Show(const engine::Handle<engine::SceneObject>& source, HitHandler& target, float targetRadius);

    float _visibleSeconds, _width, _ballSeconds;
    std::string _ballEffect;
    InstancedLook _bolts;
    std::shared_ptr<const FloatComponent> _damageFactor;
    IterateTargetsAround _iterateTargetsAround;
    StartEffect _startEffect;
    std::vector<Pause> _pauses;
};

}  // namespace game
