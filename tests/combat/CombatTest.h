/*
 * Gives combat tests enemies to hurt and bodies and walls to run into. A TestEnemy hangs a
 * HitHandler on its scene object and points it at its own Victim, so a hit on that component ends
 * up in Victim::taken, where a test can compare it. CombatTest brings the surroundings and builds
 * the scene objects.
 */
#pragma once
#include <gtest/gtest.h>

#include "app/Surroundings.h"
#include "configuration/constants/Layers.h"
#include "engine/physics/BoxCollider.h"
#include "engine/physics/CharacterController.h"
#include "engine/physics/Physics.h"
#include "framework/lifetime/Make.h"
#include "run/IAbilityTarget.h"
#include "run/hits/HitHandler.h"
#include "run/stats/References.h"
#include "run/stats/RunComponents.h"

namespace game {

using engine::Handle;
using engine::SceneObject;

// Somebody who takes all hits and remembers them.
class Victim final : public virtual IHitHandler {
public:
    struct Taken {
        std::int32_t damage;
        DamageElement element;
        bool operator==(const Taken&) const = default;
    };

    float TargetRadius() const override { return 0.4f; }
    bool OnHit(const HitInfo& info) override {
        // A refused hit leaves no trace in `taken`, unlike in HitCounter of the shooting range.
        if (refuses) return false;
        taken.push_back({info.GetFullDamage(configuration::AdditionalDamageTarget::None), info.Element});
        return true;
    }
    bool TryHeadShot(const HeadShotParameters&) override { return false; }
    bool IsDisposed() const override { return false; }
    void Dispose() override {}

    std::vector<Taken> taken;
    bool refuses = false;
};

// An enemy as abilities see him.
class TestEnemy final : public virtual IAbilityTarget {
public:
    explicit TestEnemy(const glm::vec3& position) : object(SceneObject::Create("enemy")) {
        object->SetPosition(position);
        // `victim` is declared below `object` but exists here already, since member initializers
        // run before the constructor's body.
        object->AddComponent<game::HitHandler>().SetHitHandler(victim);
    }
    Handle<SceneObject> Pivot() const override { return object; }
    Handle<game::HitHandler> HitHandler() const override { return object->GetComponent<game::HitHandler>(); }
    bool IsAlive() const override { return alive; }
    Handle<game::EnemyView> EnemyView() const override { return nullptr; }
    bool IsDisposed() const override { return false; }
    void Dispose() override {}

    Handle<SceneObject> object;
    std::shared_ptr<Victim> victim = framework::Make<Victim>();
    // Hits don't change this: a test that wants a dead enemy has to set it.
    bool alive = true;
};

class CombatTest : public testing::Test {
protected:
    static std::shared_ptr<TestEnemy> Enemy(const glm::vec3& position) {
        return framework::Make<TestEnemy>(position);
    }
    static Handle<engine::CharacterController> Character(const glm::vec3& position, int layer = 0) {
        const auto object = SceneObject::Create("character");
        object->SetLayer(layer);
        object->SetPosition(position);
        return &object->AddComponent<engine::CharacterController>(glm::vec3{0, 0.5f, 0}, 0.3f, 1.0f);
    }
    static void Wall(const glm::vec3& position, const glm::vec3& size,
                     int layer = configuration::Constants::Layers::LayerWall) {
        const auto object = SceneObject::Create("wall");
        object->SetLayer(layer);
        object->SetPosition(position);
        object->AddComponent<engine::BoxCollider>(glm::vec3{0}, size);
        // Brings physics up to date, so that a query right after this call meets the wall where it
        // was put.
        engine::Physics::Get().SyncTransforms();
    }

    // As a member of the base it is built before the members of derived fixtures and outlives
    // them, so those may create scene objects in their initializers.
    Surroundings surroundings;
};

}  // namespace game
