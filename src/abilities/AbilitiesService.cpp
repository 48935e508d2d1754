/*
 * Reads the rules into one row per ability when the service is made, then answers from these rows.
 * Texts go through Fill, which puts the values of a level into the places of a description. Offers
 * go through PickRandomAbilities: FindCandidates filters the rows, Flattened may even out their
 * weights, and Draw takes one after another. The completed raid and the pet are asked for anew
 * with each offer. Parameters are handed out as pointers into the rows, so they last only as long
 * as the service.
 */
#include "abilities/AbilitiesService.h"

#include <algorithm>
#include <cmath>
#include <numeric>
#include <set>

#include "abilities/AbilitiesReflectionHandler.h"
#include "abilities/AbilityParametersParser.h"
#include "engine/core/Format.h"
#include "engine/core/GameError.h"
#include "engine/core/IRandom.h"
#include "engine/core/Log.h"
#include "engine/core/Text.h"
#include "framework/services/ILocalizationService.h"

namespace game {
namespace {

using configuration::PlayerAbilityId;

// The 0.0 makes the sum run in double precision; it is rounded to float once.
float Total(const std::vector<float>& weights) {
    return static_cast<float>(std::accumulate(weights.begin(), weights.end(), 0.0));
}

// Brings weights nearer to each other: those below the average grow, the others shrink, and none passes it.
std::vector<float> Flattened(const std::vector<float>& weights, int32_t modifier) {
    // Needs at least one weight, as it divides by their number. With 10 and 30 and a modifier of
    // 10 the average is 20: 10 gains 9 * 0.1 * 2 and becomes 11.8, 30 loses 31 * 0.1 * 2 and
    // becomes 23.8. The sum changes too, so Draw adds it up again.
    const float average = Total(weights) / static_cast<float>(weights.size());
    auto flattened = weights;
    for (float& weight : flattened) {
        const bool isRare = weight < average;
        const float sign = isRare ? 1.0f : -1.0f;
        const float change = std::abs((sign - weight) * static_cast<float>(modifier) * 0.01f) * 2;
        weight = isRare ? std::min(weight + change, average) : std::max(weight - change, average);
    }
    return flattened;
}

// The position of a weight, drawn in proportion to it. One of them at least is above 0.
std::size_t Draw(const std::vector<float>& weights, engine::IRandom& random) {
    // With weights 1, 0 and 3 the sum is 4: a draw of 0.5 gives position 0, a draw of 2 gives
    // position 2. A weight of 0 is passed over and can't win, even when the very sum is drawn.
    const float drawn = random.Range(0.0f, Total(weights));
    std::size_t last = 0;  // wins when the very sum is drawn
    float sum = 0;
    for (std::size_t i = 0; i < weights.size(); ++i) {
        if (weights[i] <= 0) continue;
        last = i;
        sum += weights[i];
        if (drawn < sum) break;
    }
    return last;
}

// What a place such as "damage" or "damage%" is filled with.
std::optional<std::string> ShownValue(const AbilityParametersType& type, const AAbilityParameters& parameters,
                                      std::string_view place) {
    std::string name = engine::ToLower(engine::Trim(place));
    const bool percents = name.ends_with('%');
    // The sign only asks for hundredths and is not part of the result: 0.25 in "damage%" gives
    // "25", and the text has to bring its own "%".
    if (percents) name.pop_back();
    const auto value = type.Extract(parameters, name);
    if (!value) {
        engine::Log::Warning("Could not inject parameter " + name +
                             " into description because value is not numeric or is not presented");
        return {};
    }
    return percents ? engine::Format("{0}", engine::Floor(*value * 100.0f)) : engine::Format("{0}", *value);
}

}  // namespace

AbilitiesService::AbilitiesService(const configuration::AbilitiesConfiguration& configuration,
                                   const framework::ILocalizationService& localization,
                                   framework::ReadOnlyProperty<int32_t> maximumCompletedRaidIndex,
                                   engine::IRandom& random, framework::Callback<bool()> hasPet)
    : _configuration(configuration),
      _localization(localization),
      _maximumCompletedRaidIndex(std::move(maximumCompletedRaidIndex)),
      _random(random),
      _hasPet(std::move(hasPet)) {
    for (const auto& [key, rules] : configuration.AbilitiesLookup) {
        const auto ability = AbilitiesReflectionHandler::FindAbility(key);
        // A key that names no ability is skipped without a word, and so is an unknown name among
        // the excluded ones below.
        if (!ability) continue;
        Row row{rules, {}, {}};
        for (const std::string& name : rules->Excludes) {
            if (const auto excluded = AbilitiesReflectionHandler::FindAbility(name)) {
                row.Excludes.push_back(*excluded);
            }
        }
        const auto& type = AbilitiesReflectionHandler::GetParametersTypeForAbilityId(*ability);
        for (const std::string& text : rules->Parameters) {
            // Empty texts take up no level: "a", "", "b" become levels 1 and 2.
            if (!text.empty()) row.Levels.push_back(AbilityParametersParser::Parse(type, text));
        }
        _rows.Add(*ability, std::move(row));
    }
}

// ---- texts ----

std::string AbilitiesService::GetAbilityName(PlayerAbilityId ability) const {
    return engine::ToText(ability);
}

std::string AbilitiesService::GetAbilityLocalizedName(PlayerAbilityId ability) const {
    const std::string& key = _rows.at(ability).Rules->LocalizationKey;
    return key.empty() ? GetAbilityName(ability) : _localization.Localize(key);
}

std::string AbilitiesService::GetAbilityDescriptionKey(PlayerAbilityId ability) const {
    return _rows.at(ability).Rules->Description;
}

std::string AbilitiesService::GetAbilityLocalizedDescription(PlayerAbilityId ability, int32_t level) const {
    return InjectAbilityDescriptionParameters(
        ability, _localization.Localize(GetAbilityDescriptionKey(ability)), level);
}

std::string AbilitiesService::GetAbilityLocalizedImprovement(PlayerAbilityId ability, int32_t held) const {
    // With nothing held, Fill gets 0 as the old level and shows level 1 alone. At the highest
    // level, held + 1 reads as the same level, so the values are equal and no arrow appears.
    return Fill(ability, _localization.Localize(GetAbilityDescriptionKey(ability)), held + 1, held);
}

std::string AbilitiesService::InjectAbilityDescriptionParameters(PlayerAbilityId ability,
                                                                 std::string_view text, int32_t level) const {
    return Fill(ability, text, level, 0);
}

std::string AbilitiesService::Fill(PlayerAbilityId ability, std::string_view text, int32_t level,
                                   int32_t before) const {
    const auto& type = AbilitiesReflectionHandler::GetParametersTypeForAbilityId(ability);
    const AAbilityParameters* parameters = GetParameters(ability, level);
    const AAbilityParameters* old = before > 0 ? GetParameters(ability, before) : nullptr;
    std::string filled(text);
    for (std::size_t start = 0; (start = filled.find('{', start)) != filled.npos;) {
        // A place has to close on its own line. One cut off by a line break stays as it is, and
        // the search goes on behind it.
        const std::size_t end = filled.find_first_of("}\n", start);
        if (end == filled.npos) break;
        const std::size_t size = end + 1 - start;
        const std::string place = filled.substr(start + 1, size - 2);
        auto value = filled[end] == '}' && parameters ? ShownValue(type, *parameters, place) : std::nullopt;
        // Compares the shown texts, so a change too small to be seen gives no arrow. Whether a
        // name has a number depends on the type alone, so the old value is there whenever the new
        // one is.
        if (const auto was = value && old ? ShownValue(type, *old, place) : value; was != value) {
            // The signs around the place stay in the text and serve only one side each, so the
            // other side needs a copy. In "+{health%}%" the old value lacks its "%" and the new
            // one its "+"; with 30 and 60 the result is "+30% » +60%".
            const std::string sign = start > 0 && filled[start - 1] == '+' ? "+" : "";
            const std::string unit = filled.compare(end + 1, 1, "%") == 0 ? "%" : "";
            value = *was + unit + " »\u00a0" + sign + *value;
        }
        if (value) filled.replace(start, size, *value);
        // Goes on behind what was put in, so that a value is never searched for places itself.
        start += value ? value->size() : size;
    }
    return filled;
}

std::vector<AbilitiesService::ParameterDescription> AbilitiesService::GetParametersDescription(
    PlayerAbilityId ability) const {
    const Row* row = _rows.Find(ability);
    return row ? row->Rules->ParametersDescription : std::vector<ParameterDescription>();
}

std::string AbilitiesService::GetMainParameterValue(PlayerAbilityId ability, int32_t level) const {
    const AAbilityParameters* parameters = GetParameters(ability, level);
    if (!parameters) throw engine::GameError(GetAbilityName(ability) + " has no levels");
    return parameters->MainValue();
}

// ---- offers ----

std::vector<PlayerAbilityId> AbilitiesService::PickStartAbilities(const PlayerAbilitiesComp& abilities,
                                                                  int32_t count,
                                                                  int32_t abilityWeightModifier) const {
    return PickRandomAbilities(count, abilities, &Ability::WeightStart, abilityWeightModifier);
}

std::vector<PlayerAbilityId> AbilitiesService::PickLevelUpAbilities(const PlayerAbilitiesComp& abilities,
                                                                    int32_t count,
                                                                    int32_t abilityWeightModifier) const {
    return PickRandomAbilities(count, abilities, &Ability::WeightLevelUp, abilityWeightModifier);
}

PlayerAbilityId AbilitiesService::PickRouletteAbility(const PlayerAbilitiesComp& abilities,
                                                      Ability::Type rarity,
                                                      int32_t abilityWeightModifier) const {
    // There is always a first one, as a count of 1 is filled up with ForwardShot when nothing
    // fits. That one need not have the wanted rarity.
    return PickRandomAbilities(1, abilities, &Ability::WeightRoulette, abilityWeightModifier, rarity).front();
}

PlayerAbilityId AbilitiesService::PickAngelAbility(const PlayerAbilitiesComp& abilities,
                                                   int32_t abilityWeightModifier) const {
    return PickRandomAbilities(1, abilities, &Ability::WeightAngel, abilityWeightModifier).front();
}

PlayerAbilityId AbilitiesService::PickDevilAbility(const PlayerAbilitiesComp& abilities,
                                                   int32_t abilityWeightModifier) const {
    return PickRandomAbilities(1, abilities, &Ability::WeightDevil, abilityWeightModifier).front();
}

std::vector<PlayerAbilityId> AbilitiesService::FindCandidates(const PlayerAbilitiesComp& existing,
                                                              float Ability::*weight,
                                                              std::optional<Ability::Type> rarity) const {
    std::set<PlayerAbilityId> excluded;
    // Exclusions work one way: only the rows of the abilities in the given component count, not
    // what a candidate's own row excludes.
    for (const auto& [ability, level] : existing.GetAbilities()) {
        const Row* row = _rows.Find(ability);
        if (row) excluded.insert(row->Excludes.begin(), row->Excludes.end());
    }
    const int32_t completedRaid = _maximumCompletedRaidIndex.Get();
    const bool hasPet = _hasPet();
    std::vector<PlayerAbilityId> candidates;
    for (const auto& [ability, row] : _rows) {
        const Ability& rules = *row.Rules;
        // Only weights above 0 get through, which Draw relies on; Flattened keeps them above 0. An
        // ability that unlocks after raid 3 is left out while the completed raid is 2 and comes in
        // at 3.
        if (rules.*weight > 0 && (!rarity || rules.Rarity == *rarity) &&
            rules.UnlocksAfter <= completedRaid && existing.GetAbility(ability) < rules.MaximumLevel() &&
            !excluded.contains(ability) && (hasPet || !IsForPets(ability))) {
            candidates.push_back(ability);
        }
    }
    return candidates;
}

bool AbilitiesService::IsForPets(PlayerAbilityId ability) const {
    using enum configuration::PlayerCharacteristic;
    // These two cover all pet rows in AbilityModifiers.h, since critical chance and damage for
    // pets also name PetAttackSpeed. A pet modifier with another characteristic has to be added
    // here, or it is offered to heroes without a pet.
    return std::ranges::any_of(GetCharacteristicsAffectedByAbility(ability), [](auto characteristic) {
        return characteristic == PetAttackSpeed || characteristic == PetEfficiency;
    });
}

std::vector<PlayerAbilityId> AbilitiesService::PickRandomAbilities(
    int32_t count, const PlayerAbilitiesComp& existing, float Ability::*weight, int32_t weightModifier,
    std::optional<Ability::Type> rarity) const {
    auto candidates = FindCandidates(existing, weight, rarity);
    std::vector<PlayerAbilityId> picked;
    while (std::ssize(picked) < count) {
        if (candidates.empty()) {
            // Once the candidates run out, the first pick is repeated: three wanted from A and B
            // may give B, A, B.
            picked.push_back(picked.empty() ? PlayerAbilityId::ForwardShot : picked.front());
            continue;
        }
        std::vector<float> weights;
        // Made anew in each round, since the average changes with every ability taken out. The
        // positions must match those in the candidates, because Draw returns a position.
        for (const auto ability : candidates) weights.push_back(_rows.at(ability).Rules->*weight);
        if (weightModifier > 0) weights = Flattened(weights, weightModifier);
        const auto drawn = candidates.begin() + static_cast<std::ptrdiff_t>(Draw(weights, _random));
        picked.push_back(*drawn);
        candidates.erase(drawn);
    }
    return picked;
}

std::vector<PlayerAbilityId> AbilitiesService::GetUnlockedAbilitiesForRaid(int32_t raidIndex) const {
    std::vector<PlayerAbilityId> unlocked;
    for (const Ability& rules : _configuration.Abilities) {
        if (rules.UnlocksAfter != raidIndex) continue;
        const auto ability = AbilitiesReflectionHandler::FindAbility(rules.AbilityKey);
        // Goes through the configuration and not the rows, so an unknown key throws here, while
        // the constructor passes over it.
        if (!ability) throw engine::GameError("There is no ability \"" + rules.AbilityKey + "\"");
        unlocked.push_back(*ability);
    }
    return unlocked;
}

// ---- parameters ----

int32_t AbilitiesService::GetAbilityMaximumLevel(PlayerAbilityId ability) const {
    return static_cast<int32_t>(_rows.at(ability).Levels.size());
}

const AAbilityParameters* AbilitiesService::GetParameters(PlayerAbilityId ability, int32_t level) const {
    const Row* row = _rows.Find(ability);
    if (!row) {
        throw engine::GameError(
            engine::Format("There are no parsed parameters for ability {0}", GetAbilityName(ability)));
    }
    if (row->Levels.empty()) return nullptr;
    // The level is raised to 1 before it becomes unsigned; otherwise -1 would turn into a huge
    // number and read as the last level. With five levels, 9 gives index 4 and 0 gives index 0.
    return row->Levels[std::clamp<std::size_t>(std::max(level, 1), 1, row->Levels.size()) - 1].get();
}

const std::vector<configuration::PlayerCharacteristic>& AbilitiesService::GetCharacteristicsAffectedByAbility(
    PlayerAbilityId ability) const {
    return AbilitiesReflectionHandler::GetCharacteristicsAffectedByAbility(ability);
}

std::vector<const AAbilityParameters*> AbilitiesService::ParametersChanging(
    configuration::PlayerCharacteristic characteristic, const PlayerAbilitiesComp& abilities) const {
    std::vector<const AAbilityParameters*> changing;
    for (const auto& [ability, level] : abilities.GetAbilities()) {
        // Level 0 has to be left out here, because GetParameters would read it as level 1. An
        // ability without levels adds a null, which GetModifiers drops.
        if (level != 0 && std::ranges::count(GetCharacteristicsAffectedByAbility(ability), characteristic)) {
            changing.push_back(GetParameters(ability, level));
        }
    }
    return changing;
}

}  // namespace game
