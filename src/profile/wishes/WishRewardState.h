#pragma once
#include "framework/lifetime/ADisposable.h"
#include "profile/IPersistentState.h"
#include "profile/snapshots/WishRewardSnapshot.h"
#include "profile/wishes/IWishRewardState.h"

namespace game {

struct ProfileServices;

class WishRewardState final : public framework::ADisposable,
                              public IWishRewardState,
                              public IPersistentState<WishRewardSnapshot> {
public:
    explicit WishRewardState(const ProfileServices& services);

    const framework::ReadOnlyProperty<int64_t>& AvailableIn() const override { return _availableIn; }
    const framework::ReadOnlyProperty<bool>& CanBeTaken() const override { return _canBeTaken; }
    const framework::ReadOnlyProperty<const Wish*>& CurrentWishConfig() const override { return _wish; }
    const framework::ReadOnlyCollection<std::string>& Rewards() const override { return _rewards; }
    const framework::ReadOnlyProperty<int32_t>& SelectedRewardIndex() const override { return _selected; }

    // A position of Rewards. To change the choice doesn't prolong the wait.
    void UpdateIndex(int32_t index);
    // Goes on to the next wish.
    void OnRewardTaken();

    WishRewardSnapshot Store() const override;
    void Restore(const WishRewardSnapshot* snapshot) override;

private:
    void Open(const Wish* wish);
    void OpenNext();
    void SetCreatedDate(int64_t moment);
    void Update();

    const ProfileServices& _services;
    std::vector<std::string> _taken;  // names of wishes
    framework::ReactiveProperty<const Wish*> _wish;
    framework::ReactiveCollection<std::string> _rewards;
    framework::ReactiveProperty<int32_t> _selected{-1};
    framework::ReactiveProperty<int64_t> _availableIn;
    framework::ReactiveProperty<bool> _canBeTaken;
    int64_t _createdDate = 0;  // when something was first picked; 0: not yet
    int64_t _availableAt = 0;
};

}  // namespace game
