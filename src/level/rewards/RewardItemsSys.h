#pragma once
#include "framework/lifetime/ADisposable.h"
#include "framework/pools/Pool.h"
#include "framework/reactive/ReactiveProperty.h"
#include "run/IVisualEffectActivity.h"
#include "run/RewardDefinitions.h"
#include "run/stats/References.h"

namespace configuration {
class GameConfiguration;
}
namespace framework {
class ILocalizationService;
}

namespace game {

class AudioSystem;
class InstancedProjectileRendererService;

// What enemies drop, except hearts: it hops out, lies on the floor, and flies to the hero once the gates are
// open. What a coin is worth is settled only then.
class RewardItemsSys final : public framework::ADisposable, public virtual framework::IUpdatableSystem {
public:
    static constexpr int MAX_ITEMS_COUNT = 2000;  // of coins, and of other things

    using ReceiveReward = framework::Callback<void(const RewardDefinition&)>;

    // height: at which things lie and fly, metres.
    RewardItemsSys(const configuration::GameConfiguration& configuration,
                   const framework::ILocalizationService& localization, AudioSystem& audio,
                   InstancedProjectileRendererService& renderer, const PivotRefComp& hero, float height,
                   ReceiveReward receiveReward);

    // The effect, if any, goes with the item.
    void SpawnRewardItem(const glm::vec3& position, const RewardDefinition& reward,
                         framework::Lent<IVisualEffectActivity> effect);
    // Shares these out among the coins that lie there and lets everything fly. False, and nobody has got
    // them, when there is no coin.
    bool StartReceiveRewardActivity(std::int32_t soft, std::int32_t experience);
    // Everything arrives in the next frame.
    void Complete();
    // Until all has arrived, and a moment longer.
    framework::ReadOnlyProperty<bool> InProgress() const { return _inProgress; }

    void OnUpdate(float deltaTime) override;

private:
    class ARewardActivity;
    class ScoreRewardActivity;
    class SpriteRewardActivity;

    void SpawnCoin(const glm::vec3& position);
    void SpawnSprite(const glm::vec3& position, const RewardDefinition& reward,
                     framework::Lent<IVisualEffectActivity> effect);
    void PlaceName(SpriteRewardActivity& item);
    void Hop(ARewardActivity& item, float deltaTime);
    void Collect(ARewardActivity& item, float deltaTime);

    const configuration::GameConfiguration& _configuration;
    const framework::ILocalizationService& _localization;
    AudioSystem& _audio;
    InstancedProjectileRendererService& _renderer;
    const PivotRefComp& _hero;
    float _height;
    ReceiveReward _receiveReward;

    engine::Handle<engine::SceneObject> _viewRoot;
    framework::Ref<framework::Pool<ScoreRewardActivity>> _coins;
    framework::Ref<framework::PoolEx<SpriteRewardActivity>> _sprites;
    framework::ReactiveProperty<bool> _inProgress{true};
    bool _receiveTriggered = false, _enforceCompletion = false;
    int _updateCounter = 0;  // frames until it isn't in progress any more
};

}  // namespace game
