/*
 * Gives typed access to a hero's animator parameters. Lasting states are bools that go through
 * Set, which stores the value in a field and passes it to the animator, so the getters don't ask
 * the animator. One-time actions are triggers, sent straight on and not remembered. The animator
 * must be assigned, or found in OnCreated, before a setter or trigger is used.
 */
#pragma once
#include "engine/animation/Animator.h"
#include "engine/scene/ComponentTypes.h"
#include "engine/scene/HandleInfo.h"

namespace game {

// On a hero's figure: the parameters of its animator, by name. A flag reads as it was last set here.
class HeroAnimatorWrapper final : public engine::Component {
public:
    engine::Handle<engine::Animator> Animator;  // left out: the one on its own object

    bool Walk() const { return _walk; }
    void SetWalk(bool on) { Set("Walk", _walk, on); }
    bool Run() const { return _run; }
    void SetRun(bool on) { Set("Run", _run, on); }
    bool Defend() const { return _defend; }
    void SetDefend(bool on) { Set("Defend", _defend, on); }
    bool IdleRelax() const { return _idleRelax; }
    void SetIdleRelax(bool on) { Set("Idle Relax", _idleRelax, on); }
    bool Talking() const { return _talking; }
    void SetTalking(bool on) { Set("Talking", _talking, on); }
    bool Stunned() const { return _stunned; }
    void SetStunned(bool on) { Set("Stunned", _stunned, on); }
    bool Shooting() const { return _shooting; }
    void SetShooting(bool on) { Set("Shooting", _shooting, on); }

    void Jump() { Animator->SetTrigger("Jump"); }
    void PunchAttack() { Animator->SetTrigger("Punch Attack"); }
    void ArrowAttack() { Animator->SetTrigger("Arrow Attack"); }
    void MultipleShotsAttack() { Animator->SetTrigger("Multiple Shots Attack"); }
    void SpellAttack() { Animator->SetTrigger("Spell Attack"); }
    void Spellcast() { Animator->SetTrigger("Spellcast"); }
    void TakeDamage() { Animator->SetTrigger("Take Damage"); }
    void DrinkPotion() { Animator->SetTrigger("Drink Potion"); }
    void Die() { Animator->SetTrigger("Die"); }

private:
    void OnCreated() override;
    // The field comes by reference, so each setter has to pair its own field with its own
    // parameter, or the getter would answer for another state.
    void Set(engine::AnimatorId parameter, bool& flag, bool on);

    // These start as false without telling the animator, so they agree with it only if its own
    // bools start that way too.
    bool _walk = false, _run = false, _defend = false, _idleRelax = false, _talking = false, _stunned = false,
         _shooting = false;
};
COMPONENT(HeroAnimatorWrapper, NOTE(Animator, "optional"))

}  // namespace game
