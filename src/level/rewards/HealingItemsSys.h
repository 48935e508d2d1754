#pragma once
#include <vector>

#include "combat/InstancedLook.h"
#include "framework/lifetime/ADisposable.h"
#include "framework/pools/IActivity.h"
#include "framework/pools/Pool.h"
#include "framework/reactive/ReactiveProperty.h"
#include "run/stats/HealingBonusComp.h"
#include "run/stats/References.h"

namespace configuration {
struct ConstantsTable;
struct EnemiesViewConfiguration;
}  // namespace configuration

namespace game {

// Hearts: they lie on the floor for a moment, glide to the hero and heal him. All of a size are one draw
// call.
class HealingItemsSys final : public framework::ADisposable, public virtual framework::IUpdatableSystem {
public:
    using ProcessHealing = framework::Callback<void(std::int32_t hp, HealingType type)>;

    HealingItemsSys(const configuration::EnemiesViewConfiguration& view,
                    const configuration::ConstantsTable& constants, const PivotRefComp& hero,
                    ProcessHealing processHealing);

    // Hearts or BigHearts.
    void SpawnHealingItem(std::int32_t hp, const glm::vec3& position, HealingType type);
    // Nothing waits on the floor any more.
    void EnforceHealingReceive() { _enforced = true; }
    // Everything heals in the next frame.
    void Complete() { _enforceCompletion = true; }
    // Until the gates are open and no heart is left.
    framework::ReadOnlyProperty<bool> InProgress() const { return _inProgress; }

    void OnUpdate(float deltaTime) override;

private:
    class HealingItemActivity;
    void Draw();

    const configuration::EnemiesViewConfiguration& _view;
    const configuration::ConstantsTable& _constants;
    const PivotRefComp& _hero;
    ProcessHealing _processHealing;
    framework::Ref<framework::Pool<HealingItemActivity>> _pool;
    InstancedLook _hearts, _bigHearts;
    float _turn = 0;  // degrees
    framework::ReactiveProperty<bool> _inProgress{true};
    bool _enforced = false, _enforceCompletion = false;
};

}  // namespace game
