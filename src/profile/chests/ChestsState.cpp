/*
 * Creates the four chest entries from the constants of the rules, passes changes of time on to
 * them and moves them to and from the snapshot. Keys, prices and timers live in the entries. What
 * is decided here is the terms each one starts with.
 */
#include "profile/chests/ChestsState.h"

#include "configuration/rules/LogicalConfiguration.h"
#include "profile/ProfileServices.h"

namespace game {
// Silver and golden take a film for their free opening, obsidian and materials don't. The
// interval, cost and repeat cost are all int32_t, so swapping two of them would still compile.
ChestsState::ChestsState(const ProfileServices& services, const framework::ReadOnlyProperty<bool>& skipAds)
    : _services(services),
      _silver({services.Rules.Constants.SilverChestFreeInterval, services.Rules.Constants.SilverChestCost,
               services.Rules.Constants.SilverChestRepeatCost, true},
              services.Time, services.AdsAvailable, skipAds),
      _golden({services.Rules.Constants.GoldenChestFreeInterval, services.Rules.Constants.GoldenChestCost,
               services.Rules.Constants.GoldenChestRepeatCost, true},
              services.Time, services.AdsAvailable, skipAds),
      _obsidian(
          {services.Rules.Constants.ObsidianChestFreeInterval, services.Rules.Constants.ObsidianChestCost,
           services.Rules.Constants.ObsidianChestRepeatCost, false},
          services.Time, services.AdsAvailable, skipAds),
      _materials(
          {services.Rules.Constants.MaterialsChestFreeInterval, services.Rules.Constants.MaterialsChestCost,
           services.Rules.Constants.MaterialsChestRepeatCost, false},
          services.Time, services.AdsAvailable, skipAds) {
    services.Time.SubscribeChanges(*this, [this](auto&) {
        for (auto* chest : {&_silver, &_golden, &_obsidian, &_materials}) chest->FollowClock(_services.Clock);
    });
}

ChestsSnapshot ChestsState::Store() const {
    // Filled by position, and golden comes first here, unlike in the class.
    return {_nonEpicObsidianStreak, _golden.Store(), _obsidian.Store(), _silver.Store(), _materials.Store()};
}

// Without a snapshot the chests stay as they are.
void ChestsState::Restore(const ChestsSnapshot* snapshot) {
    if (!snapshot) return;
    _nonEpicObsidianStreak = snapshot->NonEpicObsidianStreak;
    _golden.Restore(snapshot->Golden);
    _obsidian.Restore(snapshot->Obsidian);
    _silver.Restore(snapshot->Silver);
    _materials.Restore(snapshot->Materials);
}

}  // namespace game
