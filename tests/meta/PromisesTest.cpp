// Whatever makes the player stronger gives him as much as its card says, also beside all the rest.
#include <regex>

#include "abilities/AbilitiesService.h"
#include "app/RunningGame.h"
#include "configuration/GameConfiguration.h"
#include "configuration/rules/LogicalConfiguration.h"
#include "engine/core/Text.h"
#include "journey/hero/HeroStats.h"
#include "meta/AMetaController.h"
#include "meta/MetaContext.h"
#include "meta/items/MetaEquipmentController.h"
#include "meta/player/PlayerComputeState.h"
#include "profile/MetaState.h"
#include "profile/heroes/HeroesState.h"
#include "profile/idle/IdleState.h"
#include "profile/items/EquipmentState.h"
#include "profile/talents/TalentsState.h"

namespace game {
namespace {

using configuration::AdditionalDamageTarget;
using configuration::ItemType;
using configuration::PlayerAbilityId;

// The player as he is with one of his abilities, or without any: between runs, and in one. His values stand
// below the texts that promise more of them; what isn't there acts in a fight, where only its level counts.
struct Player final : HeroStats {
    Player(IGameCtx& game, const MetaState& profile, PlayerAbilityId ability, int32_t level)
        : HeroStats(game) {
        // The ability comes before ResetCharacter, so that the values set there already include
        // it.
        if (level > 0) MutableAbilities().IncreaseAbility(ability, level);
        ResetCharacter(false);
        // A copy, since the rows are changed below and the game's own rules must stay as they are.
        std::vector<configuration::AbilitiesConfiguration::Ability> rows =
            game.GameConfig().Logic().Abilities.Abilities;
        for (auto& row : rows) {
            // Rows stay but lose their parameters, so that in the menu's values only the tested
            // ability counts. The level is asked first because the player without any passes {} as
            // ability, which may be the value of a real one.
            if (level < 1 || !engine::SameIgnoringCase(row.AbilityKey, engine::ToText(ability)))
                row.Parameters.clear();
        }
        const configuration::AbilitiesConfiguration rules(std::move(rows));
        PlayerComputeState meta;
        meta.Update(profile, game.GameConfig().Logic(),
                    {rules, game.LocalizationService(), framework::ReactiveProperty<int32_t>(),
                     *engine::Platform::Current().Random});
        const auto& hero = *profile.Heroes->SelectedHero().Get();
        // Needs a pet in the first slot; the test dresses the player before it makes any Player.
        const double damage = meta.DamageEquipment().Get(), petDamage = meta.Pet1()->Damage;
        const auto& hits = *PlayerDamageRange();
        const auto& reduction = *PlayerDamageReduction();
        const auto& healing = *PlayerHealingBonus();
        using enum AdditionalDamageTarget;

        // Values whose cards promise a share, keyed by the card's text; Check divides the one with
        // the ability by the one without. The attack speed is inverted so that a fall from 1 to
        // 0.8 counts as 25 percent more. For the equipment the hero's own health is taken off, and
        // for the pet the bracelet's damage, as the promise doesn't cover them.
        Factors = {{"perk-damage", damage},
                   {"perk-run-damage", hits.GetFullDamage(None)},
                   {"perk-against-ground", hits.GetFullDamage(Ground)},
                   {"perk-against-flying", hits.GetFullDamage(Flying)},
                   {"perk-against-melee", hits.GetFullDamage(Melee)},
                   {"perk-against-ranged", hits.GetFullDamage(Ranged)},
                   {"perk-against-boss", hits.GetFullDamage(Boss)},
                   {"perk-attack-speed", 1 / PlayerAttackSpeed()->Value()},
                   {"perk-speed", PlayerSpeed()->Value()},
                   {"perk-health", PlayerHp()->MaxHp()},
                   {"perk-equipment", meta.HPBase() - hero.HP().Get()},
                   {"perk-pet-damage-factor", petDamage - DamageOfBracelet(profile)}};
        // Values whose cards promise an amount; Check subtracts here. Some stand in both maps
        // under different keys, such as the health, once as a share and once as points. The
        // blacksmith's saving is asked of the game itself, which knows nothing of this Player's
        // ability or level, so without an ability it is set to 0 or the difference would vanish.
        Sums = {{"perk-damage-value", damage},
                {"perk-run-damage-value", hits.GetFullDamage(None)},
                {"perk-critical-chance", hits.CriticalChance()},
                {"perk-critical-damage", hits.CriticalMultiplier()},
                {"perk-health-value", PlayerHp()->MaxHp()},
                {"perk-evasion", PlayerEvasion()->Value()},
                {"perk-reduction", reduction.GetMultiplier(DamageType::Default)},
                {"perk-reduction-touch", reduction.GetMultiplier(DamageType::Collision)},
                {"perk-reduction-shots", reduction.GetMultiplier(DamageType::Projectile)},
                {"perk-reduction-value", reduction.GetAbsoluteValue(DamageType::Default)},
                {"perk-hearts", healing.GetMultiplier(HealingType::Hearts)},
                {"perk-heart-value", healing.GetAbsoluteValue(HealingType::Hearts)},
                {"perk-level-up-healing", healing.GetAbsoluteValue(HealingType::LevelUp)},
                {"perk-energy", profile.Idle->Energy().Get().Maximum},
                {"perk-blacksmith", level > 0 ? SavedMaterial(game) : 0},
                {"perk-pet-damage-value", petDamage},
                {"perk-pet-player-damage", petDamage / damage}};
    }

