/*
 * Holds when the rating dialog was shown and whether a good rating was given, as two observable
 * properties saved and restored together. Every change of time hands the stored moment to the
 * clock for mending.
 */
#pragma once
#include <cstdint>

#include "framework/lifetime/ADisposable.h"
#include "framework/reactive/ReactiveProperty.h"
#include "profile/IPersistentState.h"
#include "profile/ProfileServices.h"
#include "profile/snapshots/RateSnapshot.h"

namespace game {

// Whether the player was asked to rate the game, and did.
class RateState final : public framework::ADisposable, public IPersistentState<RateSnapshot> {
public:
    explicit RateState(const ProfileServices& services) {
        // The callback keeps a reference to the services, so they must outlive the subscription.
        services.Time.SubscribeChanges(*this, [this, &services](auto&) { services.Clock.Mend(_shown); });
    }

    const framework::ReadOnlyProperty<int64_t>& ShownDialogTimestamp() const { return _shown; }  // 0: never
    const framework::ReadOnlyProperty<bool>& GoodRate() const { return _goodRate; }

    void SetTimestamp(int64_t timestamp) { _shown.Set(timestamp); }
    void MarkGoodRate() { _goodRate.Set(true); }

    RateSnapshot Store() const override { return {_shown.Get(), _goodRate.Get()}; }
    void Restore(const RateSnapshot* snapshot) override {
        // Without a snapshot both values stay as they are.
        if (!snapshot) return;
        _shown.Set(snapshot->ShownDialogTimestamp);
        // Apart from this restore, nothing here can turn the flag back to false.
        _goodRate.Set(snapshot->GoodRate);
    }

private:
    framework::ReactiveProperty<int64_t> _shown;
    framework::ReactiveProperty<bool> _goodRate;
};

}  // namespace game
