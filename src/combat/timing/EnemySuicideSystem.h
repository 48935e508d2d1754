#pragma once
#include "combat/Activities.h"
#include "run/hits/HitHandler.h"
#include "run/stats/References.h"

namespace game {

struct SuicideWatch {
    engine::Handle<HitHandler> enemy;
    float radius = 0, timer = 0;  // metres and seconds; 0: neither
    framework::Action startDead;
    float time = 0;
    bool IsLost() const { return !enemy; }
    void OnEnd() const {
        if (enemy && startDead) startDead();  // who has gone with his figure can't answer
    }
};

// Enemies that destroy themselves near the hero or after a while. Who is in the air, or nowhere, comes back
// first.
class EnemySuicideSystem final : public AActivitySystem<SuicideWatch> {
public:
    explicit EnemySuicideSystem(const PivotRefComp& player) : _player(player) {}

    // Calls startDead once, however the activity ends: also when it is disposed because he died otherwise.
    Activity StartEnemySuicideActivity(engine::Handle<HitHandler> enemy, float suicideRadius,
                                       float suicideTimer, framework::Action startDead);

    void OnUpdate(float deltaTime) override;
    // Ends all without a call. A level does this first when it ends, before its enemies go.
    void Dispose() override;

private:
    const PivotRefComp& _player;
};

}  // namespace game