    // Measured on a price of 1000: if 900 remain to be paid, the result is 0.1.
    static double SavedMaterial(const IGameCtx& game) {
        return 1 - game.MetaContext().Equipment().ApplyBlacksmithAbility(1000) / 1000.0;
    }
    // It adds to a pet's, but isn't raised with it.
    static double DamageOfBracelet(const MetaState& profile) {
        // There must be a bracelet in the slot, as the pointer is followed unasked.
        const auto& bracelet = *profile.Equipment->In(EquipmentSlot::Bracelet).Get();
        const bool isForPets = bracelet.Configuration().MainCharacteristic ==
                               configuration::PlayerCharacteristic::PetDamageValue;
        return isForPets ? bracelet.CharacteristicValue().Get() : 0;
    }

    std::map<std::string, double> Factors, Sums;
};

// RunningGame stands first among the bases because the constructor of the second already calls
// Game().
class PromisesTest : public RunningGame, protected AMetaController {
protected:
    PromisesTest() : AMetaController(dynamic_cast<MetaContext&>(Game().MetaContext())) {}

    using Cards = std::map<PlayerAbilityId, double>;

    // The number in a card's text.
    double Promise(PlayerAbilityId ability, int32_t level) {
        const std::string text = Game().AbilitiesService().GetAbilityLocalizedDescription(ability, level);
        // The last character must be a digit, so the full stop of a sentence isn't taken along:
        // from "by 15." comes 15.
        static const std::regex number(R"(([0-9.]*[0-9])(%?))");
        std::smatch found;
        // A card without a number promises 0, which any player fulfils.
        if (!std::regex_search(text, found, number)) return 0;
        // "12.5%" gives 0.125 and "40" gives 40, the same units in which Check compares shares and
        // points.
        return std::stod(found[1]) / (found[2].length() > 0 ? 100 : 1);
    }

    void Wear(EquipmentSlot slot, ItemType type, std::size_t choice, Cards& cards) {
        std::vector<const configuration::ItemsConfiguration::Item*> all;
        // Collects pointers into the rules, which stay where they are while the item is made from
        // one of them.
        for (const auto& [name, row] : Rules.Items.Items) {
            if (row.Type == type) all.push_back(&row);
        }
        // The remainder lets choice run past the end: with four weapons, outfit 6 wears the one at
        // index 2.
        const auto item = std::make_shared<Item>(*all[choice % all.size()], Rules.Items,
                                                 framework::ReactiveProperty<bool>(true),
                                                 configuration::ItemRarity::Mythic, 1);
        Profile.Equipment->EquipInSlot(slot, item);
        // An item may name an ability twice, which means level 2 of it. So the levels are counted
        // first and the card is read once for that level, not twice for level 1.
        std::map<PlayerAbilityId, int32_t> levels;
        for (const auto ability : item->Abilities().Get()) ++levels[ability];
        // Added to what other pieces promise, since the player wears them all at once.
        for (const auto& [ability, level] : levels) cards[ability] += Promise(ability, level);
    }

    void LearnEverything() {
        // Goes on until no talent can be raised any more.
        while (Profile.Talents->IncreaseTalent()) {
        }
        for (const auto& hero : Profile.Heroes->Heroes()) {
            Profile.Heroes->Find(hero->Name())->SetOwned(true);
            Profile.Heroes->Find(hero->Name())->SetLevel(hero->MaximumLevel());
        }
    }

