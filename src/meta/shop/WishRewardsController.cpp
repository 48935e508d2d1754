/*
 * Lets the player select one of the current wish's rewards and then take it. UpdateIndex stores
 * the selection in the profile's wish state, and TakeRewards reads it from there, so a selection
 * has to come first. Both refuse with Unavailable when there is no current wish, and both report
 * to analytics.
 */
#include "meta/shop/WishRewardsController.h"

#include "configuration/constants/Constants.h"
#include "meta/MetaContext.h"
#include "meta/common/MetaCommonController.h"
#include "profile/MetaState.h"
#include "profile/wishes/WishRewardState.h"
#include "services/analytics/WrapperAnalyticsService.h"

namespace game {

using configuration::Constants::AssetSource::WISH_REWARD;

Result<Awards> WishRewardsController::TakeRewards() {
    return Do([&]() -> Result<Awards> {
        auto& state = *Profile.WishRewards;
        const int32_t index = state.SelectedRewardIndex().Get();
        const auto* wish = state.CurrentWishConfig().Get();
        // A negative index means that nothing is selected; it must be stopped before the cast
        // below turns it into a huge position.
        if (!wish || index < 0 || !state.CanBeTaken().Get()) return Refusal::Unavailable;
        // Copied before OnRewardTaken changes the state, so that the event and the award name the
        // reward that was selected.
        const std::string reward = state.Rewards()[static_cast<std::size_t>(index)];
        state.OnRewardTaken();
        Tell([=](auto& to) { to.TrackWishRewardTaken(wish->Name, wish->Index, index, reward); });
        return Meta.Common().ProcessAwards({Meta.Common().GetAward(reward)}, WISH_REWARD);
    });
}

Result<> WishRewardsController::UpdateIndex(int32_t index) {
    return Do([&]() -> Result<> {
        auto& state = *Profile.WishRewards;
        const auto* wish = state.CurrentWishConfig().Get();
        // With three rewards, 0 to 2 are accepted, while -1 and 3 are refused and leave the
        // selection as it was.
        if (!wish || index < 0 || index >= static_cast<int32_t>(state.Rewards().Count()))
            return Refusal::Unavailable;
        state.UpdateIndex(index);
        Tell([=, reward = state.Rewards()[static_cast<std::size_t>(index)]](auto& to) {
            to.TrackWishRewardSelected(wish->Name, wish->Index, index, reward);
        });
        return {};
    });
}

}  // namespace game
