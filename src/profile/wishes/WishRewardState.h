#pragma once
#include <string>

#include "configuration/rules/WishRewards.h"
#include "framework/lifetime/ADisposable.h"
#include "framework/reactive/ReactiveCollection.h"
#include "framework/reactive/ReactiveProperty.h"
#include "profile/IPersistentState.h"
#include "profile/snapshots/WishRewardSnapshot.h"

namespace game {

struct ProfileServices;

// Gifts, one after the other: the player picks one of a few and gets it the next day.
class WishRewardState final : public framework::ADisposable, public IPersistentState<WishRewardSnapshot> {
public:
    using Wish = configuration::WishRewardsTable::WishReward;

    explicit WishRewardState(const ProfileServices& services);

    const framework::ReadOnlyProperty<int64_t>& AvailableIn() const { return _availableIn; }  // seconds
    // Something is picked, and its time has come.
    const framework::ReadOnlyProperty<bool>& CanBeTaken() const { return _canBeTaken; }
    // Null when the player has had them all.
    const framework::ReadOnlyProperty<const Wish*>& CurrentWishConfig() const { return _wish; }
    // The award texts to choose from, and the position of the chosen one or -1.
    const framework::ReadOnlyCollection<std::string>& Rewards() const { return _rewards; }
    const framework::ReadOnlyProperty<int32_t>& SelectedRewardIndex() const { return _selected; }

    // A position of Rewards. To change the choice doesn't prolong the wait.
    void UpdateIndex(int32_t index);
    // Goes on to the next wish.
    void OnRewardTaken();

    WishRewardSnapshot Store() const override;
    void Restore(const WishRewardSnapshot* snapshot) override;

private:
    using Choice = WishRewardSnapshot::Choice;

    void Open(const Wish* wish);
    void Choose(const Choice& choice);
    void OpenNext();
    void SetCreatedDate(int64_t moment);
    void Update();

    const ProfileServices& _services;
    std::vector<std::string> _taken;  // names of wishes
    std::vector<Choice> _rowless;     // wait until their wish returns
    framework::ReactiveProperty<const Wish*> _wish;
    framework::ReactiveCollection<std::string> _rewards;
    framework::ReactiveProperty<int32_t> _selected{-1};
    framework::ReactiveProperty<int64_t> _availableIn;
    framework::ReactiveProperty<bool> _canBeTaken;
    int64_t _createdDate = 0;  // when something was first picked; 0: not yet
    int64_t _availableAt = 0;
};

}  // namespace game
