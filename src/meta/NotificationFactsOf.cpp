/*
 * Collects from the profile and its transforms what notifications depend on, so that their code
 * needs to know neither the meta context nor the profile's parts. The caller adds whether the
 * player is away.
 */
#include "meta/NotificationFactsOf.h"

#include "meta/IMetaContext.h"
#include "meta/ReactiveTransforms.h"
#include "profile/IMetaState.h"
#include "profile/battlepass/BattlePassState.h"
#include "profile/chapters/ChaptersProgressionState.h"
#include "profile/chests/ChestEntryState.h"
#include "profile/chests/ChestsState.h"
#include "profile/currency/ExperienceState.h"
#include "profile/events/EventsState.h"

namespace game {

NotificationFacts NotificationFactsOf(const IMetaContext& meta,
                                      const framework::ReadOnlyProperty<bool>& isAway) {
    const auto& profile = meta.State();
    // The three chests differ only in their state, so one helper pairs whether a chest is free
    // with the seconds left until it is.
    const auto chest = [](const ChestEntryState& state) {
        return NotificationFacts::Chest{state.Free(), state.SecondsLeftToFree()};
    };
    // isEventOpen keeps a reference to the profile's events, so it must not be called after the
    // profile is gone. Without a current season, battlePassEnd is 0.
    return {.maximumAvailableRaid = profile.ChaptersProgression().MaximumAvailableRaidIndex(),
            .eventsAvailable = meta.Transforms().EventsAvailable(),
            .isEventOpen = [&events = profile.Events()](std::int64_t time) { return events.AnyOpenAt(time); },
            .energy = profile.Idle().Energy(),
            .timeRewardRate = profile.Experience().TimeRewardRate(),
            .timeRewardDuration = profile.Idle().TimeRewardDuration(),
            .silver = chest(profile.Chests().Silver()),
            .golden = chest(profile.Chests().Golden()),
            .obsidian = chest(profile.Chests().Obsidian()),
            .battlePassAvailable = profile.BattlePass().Available(),
            .battlePassEnd =
                Derive([](const BattlePassState::Season* season) { return season ? season->DateEnd : 0; },
                       profile.BattlePass().CurrentBattlePass()),
            .isAway = isAway};
}

}  // namespace game
