/*
 * Keeps pushed characters in pooled activities, each with a list of impulses that have their own
 * time left. The system holds the shared power, duration and melee factor; Reset ties an activity
 * to a character with the system at hand, OnPush and OnControllerHit take in events, and Update
 * gets the frame time. The system counts as disposed exactly when its pool does.
 */
#pragma once
#include "engine/core/RecycledMemory.h"
#include "engine/physics/CharacterController.h"
#include "framework/pools/Pool.h"
#include "run/Activity.h"
#include "run/hits/PushableHandlerBehaviour.h"

namespace game {

// Shots, landings and the hero push enemies; several pushes add up while they last.
class PushSys final : public virtual framework::IUpdatableSystem {
public:
    // power: metres per second; duration: seconds; meleeFactor: of the push that running into the hero gives.
    PushSys(float power, float duration, float meleeFactor)
        : _power(power), _duration(duration), _meleeFactor(meleeFactor) {}

    // factor: how light he is.
    Activity StartPushableActivity(engine::Handle<engine::CharacterController> character,
                                   engine::Handle<PushableHandlerBehaviour> pushable, float factor,
                                   framework::Action makeMeleeAttack = {});

    void OnUpdate(float deltaTime) override;
    bool IsDisposed() const override { return _pool.IsDisposed(); }
    void Dispose() override { _pool.Dispose(); }

private:
    struct Impulse {
        glm::vec3 direction;
        float power;
        float duration;  // seconds left
    };
    class PushableActivity final : public virtual framework::IActivity, public virtual IPushBackHandler {
    public:
        void Reset(const PushSys& system, engine::Handle<engine::CharacterController> character, float factor,
                   framework::Action makeMeleeAttack);
        void Update(float deltaTime);
        void OnPush(const glm::vec3& direction, float factor) override;
        void OnControllerHit(const engine::Collider& collider) override;
        // The character handle doubles as the sign of life, so Dispose has to clear it, and an
        // activity without a character counts as over.
        bool IsDisposed() const override { return !_character; }
        void Dispose() override {
            _character = nullptr;
            // The pooled object may live on, so the callback is dropped to let go of what it
            // captured.
            _makeMeleeAttack = {};
        }

    private:
        engine::Handle<engine::CharacterController> _character;
        float _factor = 0, _power = 0, _duration = 0, _meleeFactor = 0;
        framework::Action _makeMeleeAttack;
        // A list and not a sum, because each push runs out at its own time.
        std::vector<Impulse, engine::RecycledMemory<Impulse>> _impulses;
    };

    float _power, _duration, _meleeFactor;
    framework::Pool<PushableActivity> _pool;
};

}  // namespace game
