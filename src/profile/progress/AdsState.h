#pragma once
#include <cstdint>
#include <vector>

#include "framework/lifetime/ADisposable.h"
#include "framework/reactive/ReactiveProperty.h"
#include "profile/IPersistentState.h"
#include "profile/LocalDay.h"
#include "profile/snapshots/AdsSnapshot.h"

namespace game {

struct ProfileServices;

// How many rewarded ads of each kind are left today. A day starts at an hour that the rules choose.
class AdsState final : public framework::ADisposable, public IPersistentState<AdsSnapshot> {
public:
    explicit AdsState(const ProfileServices& services);

    int32_t AvailableAdEnergyPacks() const;
    int32_t AvailableAdsForRevive() const;
    const framework::ReadOnlyProperty<int32_t>& AvailableAdsForSoft() const { return _availableForSoft; }
    // Since the program started.
    const framework::ReadOnlyProperty<bool>& AdForSoftViewed() const { return _adForSoftViewed; }

    void CommitEnergyPackGrantedForAd() { Commit(_watched.EnergyPacks); }
    void CommitWatchAdsForRevive() { Commit(_watched.WatchedAdsForRevive); }
    // The last films have revived nobody after all.
    void ReturnAdsForRevive(int32_t count);
    void CommitWatchAdsForSoft() { Commit(_watched.WatchAdsForSoft); }
    void CommitAdForSoftViewed() { _adForSoftViewed.Set(true); }

    AdsSnapshot Store() const override { return _watched; }
    void Restore(const AdsSnapshot* snapshot) override;

private:
    using Moments = std::vector<int64_t>;

    void FollowDay(int64_t now);
    void Commit(Moments& watched);
    int32_t Left(int32_t perDay, const Moments& watched) const;
    void Update();

    const ProfileServices& _services;
    AdsSnapshot _watched;
    LocalDay _day;  // from the hour of the rules to the same hour of the next day
    framework::ReactiveProperty<int32_t> _availableForSoft;
    framework::ReactiveProperty<bool> _adForSoftViewed;
};

}  // namespace game
