#include "abilities/PlayerAbilitiesComp.h"

#include <algorithm>

#include "abilities/AbilitiesReflectionHandler.h"
#include "configuration/constants/Constants.h"
#include "profile/JourneyProgressState.h"

namespace game {

int32_t PlayerAbilitiesComp::GetAbility(PlayerAbilityId ability) const {
    const auto held = _abilities.find(ability);
    return held == _abilities.end() ? 0 : held->second;
}

int32_t PlayerAbilitiesComp::IncreaseAbility(PlayerAbilityId ability, int32_t levels) {
    _abilitiesList.push_back(ability);
    const auto [held, isNew] = _abilities.emplace(ability, 0);
    const int32_t level = held->second += levels;
    if (isNew) Changed.Raise();
    return level;
}

void PlayerAbilitiesComp::DecreaseAbility(PlayerAbilityId ability) {
    const auto held = _abilities.find(ability);
    if (held == _abilities.end()) return;
    held->second = std::max(0, held->second - 1);
    const auto taken = std::ranges::find(_abilitiesList, ability);
    if (taken != _abilitiesList.end()) _abilitiesList.erase(taken);
    Changed.Raise();
}

void PlayerAbilitiesComp::Reset() {
    _abilities.clear();
    _abilitiesList.clear();
    Changed.Raise();
}

void PlayerAbilitiesComp::Reset(const PlayerAbilitiesComp& metaAbilities) {
    _abilities = metaAbilities._abilities;
    _abilitiesList.clear();
    Changed.Raise();
}

PlayerAbilitiesState PlayerAbilitiesComp::Store() const {
    PlayerAbilitiesState state;
    for (const auto ability : _abilitiesList) {
        state.AbilitiesList.push_back(configuration::Constants::AbilityKey(ability));
    }
    return state;
}

void PlayerAbilitiesComp::Restore(const PlayerAbilitiesState& state) {
    for (const std::string& name : state.AbilitiesList) {
        const auto ability = AbilitiesReflectionHandler::FindAbility(name);
        if (!ability) continue;
        ++_abilities[*ability];
        _abilitiesList.push_back(*ability);
    }
}

}  // namespace game
