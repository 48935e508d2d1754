/*
 * Leads the hero through a run: abilities, levels, wounds and revival, and the saving and
 * restoring of his progress. It changes what he has and leaves the resulting values to HeroStats.
 * A picked ability or a gained level is followed by an update there, and only then is its event
 * raised. Experience is a running total, compared with the table of levels in the rules.
 */
#include "journey/hero/RunHero.h"

#include <algorithm>

#include "abilities/AbilitiesService.h"
#include "abilities/AbilityParameters.h"
#include "configuration/GameConfiguration.h"
#include "configuration/rules/LogicalConfiguration.h"
#include "engine/core/Numbers.h"
#include "meta/IMetaContext.h"
#include "meta/player/PlayerComputeState.h"
#include "profile/IMetaState.h"
#include "profile/JourneyProgressState.h"
#include "profile/battlepass/BattlePassState.h"
#include "profile/heroes/HeroState.h"
#include "profile/heroes/HeroesState.h"
#include "profile/talents/TalentEntry.h"
#include "profile/talents/TalentsState.h"
#include "services/IGameCtx.h"

namespace game {

namespace {

bool IsElemental(configuration::PlayerAbilityId ability) {
    using enum configuration::PlayerAbilityId;
    return ability == PoisonTouch || ability == Blaze || ability == Freeze || ability == Bolt;
}

}  // namespace

RunHero::RunHero(IGameCtx& game) : HeroStats(game), _game(game) {}

void RunHero::ResetHero() {
    _level = 1;
    _xp.Val = 0;
    _extraLife = _reviveTryUsed = false;
    // The abilities come first, because ResetCharacter computes his values from them.
    CheatResetAbilities();
    ResetCharacter(false);
}

void RunHero::CheatResetAbilities() { MutableAbilities().Reset(_game.MetaContext().Player().Abilities()); }

void RunHero::StoreHero(JourneyProgressState& run) const {
    run.PlayerHp = PlayerHp()->Hp();
    run.PlayerExtraLife = _extraLife;
    run.PlayerReviveUsed = _reviveTryUsed;
    run.PlayerExperience = _xp.Val;
    run.PlayerLevel = _level;
    run.StartAbilityReceived = _startAbilitiesReceived;
    // The last elemental ability isn't written: RestoreHero finds it among the abilities.
    run.AbilityState = Abilities().Store();
}

void RunHero::RestoreHero(const JourneyProgressState& run) {
    _extraLife = run.PlayerExtraLife;
    _reviveTryUsed = run.PlayerReviveUsed;
    _startAbilitiesReceived = run.StartAbilityReceived;
    _level = std::max(1, run.PlayerLevel);
    _xp.Val = run.PlayerExperience;
    MutableAbilities().Restore(run.AbilityState);
    // The last elemental one in the list wins; with none, the field keeps what it had.
    for (const auto ability : Abilities().GetAbilitiesList()) {
        if (IsElemental(ability)) _lastElementalAbility = ability;
    }
    ResetCharacter(false);
    // MaxHp is known only after the reset. The lower bound of 1 keeps him from coming back dead.
    PlayerHp()->SetHp(std::clamp(run.PlayerHp, 1, PlayerHp()->MaxHp()));
}

// ---- abilities ----

void RunHero::TakeOwnElement() {
    const auto own = _game.MetaContext().State().Heroes().SelectedHero().Get()->SpecialAbility();
    if (IsElemental(own)) _lastElementalAbility = own;
}

void RunHero::IncreaseAbility(PlayerAbilityId ability) {
    MutableAbilities().IncreaseAbility(ability, 1);
    UpdatePlayerCharacteristics(_game.AbilitiesService().GetCharacteristicsAffectedByAbility(ability));
    if (IsElemental(ability)) _lastElementalAbility = ability;
    // Raised last, so listeners find the new values and the new element in place.
    AbilityAdded.Raise(ability);
}

bool RunHero::ShouldGiveTalentAbility() const {
    const auto& profile = _game.MetaContext().State();
    // With Glory at level 2 and a bonus of 1 he is owed three, and the third commit makes this
    // false.
    return _startAbilitiesReceived < profile.Talents().Get(configuration::Talent::Glory).Level().Get() +
                                         profile.BattlePass().BonusAbility().Get();
}

// ---- experience ----

std::int32_t RunHero::GetExperienceNeededToNextPlayerLevel() const {
    const auto& levels = _game.GameConfig().Logic().Constants.PlayerCoreLevels;
    if (levels.size() < 2) return 0;
    // The table holds totals: with 0, 100, 250 level 1 needs 100 and level 2 needs 150. From level
    // 3 on the last step, 150, is repeated.
    const auto at = std::clamp<std::size_t>(static_cast<std::size_t>(_level), 1, levels.size() - 1);
    return levels[at] - levels[at - 1];
}

std::int32_t RunHero::HighestPlayerLevel() const {
    const auto& levels = _game.GameConfig().Logic().Constants.PlayerCoreLevels;
    const auto* clever =
        _game.AbilitiesService().GetParameters<CleverParameters>(PlayerAbilityId::Clever, Abilities());
    // A chapter limit of 10 and 2 more from Clever make 12, but a table of 11 entries cuts that to
    // 11.
    const auto limit =
        engine::AddSaturated(CurrentChapterConfig().MaximumLevel, clever ? clever->MaxLevel : 0);
    return std::max(1, std::min(limit, static_cast<std::int32_t>(levels.size())));
}

std::int32_t RunHero::IncreasePlayerExperience(std::int32_t experience) {
    const float whole = static_cast<float>(experience) * ExperienceMultiplier() + _xpFraction;
    const auto gained = engine::Round(whole);
    if (gained < 1) return 0;
    // Negative after rounding up: 3 points at 1.25 make 3.75, and when 4 are given, -0.25 goes to
    // the next call.
    _xpFraction = whole - static_cast<float>(gained);
    _xp.Val = engine::AddSaturated(_xp.Val, gained);
    const auto& levels = _game.GameConfig().Logic().Constants.PlayerCoreLevels;
    if (levels.empty()) return 0;
    if (const auto highest = HighestPlayerLevel(); _level >= highest) {
        // At the highest level the total is held at that level's own threshold, and nothing counts
        // as gained.
        _xp.Val = levels[static_cast<std::size_t>(highest - 1)];
        return 0;
    }
    // Here _level is below the highest level, which is at most the size of the table, so the index
    // is valid. One call raises one level at most.
    if (_xp.Val < levels[static_cast<std::size_t>(_level)]) return gained;
    ++_level;
    UpdateHealth();
    OnNewPlayerLevel.Raise(_level);
    return gained;
}

// ---- wounds, death and return ----

void RunHero::HealPlayer(std::int32_t hp) {
    auto& health = *PlayerHp();
    // The dead aren't healed; that takes Revive.
    if (health.Hp() > 0) health.SetHp(std::min(health.MaxHp(), engine::AddSaturated(health.Hp(), hp)));
}

void RunHero::Revive(framework::Action onRevive, bool ignoreDamage) {
    const auto protection = PlayerIgnoreDamageComp();
    if (ignoreDamage) {
        protection->Time = _game.GameConfig().Logic().Constants.PlayerDamageCoolDownTime;
        // A count and not a flag, so protections may overlap: the end of the first doesn't lift
        // the second.
        ++protection->IgnoreDamage;
        Owner().AddDisposable(
            _game.StartWaitAct([protection] { --protection->IgnoreDamage; }, protection->Time));
    }
    if (onRevive) onRevive();
    PlayerRevived.Raise();
    // Comes after the callback and the event, so neither sees the refilled health yet.
    ResetCharacter(false);
}

bool RunHero::UseExtraLife(framework::Action onUse) {
    // The life is gone before onUse runs, so a call from inside it finds none.
    if (!std::exchange(_extraLife, false)) return false;
    if (onUse) onUse();
    return true;
}

bool RunHero::TryUseRevive() {
    if (std::exchange(_reviveTryUsed, true)) return false;
    ++_revived;
    return true;
}

}  // namespace game
