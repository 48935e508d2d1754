#pragma once
#include "app/Surroundings.h"
#include "combat/feedback/VisualEffectsSys.h"
#include "combat/projectiles/InstancedProjectileRendererService.h"
#include "combat/projectiles/ProjectileSystemGroup.h"
#include "configuration/constants/Layers.h"
#include "configuration/view/ViewConfiguration.h"
#include "engine/physics/BoxCollider.h"
#include "engine/physics/Layers.h"
#include "engine/physics/Physics.h"
#include "engine/scene/Resources.h"
#include "run/level/ILevelTargets.h"
#include "run/stats/SimpleDamageSources.h"

namespace game {

namespace Layers = configuration::Constants::Layers;

// Remembers the hits on somebody.
class HitCounter final : public IHitHandler {
public:
    std::vector<std::int32_t> Damages;
    bool Refuses = false;

    float TargetRadius() const override { return 1; }
    // Notes the damage before it answers, so `Damages` counts refused hits too.
    bool OnHit(const HitInfo& info) override {
        Damages.push_back(info.GetFullDamage(configuration::AdditionalDamageTarget::None));
        return !Refuses;
    }
    bool TryHeadShot(const HeadShotParameters&) override { return false; }
    bool IsDisposed() const override { return false; }
    void Dispose() override {}
};

// Who can be hit, without a level around them. What shots don't ask for answers nothing.
class RangeTargets final : public ILevelTargets {
public:
    game::HitHandlerCache& HitHandlerCache() override { return _cache; }
    // The same cache as above: this range makes no difference between the two kinds of lookup.
    game::HitHandlerCache& DeathNovaHitHandlerCache() override { return _cache; }
    void IterateTargetsAround(const glm::vec3& position, float radius, std::uint32_t mask,
                              const OnTarget& action) override {
        // Not initialised, so nothing past `count` may be read. There is room for 100 colliders.
        // Whoever has several of them in the sphere is passed to `action` once for each, as
        // nothing here removes duplicates.
        std::array<engine::Collider*, 100> found;
        const auto count = engine::Physics::Get().OverlapSphere(position, radius, mask, found);
        for (std::size_t i = 0; i < count; ++i) {
            // Colliders without a hit handler, such as those from a bare AddBox, are passed over.
            if (auto* target = _cache.GetHitHandler(*found[i])) action(*target);
        }
    }
    void MakeAreaDamage(const glm::vec3& position, float radius, const IDamageRangeSource& damage,
                        float factor, DamageType type, DamageElement element, std::uint32_t mask,
                        const OnTarget& onTargetHit) override {
        IterateTargetsAround(position, radius, mask, [&](HitHandler& target) {
            // The hit comes first in the condition, so damage is dealt even without a callback.
            // The callback hears only of hits that were accepted.
            if (target.Hit(HitInfo(damage, factor, type, element)) && onTargetHit) onTargetHit(target);
        });
    }
    Activity StartHitHandlerAct(HitHandlerSettings) override { return {}; }
    Activity StartAbilityTargetActivity(framework::Ref<IAbilityTarget>) override { return {}; }
    void IterateOverAbilityTargets(const framework::Callback<void(IAbilityTarget&)>&) override {}
    IAbilityTarget* GetAbilityTargetByHitHandlerId(std::int32_t) override { return nullptr; }
    std::span<const ClosestTarget> PickClosestTargets(std::int32_t) override { return {}; }
    Activity StartTargetAct(engine::Handle<engine::SceneObject>) override { return {}; }
    Operation StartTrackTargetAct(framework::Action, engine::Handle<engine::SceneObject>,
                                  std::shared_ptr<PivotRefComp>) override {
        return {};
    }
    Operation StartWaitForTargetAct(framework::Action) override { return {}; }
    Operation StartWaitSphereOverlapAct(framework::Action, engine::Handle<engine::SceneObject>,
                                        const glm::vec3&, float, float, std::uint32_t,
                                        std::int32_t) override {
        return {};
    }

private:
    game::HitHandlerCache _cache;
};

// A place without walls or people, where everything flies that enemies shoot.
class ShootingRange {
public:
    // How shots look may be left out.
    explicit ShootingRange(engine::ContentFolder content, bool withLooks = false)
        : _resources(std::move(content)) {
        if (withLooks) {
            const auto view = _resources.Load<configuration::ViewConfiguration>("view");
            EffectLooks = view->VisualEffects;
            ShotLooks = view->Projectiles;
        }
        // Built here and not in an initializer, because the looks it is given are loaded just
        // above.
        Renderer.emplace(Effects, ShotLooks);
        // AddBox finds layers by name, so the names must be set before the first box.
        Layers::SetNames();
        Group = framework::Make<ProjectileSystemGroup>(Targets, *Renderer, Shields, Hero, EnemyLooks);
    }
    // Users go before what they use: the group was given the renderer, the renderer the effects,
    // and the effects their pool.
    ~ShootingRange() {
        Group->Dispose();
        Renderer->Dispose();
        Effects.Dispose();
        EffectPool.Dispose();
    }

    engine::Handle<engine::SceneObject> AddBox(std::string_view layer, const glm::vec3& position,
                                               const glm::vec3& size) {
        const auto box = engine::SceneObject::Create(std::string(layer));
        box->SetPosition(position);
        box->SetLayer(engine::Layers::Find(layer));
        box->AddComponent<engine::BoxCollider>(glm::vec3(0), size, false);
        return box;
    }
    // A metre high.
    std::shared_ptr<HitCounter> AddTarget(std::string_view layer, const glm::vec3& position,
                                          float width = 0.5f) {
        // `position` is where the feet are: the box is 1 high and its centre is lifted by 0.5, so
        // at height 0 it reaches from 0 to 1.
        const auto box = AddBox(layer, position + glm::vec3(0, 0.5f, 0), {width, 1, width});
        auto counter = framework::Make<HitCounter>();
        box->AddComponent<HitHandler>().SetHitHandler(counter);
        // A second target on this layer takes the first one's place as the hero.
        if (layer == "Player") Hero.Val = box;
        return counter;
    }
    void Fly(float seconds, float step = 1 / 60.0f) {
        engine::Physics::Get().SyncTransforms();
        // The half step absorbs rounding errors in the sum. For 0.1 s at 1/60 the limit is about
        // 0.092, so there are 6 steps even if the sixth sum ends a hair below 0.1. Less than half
        // a step doesn't move anything.
        for (float time = 0; time < seconds - step / 2; time += step) Group->OnUpdate(step);
    }

private:
    // Declared first, so that the platform is there before the members below are built and goes
    // after them.
    Surroundings _surroundings;
    engine::Resources _resources;

public:
    configuration::VisualEffectsViewConfiguration EffectLooks;
    configuration::ProjectilesViewConfiguration ShotLooks;
    configuration::EnemiesViewConfiguration EnemyLooks;
    SceneObjectPool<VisualEffectView> EffectPool{"[VisualEffects]"};
    VisualEffectsSys Effects{EffectPool, EffectLooks};
    std::optional<InstancedProjectileRendererService> Renderer;
    RangeTargets Targets;
    PlayerShieldsGuardComp Shields;
    PivotRefComp Hero;
    std::shared_ptr<ProjectileSystemGroup> Group;
};

}  // namespace game
