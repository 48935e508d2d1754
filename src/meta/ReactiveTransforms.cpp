#include "meta/ReactiveTransforms.h"

#include <algorithm>

#include "configuration/rules/ConstantsTable.h"
#include "profile/IMetaState.h"
#include "profile/chapters/IChaptersProgressionState.h"
#include "profile/statistics/IAnalyticsState.h"

namespace game {
namespace {

framework::ReadOnlyProperty<bool> Completed(const IChaptersProgressionState& progression, int32_t chapter) {
    const auto& chapters = progression.Chapters();
    if (chapters.empty()) return framework::ReactiveProperty<bool>();
    const int32_t position = std::clamp(chapter, 1, static_cast<int32_t>(chapters.size())) - 1;
    return (chapters.begin() + position)->second->Completed();
}

}  // namespace

ReactiveTransforms::ReactiveTransforms(const IMetaState& state,
                                       const configuration::ConstantsTable& constants)
    : _cohort(state.Analytics().Cohort()),
      _eventsAvailable(Completed(state.ChaptersProgression(), constants.UnlocksEventsAfterRaid)) {}

}  // namespace game
