#pragma once
#include <vector>

#include "framework/lifetime/ADisposable.h"
#include "profile/IPersistentState.h"
#include "profile/LocalDay.h"
#include "profile/progress/IAdsState.h"
#include "profile/snapshots/AdsSnapshot.h"

namespace game {

struct ProfileServices;

class AdsState final : public framework::ADisposable, public IAdsState, public IPersistentState<AdsSnapshot> {
public:
    explicit AdsState(const ProfileServices& services);

    int32_t AvailableAdEnergyPacks() const override;
    int32_t AvailableAdsForRevive() const override;
    const framework::ReadOnlyProperty<int32_t>& AvailableAdsForSoft() const override {
        return _availableForSoft;
    }
    const framework::ReadOnlyProperty<bool>& AdForSoftViewed() const override { return _adForSoftViewed; }

    void CommitEnergyPackGrantedForAd() { Commit(_watched.EnergyPacks); }
    void CommitWatchAdsForRevive() { Commit(_watched.WatchedAdsForRevive); }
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
