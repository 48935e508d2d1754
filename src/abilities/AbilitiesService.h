#pragma once
#include <memory>
#include <optional>

#include "abilities/IAbilitiesService.h"
#include "engine/core/OrderedMap.h"
#include "framework/reactive/ReactiveProperty.h"

namespace engine {
class IRandom;
}
namespace framework {
class ILocalizationService;
}

namespace game {

// Reads all parameters when it is made. What it is given must outlive it.
class AbilitiesService final : public IAbilitiesService {
public:
    AbilitiesService(
        const configuration::AbilitiesConfiguration& configuration,
        const framework::ILocalizationService& localization,
        framework::ReadOnlyProperty<int32_t> maximumCompletedRaidIndex, engine::IRandom& random,
        framework::Callback<bool()> hasPet = [] { return true; });

    std::string GetAbilityName(PlayerAbilityId ability) const override;
    std::string GetAbilityLocalizedName(PlayerAbilityId ability) const override;
    std::string GetAbilityDescriptionKey(PlayerAbilityId ability) const override;
    std::string GetAbilityLocalizedDescription(PlayerAbilityId ability, int32_t level) const override;
    std::string GetAbilityLocalizedImprovement(PlayerAbilityId ability, int32_t held) const override;
    std::string InjectAbilityDescriptionParameters(PlayerAbilityId ability, std::string_view text,
                                                   int32_t level) const override;
    std::vector<ParameterDescription> GetParametersDescription(PlayerAbilityId ability) const override;
    std::string GetMainParameterValue(PlayerAbilityId ability, int32_t level) const override;

    std::vector<PlayerAbilityId> PickStartAbilities(const PlayerAbilitiesComp& abilities, int32_t count,
                                                    int32_t abilityWeightModifier) const override;
    std::vector<PlayerAbilityId> PickLevelUpAbilities(const PlayerAbilitiesComp& abilities, int32_t count,
                                                      int32_t abilityWeightModifier) const override;
    PlayerAbilityId PickRouletteAbility(const PlayerAbilitiesComp& abilities, Ability::Type rarity,
                                        int32_t abilityWeightModifier) const override;
    PlayerAbilityId PickAngelAbility(const PlayerAbilitiesComp& abilities,
                                     int32_t abilityWeightModifier) const override;
    PlayerAbilityId PickDevilAbility(const PlayerAbilitiesComp& abilities,
                                     int32_t abilityWeightModifier) const override;
    std::vector<PlayerAbilityId> GetUnlockedAbilitiesForRaid(int32_t raidIndex) const override;

    int32_t GetAbilityMaximumLevel(PlayerAbilityId ability) const override;
    using IAbilitiesService::GetParameters;
    const AAbilityParameters* GetParameters(PlayerAbilityId ability, int32_t level) const override;
    const std::vector<configuration::PlayerCharacteristic>& GetCharacteristicsAffectedByAbility(
        PlayerAbilityId ability) const override;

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
        configuration::PlayerCharacteristic characteristic,
        const PlayerAbilitiesComp& abilities) const override;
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
