#pragma once
#include "hero/PlayerView.h"
#include "run/IJourneyCtx.h"
#include "run/level/ILevelCtx.h"

namespace game {

// When the hero shoots: his attack clip runs as fast as his weapon reloads, and each time that it lets go, a
// shot leaves.
class PlayerShooting {
public:
    // Throws GameError when his animator has no attack.
    PlayerShooting(ILevelCtx& level, const PlayerView& player, framework::Action shoot);

    // As long as he lives: the weapon reloads, whatever he does.
    std::shared_ptr<framework::IDisposable> StartShootingCooldownActivity();
    // As long as he stands and has somebody to shoot at.
    std::shared_ptr<framework::IDisposable> StartShootingAct();

private:
    void OnAttack();

    ILevelCtx& _level;
    const PlayerView& _player;
    framework::Action _shoot;
    engine::AnimatorId _shooting, _shootingSpeed;
    float _clipLength;
    float _cooldown;
};

}  // namespace game
