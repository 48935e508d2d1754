#pragma once
#include <map>
#include <vector>

#include "configuration/rules/PlayerAbilityId.h"
#include "framework/lifetime/Event.h"

namespace game {

struct PlayerAbilitiesState;

// The abilities that somebody holds: those of a run, owned by the journey, or the permanent ones of the hero
// and his pets, owned by the meta game.
class PlayerAbilitiesComp {
public:
    using PlayerAbilityId = configuration::PlayerAbilityId;

    // An ability came, or one lost a level. More levels of a held one are not told.
    framework::Event<> Changed;

    PlayerAbilitiesComp() = default;
    // The same levels, but nothing was taken yet.
    explicit PlayerAbilitiesComp(const PlayerAbilitiesComp& source) : _abilities(source._abilities) {}
    PlayerAbilitiesComp& operator=(const PlayerAbilitiesComp&) = delete;

    // The level; 0 when it isn't held.
    int32_t GetAbility(PlayerAbilityId ability) const;
    // Levels by ability. One that was lost stays, with level 0.
    const std::map<PlayerAbilityId, int32_t>& GetAbilities() const { return _abilities; }
    // What was taken one after the other, an entry for each time.
    const std::vector<PlayerAbilityId>& GetAbilitiesList() const { return _abilitiesList; }

    // Gives the new level.
    int32_t IncreaseAbility(PlayerAbilityId ability, int32_t levels);
    // By one level.
    void DecreaseAbility(PlayerAbilityId ability);
    void Reset();
    // Takes over the levels of another inventory.
    void Reset(const PlayerAbilitiesComp& metaAbilities);

    PlayerAbilitiesState Store() const;
    // Adds what was taken, a level for each entry. Unknown names are skipped. Not told by Changed.
    void Restore(const PlayerAbilitiesState& state);

private:
    std::map<PlayerAbilityId, int32_t> _abilities;
    std::vector<PlayerAbilityId> _abilitiesList;
};

}  // namespace game
