#include "level/rewards/RewardItemsSys.h"

#include "combat/projectiles/InstancedProjectileRendererService.h"
#include "configuration/GameConfiguration.h"
#include "configuration/constants/Layers.h"
#include "engine/core/Log.h"
#include "engine/core/TypeName.h"
#include "engine/physics/Physics.h"
#include "engine/render/SpriteRenderer.h"
#include "engine/render/TextRenderer.h"
#include "engine/scene/Template.h"
#include "engine/services/Platform.h"
#include "framework/services/DestroyObjectItem.h"
#include "framework/services/ILocalizationService.h"
#include "level/rewards/DropPlace.h"
#include "level/rewards/RewardPicture.h"
#include "run/IProjectileView.h"
#include "services/AudioSystem.h"

namespace game {

using framework::Make;

namespace {

constexpr int FramesToGather = 15;
constexpr float HopWidth = 1;             // metres
constexpr float Speed = 24;               // metres per second, to the hero
constexpr float ReachSquared = 0.5f;      // square metres around the hero
constexpr float EffectBelowItem = 0.05f;  // metres
constexpr float Paleness = 0.6f;          // of names, so that they can be read on grass
constexpr float LineHeight = 0.55f;       // metres of ground from one name to the next below it

}  // namespace

// One thing on the floor.
class RewardItemsSys::ARewardActivity : public virtual framework::IBaseDisposable {
public:
    glm::vec3 Start{0}, Target{0};  // of its hop
    float SpreadTime = 0;
    bool Spread = false;  // the hop is over
    RewardDefinition Reward;
    framework::Lent<IVisualEffectActivity> Effect;

    virtual glm::vec3 Place() const = 0;
    virtual void MoveTo(const glm::vec3& position) = 0;

    bool IsDisposed() const override { return _disposed; }
    void Dispose() override {
        _disposed = true;
        Effect.Dispose();
        Effect = nullptr;
    }

protected:
    void Arm(const glm::vec3& start, const glm::vec3& target, RewardDefinition reward) {
        Start = start;
        Target = target;
        SpreadTime = 0;
        Spread = _disposed = false;
        Reward = std::move(reward);
    }

private:
    bool _disposed = true;
};

class RewardItemsSys::ScoreRewardActivity final : public ARewardActivity, public virtual IProjectileView {
public:
    void Reset(const std::string& view, const glm::vec3& start, const glm::vec3& target) {
        Arm(start, target, ExperienceRewardDefinition());
        _view = &view;
        _position = start;
    }
    glm::vec3 Place() const override { return _position; }
    void MoveTo(const glm::vec3& position) override { _position = position; }

    const std::string& View() const override { return *_view; }
    glm::vec3 Position() const override { return _position; }
    glm::vec3 Direction() const override { return {0, 0, 1}; }
    glm::vec3 Scale() const override { return glm::vec3(1); }
    float ParabolicCoordinate() const override { return 0; }
    bool Enabled() const override { return true; }

private:
    const std::string* _view = nullptr;
    glm::vec3 _position{0};
};

class RewardItemsSys::SpriteRewardActivity final : public ARewardActivity {
public:
    explicit SpriteRewardActivity(engine::Handle<engine::SceneObject> object)
        : _object(object),
          _name(object->GetComponentInChildren<engine::TextRenderer>(true)),
          _usualPlace(_name->Owner().LocalPosition()) {}

    void Reset(const RewardDefinition& reward, const RewardPicture& picture, float size,
               const std::string& text, const glm::vec4& colour, const glm::vec3& start,
               const glm::vec3& target) {
        Arm(start, target, reward);
        auto& sprite = *_object->GetComponentInChildren<engine::SpriteRenderer>(true);
        sprite.SetSprite(picture.Sprite);
        sprite.Size = {picture.Sprite->size.x * size / picture.Sprite->size.y, size};
        _name->Text = text;
        _name->Colour = glm::mix(colour, glm::vec4(1), Paleness);
        MoveTo(start);
        _object->SetActive(true);
    }
    glm::vec3 Place() const override { return _object->Position(); }
    void MoveTo(const glm::vec3& position) override { _object->SetPosition(position); }

