/*
 * Owns the raid league and the tavern league and decides when each may start. A change of the raid
 * index or of the tavern's availability tries to start both, while each change of time updates
 * them, so runs end and rivals gain points without other calls. Restore puts saved runs back first
 * and then starts what is unlocked but idle.
 */
#include "profile/leagues/LeaderboardsState.h"

#include "configuration/rules/LogicalConfiguration.h"
#include "engine/core/IRandom.h"
#include "engine/storage/KeyValueStore.h"
#include "profile/ProfileServices.h"

namespace game {

LeaderboardsState::LeaderboardsState(const ProfileServices& services,
                                     const framework::ReadOnlyProperty<int32_t>& maximumAvailableRaidIndex,
                                     const framework::ReadOnlyProperty<bool>& tavernAvailable)
    : _services(services),
      _raid(maximumAvailableRaidIndex),
      _tavernAvailable(tavernAvailable),
      _raids(services, services.Rules.Leaderboards.Raids, services.Rules.Leaderboards.RaidBots),
      _tavern(services, services.Rules.Leaderboards.Tavern, services.Rules.Leaderboards.TavernBots),
      _available(Derive(
          [](LeagueStatus raids, LeagueStatus tavern) {
              return raids != LeagueStatus::Inactive || tavern != LeagueStatus::Inactive;
          },
          _raids.Status(), _tavern.Status())) {
    _raid.SubscribeChanges(*this, [this](int32_t) { TryStartLeaderboards(); });
    _tavernAvailable.SubscribeChanges(*this, [this](bool) { TryStartLeaderboards(); });
    services.Time.SubscribeChanges(*this, [this](auto&) {
        _raids.Update();
        _tavern.Update();
    });
}

void LeaderboardsState::TryStartLeaderboards() {
    // The rule counts raids from 1 and the index from 0: with a rule of 5 the league opens at
    // index 4. Repeated calls change nothing, since TryStart acts only on an inactive league.
    if (_raid.Get() >= _services.Rules.Constants.RaidLeaderboardsUnlocksWithRaid - 1) {
        _raids.TryStart(PlayerName());
    }
    if (_tavernAvailable.Get()) _tavern.TryStart(PlayerName());
}

std::string LeaderboardsState::PlayerName() const {
    constexpr const char* key = "PLAYER_NAME_KEY";
    std::string name = _services.Memory.GetText(key);
    if (name.empty()) {
        auto& random = _services.Random;
        // Four digits with a 3 in the tens: draws of 2, 5 and 7 give 2537. It is stored at once,
        // so that later calls return the same name.
        name = std::to_string(random.Range(1, 3) * 1000 + random.Range(1, 9) * 100 + 30 + random.Range(0, 9));
        _services.Memory.SetText(key, name);
    }
    return name;
}

void LeaderboardsState::Restore(const LeaderboardsSnapshot* snapshot) {
    const auto restore = [&](LeagueState& league, const std::optional<LeagueSnapshot>& saved) {
        // Null makes the league inactive, which lets TryStartLeaderboards begin a new run below.
        league.Restore(saved ? &*saved : nullptr, PlayerName());
    };
    const LeaderboardsSnapshot saved = snapshot ? *snapshot : LeaderboardsSnapshot();
    restore(_raids, saved.Raids);
    restore(_tavern, saved.Tavern);
    TryStartLeaderboards();
}

}  // namespace game
