#pragma once
#include <memory>
#include <optional>
#include <string>
#include <type_traits>
#include <vector>

#include "abilities/AAbilityParameters.h"
#include "abilities/PlayerAbilitiesComp.h"
#include "configuration/rules/Abilities.h"
#include "configuration/rules/PlayerAbilityId.h"
#include "configuration/rules/PlayerCharacteristic.h"
#include "engine/core/Numbers.h"
#include "engine/core/OrderedMap.h"
#include "framework/reactive/ReactiveProperty.h"

namespace engine {
class IRandom;
}
namespace framework {
class ILocalizationService;
}

namespace game {

// All that is asked about abilities: their parameters, what they change about the hero, their texts, and
// which ones are offered. Include AbilityParameters.h beside it for the parameters.
//
// Levels count from 1. A level above the last one reads as the last one. An ability that has no row in the
// rules throws a GameError, where nothing else is said.
//
// Reads all parameters when it is made. What it is given must outlive it.
class AbilitiesService final {
public:
    using PlayerAbilityId = configuration::PlayerAbilityId;
    using Ability = configuration::AbilitiesConfiguration::Ability;
    using ParameterDescription = configuration::AbilitiesTable::Ability::ParameterDescription;

    AbilitiesService(
        const configuration::AbilitiesConfiguration& configuration,
        const framework::ILocalizationService& localization,
        framework::ReadOnlyProperty<int32_t> maximumCompletedRaidIndex, engine::IRandom& random,
        framework::Callback<bool()> hasPet = [] { return true; });

    // ---- texts

    std::string GetAbilityName(PlayerAbilityId ability) const;
    std::string GetAbilityLocalizedName(PlayerAbilityId ability) const;
    std::string GetAbilityDescriptionKey(PlayerAbilityId ability) const;
    std::string GetAbilityLocalizedDescription(PlayerAbilityId ability, int32_t level) const;
    // What one more level than the held one changes: "+30% » +60% damage".
    std::string GetAbilityLocalizedImprovement(PlayerAbilityId ability, int32_t held) const;
    // Fills "{damage}" with the parameter of this name, and "{damage%}" with its whole hundredths. What names
    // no number stays, with a warning in the log.
    std::string InjectAbilityDescriptionParameters(PlayerAbilityId ability, std::string_view text,
                                                   int32_t level) const;
    // Empty for an ability without a row.
    std::vector<ParameterDescription> GetParametersDescription(PlayerAbilityId ability) const;
    std::string GetMainParameterValue(PlayerAbilityId ability, int32_t level) const;

    // ---- offers
    //
    // Different abilities, as long as there are enough, out of those that are unlocked, not yet at their
    // highest level, not excluded by what is held, and of use: only who has a pet is offered something for
    // it. Without any, ForwardShot. The modifier is a percentage by which rare abilities become more frequent
    // and frequent ones rarer.

    std::vector<PlayerAbilityId> PickStartAbilities(const PlayerAbilitiesComp& abilities, int32_t count,
                                                    int32_t abilityWeightModifier) const;
    std::vector<PlayerAbilityId> PickLevelUpAbilities(const PlayerAbilitiesComp& abilities, int32_t count,
                                                      int32_t abilityWeightModifier) const;
    PlayerAbilityId PickRouletteAbility(const PlayerAbilitiesComp& abilities, Ability::Type rarity,
                                        int32_t abilityWeightModifier) const;
    PlayerAbilityId PickAngelAbility(const PlayerAbilitiesComp& abilities,
                                     int32_t abilityWeightModifier) const;
    PlayerAbilityId PickDevilAbility(const PlayerAbilitiesComp& abilities,
                                     int32_t abilityWeightModifier) const;
    // Those that can be offered once this raid is completed, and not before.
    std::vector<PlayerAbilityId> GetUnlockedAbilitiesForRaid(int32_t raidIndex) const;

    // ---- parameters

    int32_t GetAbilityMaximumLevel(PlayerAbilityId ability) const;
    // Null for an ability without levels. Level 0 reads as level 1.
    const AAbilityParameters* GetParameters(PlayerAbilityId ability, int32_t level) const;
    // Null below level 1, too. Throws std::bad_cast when the ability has parameters of another class.
    template <class TParameters>
    const TParameters* GetParameters(PlayerAbilityId ability, int32_t level) const {
        const auto* parameters = level > 0 ? GetParameters(ability, level) : nullptr;
        return parameters ? &dynamic_cast<const TParameters&>(*parameters) : nullptr;
    }
    // At the level that is held there.
    template <class TParameters>
    const TParameters* GetParameters(PlayerAbilityId ability, const PlayerAbilitiesComp& abilities) const {
        return GetParameters<TParameters>(ability, abilities.GetAbility(ability));
    }

    // ---- what abilities change about the hero

    const std::vector<configuration::PlayerCharacteristic>& GetCharacteristicsAffectedByAbility(
        PlayerAbilityId ability) const;
    // The changes of one kind that these abilities make, in the order of the abilities' numbers.
    template <class TModifier>
    std::vector<TModifier> GetModifiers(const PlayerAbilitiesComp& abilities) const {
        std::vector<TModifier> modifiers;
        for (const AAbilityParameters* parameters : ParametersChanging(TModifier::Changes, abilities)) {
            if (const auto* modifier = dynamic_cast<const TModifier*>(parameters))
                modifiers.push_back(*modifier);
        }
        return modifiers;
    }
    // What they add up to: Sum(&IHealthModifier::Health, abilities).
    template <class TModifier, class T>
    T Sum(T TModifier::*value, const PlayerAbilitiesComp& abilities) const {
        // Double precision, rounded once at the end, so that many small factors give what players expect.
        std::conditional_t<std::is_same_v<T, float>, double, int64_t> sum = 0;
        for (const TModifier& modifier : GetModifiers<TModifier>(abilities)) sum += modifier.*value;
        if constexpr (std::is_same_v<T, float>)
            return static_cast<float>(sum);
        else
            return engine::Truncate(static_cast<double>(sum));
    }

private:
    // A row of the rules, read.
    struct Row {
        const Ability* Rules;
        std::vector<PlayerAbilityId> Excludes;
        std::vector<std::unique_ptr<const AAbilityParameters>> Levels;
    };

    // With `before` above 0, values that differ between the two levels are shown as "old » new".
    std::string Fill(PlayerAbilityId ability, std::string_view text, int32_t level, int32_t before) const;
    bool IsForPets(PlayerAbilityId ability) const;
    std::vector<const AAbilityParameters*> ParametersChanging(
        configuration::PlayerCharacteristic characteristic, const PlayerAbilitiesComp& abilities) const;
    std::vector<PlayerAbilityId> FindCandidates(const PlayerAbilitiesComp& existing, float Ability::*weight,
                                                std::optional<Ability::Type> rarity) const;
    std::vector<PlayerAbilityId> PickRandomAbilities(int32_t count, const PlayerAbilitiesComp& existing,
                                                     float Ability::*weight, int32_t weightModifier,
                                                     std::optional<Ability::Type> rarity = {}) const;

    const configuration::AbilitiesConfiguration& _configuration;
    const framework::ILocalizationService& _localization;
    framework::ReadOnlyProperty<int32_t> _maximumCompletedRaidIndex;
    engine::IRandom& _random;
    framework::Callback<bool()> _hasPet;
    engine::OrderedMap<PlayerAbilityId, Row> _rows;  // in the order of the rules
};

}  // namespace game