    // The chosen hero's cards, and what the others share.
    void Choose(std::size_t choice, Cards& cards) {
        const auto& heroes = Profile.Heroes->Heroes();
        const auto& chosen = heroes[choice % heroes.size()];
        Profile.Heroes->SelectHero(*chosen);
        // A hero without an ability of his own has no card to read.
        if (!chosen->Configuration().Ability.empty())
            cards[chosen->SpecialAbility()] += Promise(chosen->SpecialAbility(), 1);
        for (const auto& hero : heroes) {
            // Neither level nor unlocked is looked at: LearnEverything has run before and raised
            // each hero to his maximum.
            for (const auto& [ability, isCommon, level, unlocked] : hero->Abilities()) {
                if (hero == chosen || isCommon) cards[ability] += Promise(ability, 1);
            }
        }
    }

    void ReadTalents(Cards& cards) {
        for (const auto& talent : Profile.Talents->Entries()) {
            // The result is used unchecked, so every talent has to name a PlayerAbilityId.
            const auto ability = *engine::ParseEnum<PlayerAbilityId>(talent->Ability());
            cards[ability] += Promise(ability, talent->Level().Get());
        }
    }

    // Compares a player with the ability at this level to one without. For a share, 120 health
    // against 100 gives 0.2; for an amount, 120 against 100 gives 20. A text in neither map has
    // nothing to measure, so its own card at this level is what is given.
    void Check(PlayerAbilityId ability, int32_t level, double promised, const Player& without) {
        const std::string& text = Game().AbilitiesService().GetAbilityDescriptionKey(ability);
        const Player with(Game(), Profile, ability, level);
        const double given = with.Factors.contains(text)
                                 ? with.Factors.at(text) / without.Factors.at(text) - 1
                             : with.Sums.contains(text) ? with.Sums.at(text) - without.Sums.at(text)
                                                        : Promise(ability, level);
        // Promises under 1.5 are taken for shares and may miss by a little over half a percent,
        // since cards round. Larger ones are points and may miss by one.
        const double rounding = promised < 1.5 ? 0.006 : 1;
        // Only too little fails; more than was promised is fine.
        EXPECT_GE(given + rounding, promised) << engine::ToText(ability) << ", level " << level;
    }
};

TEST_F(PromisesTest, AreKept) {
    Do([&] { LearnEverything(); });
    for (std::size_t outfit = 0; outfit < 20; ++outfit) {  // each ring with each bracelet
        // Empty for each outfit, as the promises of the last one no longer hold.
        Cards cards;
        Do([&] {
            Wear(EquipmentSlot::Weapon, ItemType::Weapon, outfit, cards);
            Wear(EquipmentSlot::Armor, ItemType::Armor, outfit, cards);
            Wear(EquipmentSlot::Ring1, ItemType::Ring, outfit, cards);
            // The same ring as on the other hand, so its promises are counted twice.
            Wear(EquipmentSlot::Ring2, ItemType::Ring, outfit, cards);
            // Changes only every fifth time: outfits 0 to 4 share one bracelet while the rings go
            // on, and outfit 7 has ring 2 with bracelet 1.
            Wear(EquipmentSlot::Bracelet, ItemType::Bracelet, outfit / 5, cards);
            Wear(EquipmentSlot::Locket, ItemType::Locket, outfit, cards);
            Wear(EquipmentSlot::Pet1, ItemType::Pet, outfit, cards);
            Choose(outfit, cards);
            ReadTalents(cards);
        });
        // Made anew for each outfit, because the worn items change the values that the abilities
        // build on.
        const Player without(Game(), Profile, {}, 0);
        // A pet has what its master has, and its own.
        const auto& held = Meta.Player().Pet1()->Abilities;
        // The level is the one that all sources together have brought, and it is held against the
        // sum of their cards. So abilities that add up badly show here.
        for (const auto& [ability, promised] : cards)
            Check(ability, held.GetAbility(ability), promised, without);
    }
    // The last outfit is still worn, and each potion is tried on top of it at level 1.
    const Player without(Game(), Profile, {}, 0);
    for (const auto& [name, potion] : Rules.Items.Potions) {
        const auto ability = *engine::ParseEnum<PlayerAbilityId>(potion.Ability);
        Check(ability, 1, Promise(ability, 1), without);
    }
}

}  // namespace
}  // namespace game