    // Once it lies there, its name stands as if it lay elsewhere.
    void MoveName(const glm::vec3& place) {
        _namePlace = place;
        _name->Owner().SetLocalPosition(_usualPlace + place - Target);
    }
    const glm::vec3& NamePlace() const { return _namePlace; }
    float NameWidth() const { return _name->Width(); }

    void Dispose() override {
        ARewardActivity::Dispose();
        if (_object) _object->SetActive(false);
    }

private:
    engine::Handle<engine::SceneObject> _object;
    engine::Handle<engine::TextRenderer> _name;
    glm::vec3 _usualPlace, _namePlace{0};
};

RewardItemsSys::RewardItemsSys(const configuration::GameConfiguration& configuration,
                               const framework::ILocalizationService& localization, AudioSystem& audio,
                               InstancedProjectileRendererService& renderer, const PivotRefComp& hero,
                               float height, ReceiveReward receiveReward)
    : _configuration(configuration),
      _localization(localization),
      _audio(audio),
      _renderer(renderer),
      _hero(hero),
      _height(height),
      _receiveReward(std::move(receiveReward)),
      _viewRoot(engine::SceneObject::Create("[Drop]")),
      _coins(Add(Make<framework::Pool<ScoreRewardActivity>>())),
      _sprites(Add(Make<framework::PoolEx<SpriteRewardActivity>>([this] {
          const auto& sample = _configuration.View().Items.Sprite;
          return Make<SpriteRewardActivity>(sample.Get()->Instantiate(&*_viewRoot));
      }))) {
    Add(Make<framework::DestroyObjectItem>(_viewRoot));
}

void RewardItemsSys::SpawnRewardItem(const glm::vec3& position, const RewardDefinition& reward,
                                     framework::Lent<IVisualEffectActivity> effect) {
    _updateCounter = FramesToGather;
    _inProgress.Set(true);
    const glm::vec3 start(position.x, _height, position.z);
    if (std::holds_alternative<ExperienceRewardDefinition>(reward)) {
        SpawnCoin(start);
    } else {
        SpawnSprite(start, reward, effect);
    }
}

void RewardItemsSys::SpawnCoin(const glm::vec3& position) {
    if (_coins->Condense() > MAX_ITEMS_COUNT) return;
    auto* coin = _coins->GetFreeObject();
    if (!coin) return;
    coin->Reset(_configuration.View().Items.ExperienceProjectile, position,
                FindDropPlace(position, HopWidth, *engine::Platform::Current().Random));
    _renderer.AddProjectile(framework::Lent<IProjectileView>(coin), true);
}

void RewardItemsSys::SpawnSprite(const glm::vec3& position, const RewardDefinition& reward,
                                 framework::Lent<IVisualEffectActivity> effect) {
    const RewardPicture picture = GetRewardPicture(_configuration, reward);
    auto* item =
        picture.Sprite && _sprites->Condense() <= MAX_ITEMS_COUNT ? _sprites->GetFreeObject() : nullptr;
    if (!item) {
        if (!picture.Sprite) {
            std::visit(
                [](auto& kind) {
                    engine::Log::Error("Unsupported reward type - " +
                                       engine::TypeName<std::decay_t<decltype(kind)>>());
                },
                reward);
        }
        effect.Dispose();
        return;
    }
    std::string text = _localization.Localize(picture.NameKey);
    if (picture.Count > 1) text += " x" + std::to_string(picture.Count);
    const auto& view = _configuration.View();
    item->Reset(reward, picture, view.Items.SpriteSize, text, view.UI.RarityColors.at(picture.Rarity),
                position, FindDropPlace(position, HopWidth, *engine::Platform::Current().Random));
    item->Effect = effect;
    PlaceName(*item);
}

// Inside the room, and below the names that lie there.
void RewardItemsSys::PlaceName(SpriteRewardActivity& item) {
    const float half = item.NameWidth() / 2;
    glm::vec3 place = item.Target;
    for (const float side : {-1.0f, 1.0f}) {
        engine::RaycastHit wall;
        if (engine::Physics::Get().Raycast({{item.Target.x, 0.5f, item.Target.z},
                                            {side, 0, 0},
                                            half,
                                            configuration::Constants::Layers::MaskBorders},
                                           wall))
            place.x -= side * (half - wall.distance);
    }
    for (bool isFree = false; !isFree;) {
        isFree = true;
        _sprites->Visit([&](SpriteRewardActivity& other) {
            const glm::vec3 way = glm::abs(other.NamePlace() - place);
            if (&other == &item || way.x > half + other.NameWidth() / 2 || way.z > LineHeight * 0.99f) return;
            place.z = other.NamePlace().z - LineHeight;
            isFree = false;
        });
    }
    item.MoveName(place);
}

bool RewardItemsSys::StartReceiveRewardActivity(std::int32_t soft, std::int32_t experience) {
    _receiveTriggered = true;
    _updateCounter = FramesToGather;
    const std::int32_t count = _coins->Condense();
    if (count == 0) return false;
    // The first ones get what can't be divided.
    const auto share = [count](std::int32_t whole, std::int32_t i) {
        return whole / count + (i < whole % count ? 1 : 0);
    };
    for (std::int32_t i = 0; i < count; ++i) {
        _coins->Objects()[static_cast<std::size_t>(i)]->Reward =
            ExperienceRewardDefinition{share(experience, i), share(soft, i)};
    }
    return true;
}

void RewardItemsSys::Complete() {
    _enforceCompletion = true;
    _updateCounter = FramesToGather;
    _inProgress.Set(true);
}

void RewardItemsSys::OnUpdate(float deltaTime) {
    int flying = 0;
    _coins->Visit([&](auto& coin) { Hop(coin, deltaTime); });
    if (_receiveTriggered) {
        const auto collect = [&](auto& item) {
            ++flying;
            Collect(item, deltaTime);
        };
        _coins->Visit(collect);
        _sprites->Visit(collect);
    } else {
        _sprites->Visit([&](auto& item) { Hop(item, deltaTime); });
    }
    _updateCounter = _receiveTriggered && flying == 0 ? _updateCounter - 1 : FramesToGather;
    _inProgress.Set(_updateCounter > 0);
}

void RewardItemsSys::Hop(ARewardActivity& item, float deltaTime) {
    if (item.Spread) return;
    const auto& view = _configuration.View().Enemies;
    item.SpreadTime += deltaTime;
    if (item.SpreadTime < view.DroppedRewardSpreadTime) {
        const float part = item.SpreadTime / view.DroppedRewardSpreadTime;
        glm::vec3 place = glm::mix(item.Start, item.Target, part);
        place.y = part < 0.5f ? glm::mix(item.Start.y, view.DroppedRewardsSpreadHeight, part * 2)
                              : glm::mix(view.DroppedRewardsSpreadHeight, item.Target.y, part * 2 - 1);
        item.MoveTo(place);
    } else {
        const bool isCoin = std::holds_alternative<ExperienceRewardDefinition>(item.Reward);
        const auto& sounds = _audio.Configuration();
        _audio.PlaySound(isCoin ? sounds.CoinSpawned : sounds.ItemSpawned);
        item.MoveTo(item.Target);
        item.Spread = true;
    }
    if (item.Effect)
        item.Effect.Get()->Transform()->SetPosition(item.Place() - glm::vec3(0, EffectBelowItem, 0));
}

void RewardItemsSys::Collect(ARewardActivity& item, float deltaTime) {
    const glm::vec3 hero = _hero.Val ? _hero.Val->Position() : glm::vec3(0);
    const glm::vec3 target(hero.x, _height, hero.z);
    glm::vec3 way = target - item.Place();
    const float distance = glm::length(way);
    way.y = 0;
    if (_enforceCompletion) {
        item.MoveTo(target);
    } else if (glm::length(way) > 0) {
        item.MoveTo(item.Place() + glm::normalize(way) * std::min(distance, deltaTime * Speed));
    }
    if (item.Effect) item.Effect.Get()->Transform()->SetPosition(item.Place());

    way = target - item.Place();
    if (way.x * way.x + way.z * way.z > ReachSquared) return;
    const RewardDefinition reward = item.Reward;
    item.Dispose();
    const bool isCoin = std::holds_alternative<ExperienceRewardDefinition>(reward);
    const auto& sounds = _audio.Configuration();
    _audio.PlaySound(isCoin ? sounds.CoinReceived : sounds.ItemReceived);
    _receiveReward(reward);
}

}  // namespace game
