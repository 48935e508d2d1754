#pragma once
#include <string>

#include "app/ICloudSaveService.h"
#include "app/IGameCtx.h"
#include "framework/lifetime/ADisposable.h"
#include "meta/DefaultSnapshotProvider.h"
#include "meta/GameClock.h"
#include "meta/IMetaContext.h"
#include "meta/PersistentStorageSnapshotProvider.h"
#include "meta/ReactiveTransforms.h"
#include "meta/StandInControllers.h"
#include "profile/MetaState.h"
#include "profile/ProfileServices.h"

namespace game {

struct PendingPurchase;

// Stands in for the meta context: it keeps the profile and grants what was paid for, and nothing else.
class StandInMetaContext final : public framework::ADisposable, public virtual IMetaContext {
public:
    StandInMetaContext(IGameCtx& game, ICloudSaveService& cloudSave);

    const framework::ReadOnlyProperty<TimeInfo>& Time() const override { return _clock.Time(); }
    IMetaState& State() const override { return _state->View(); }
    IMetaCommonController& Common() const override { return _common; }
    IDailyQuestsController& DailyQuests() const override { return _dailyQuests; }
    IAnalyticsController& Analytics() const override { return _analytics; }
    ReactiveTransforms& Transforms() const override { return _transforms; }
    framework::Promise<bool> Save() override;

    // Gives the player's id.
    framework::Promise<std::string> Load();
    void OnUpdate() { _clock.Update(); }

private:
    void Grant(const PendingPurchase& purchase);

    IGameCtx& _game;
    std::vector<framework::Action> _granted;  // to confirm when they are saved
    GameClock _clock;
    framework::Pending<> _loaded;
    ProfileServices _services;
    DefaultSnapshotProvider _defaults;
    PersistentStorageSnapshotProvider _snapshots{_defaults};
    framework::Ref<MetaState> _state;
    mutable StandInCommonController _common;
    mutable StandInDailyQuestsController _dailyQuests;
    mutable StandInAnalyticsController _analytics;
    mutable ReactiveTransforms _transforms;
};

}  // namespace game
