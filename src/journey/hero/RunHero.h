#pragma once
#include "journey/hero/HeroStats.h"
#include "run/IJourneyCtx.h"

namespace game {

// What becomes of the hero in a run: the abilities he takes, his experience, his deaths and returns. A part
// of the journey.
class RunHero : public virtual IJourneyCtx, public HeroStats {
public:
    explicit RunHero(IGameCtx& game);

    void IncreaseAbility(PlayerAbilityId ability) override;
    PlayerAbilityId LastPickedElementalAbility() const override { return _lastElementalAbility; }
    bool ShouldGiveTalentAbility() const override;
    void CommitTalentAbilityReceived() override { ++_startAbilitiesReceived; }

    std::int32_t PlayerLevel() const override { return _level; }
    std::int32_t HighestPlayerLevel() const override;
    XpComp& PlayerXpComp() override { return _xp; }
    std::int32_t GetExperienceNeededToNextPlayerLevel() const override;
    std::int32_t IncreasePlayerExperience(std::int32_t experience) override;

    void HealPlayer(std::int32_t hp) override;
    void Revive(framework::Action onRevive, bool ignoreDamage) override;
    void AddExtraLife() override { _extraLife = true; }
    bool UseExtraLife(framework::Action onUse) override;
    bool TryUseRevive() override;
    std::int32_t PlayerTotalRevived() const override { return _revived; }

    // ---- for tests ----
    // He forgets what he has learned in this run. His values stay until ResetCharacter.
    void CheatResetAbilities();
    // As much as there can be: no level is left to reach.
    void CheatMaximumExperience() { _xp.Val = _level = (1 << 30) - 1; }

protected:
    // As he was when the run began.
    void ResetHero();
    void ForgetTalentAbilities() { _startAbilitiesReceived = 0; }
    void StoreHero(JourneyProgressState& run) const;
    void RestoreHero(const JourneyProgressState& run);
    // His own ability counts as picked.
    void TakeOwnElement();

    virtual framework::IDisposeProvider& Owner() = 0;

private:
    IGameCtx& _game;
    PlayerAbilityId _lastElementalAbility = PlayerAbilityId::ForwardShot;
    std::int32_t _startAbilitiesReceived = 0;
    std::int32_t _level = 1;
    XpComp _xp;
    float _xpFraction = 0;  // of a point, for the next call: it comes in ones and twos
    bool _extraLife = false;
    bool _reviveTryUsed = false;
    std::int32_t _revived = 0;
};

}  // namespace game
