#pragma once
#include <string>

#include "configuration/rules/WishRewards.h"
#include "framework/reactive/ReactiveCollection.h"
#include "framework/reactive/ReactiveProperty.h"

namespace game {

// Gifts, one after the other: the player picks one of a few and gets it the next day.
class IWishRewardState {
public:
    using Wish = configuration::WishRewardsTable::WishReward;

    virtual ~IWishRewardState() = default;

    virtual const framework::ReadOnlyProperty<int64_t>& AvailableIn() const = 0;  // seconds
    // Only counts once something is picked.
    virtual const framework::ReadOnlyProperty<bool>& CanBeTaken() const = 0;
    // Null when the player has had them all.
    virtual const framework::ReadOnlyProperty<const Wish*>& CurrentWishConfig() const = 0;
    // The award texts to choose from, and the position of the chosen one or -1.
    virtual const framework::ReadOnlyCollection<std::string>& Rewards() const = 0;
    virtual const framework::ReadOnlyProperty<int32_t>& SelectedRewardIndex() const = 0;
};

}  // namespace game
