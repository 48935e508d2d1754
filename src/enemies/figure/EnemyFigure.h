#pragma once
#include <array>

#include "combat/animation/AnimationEventReceiver.h"
#include "enemies/EnemyView.h"

namespace game {

// An enemy's body language. Drives the parameters of his animator and hears what his clips tell; see
// content/animators/enemy.xml. Without an animator everything is over at once. Seconds.
class EnemyFigure {
public:
    using Action = framework::Action;

    // Animations of two kinds of attacks, by their index; `loop` is one strike.
    struct AttackLength {
        float cast = 0, loop = 0, stop = 0;
    };

    // Listens for as long as `owner` lives.
    EnemyFigure(const EnemyView& view, framework::IDisposeProvider& owner);

    bool IsAnimated() const { return static_cast<bool>(_animator); }
    const engine::Handle<engine::Animator>& Animator() const { return _animator; }
    const AttackLength& LengthOf(int attack) const { return _attacks[attack == 1]; }

    void Flinch();
    // `speed` 1 plays the clips as they are.
    void StartCast(int attack, float speed);
    // Strikes until it is stopped; then `onFinished` comes once.
    void StartAttack(int attack, float speed, Action onStrike, Action onFinished);
    void StopAttack();
    // Forgets who listens and goes back to the usual speed.
    void EndAttack();

    // Takes off; flies for `duration`; lands. The next part begins when `next` is called.
    void StartJump(Action next);
    void Fly(float duration);
    void Land(Action next);
    void EndJump();

    // Stands still in the middle of a movement, and awakes from it idle.
    void Freeze();
    void Thaw();
    // Breaks off what he is at and stands idle.
    void InterruptAnimations();
    // `onGone` comes when nothing is left of him.
    void Die(Action onGone);

private:
    void Tell(Action& listener);

    engine::Handle<engine::Animator> _animator;
    std::array<AttackLength, 2> _attacks;
    float _leap = 0;
    Action _onStrike, _onFinished, _onJumpStarted, _onJumpCompleted, _onGone;
};

}  // namespace game
