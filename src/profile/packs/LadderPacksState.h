#pragma once
#include <memory>

#include "framework/lifetime/ADisposable.h"
#include "framework/reactive/ReactiveCollection.h"
#include "profile/Award.h"
#include "profile/IPersistentState.h"
#include "profile/LocalDay.h"
#include "profile/packs/LadderPack.h"
#include "profile/packs/TakenPacks.h"
#include "profile/snapshots/LadderPacksSnapshot.h"

namespace game {

struct ProfileServices;

// A row of packs that are bought one after the other, step by step. Every few days it starts over.
class LadderPacksState final : public framework::ADisposable, public IPersistentState<LadderPacksSnapshot> {
public:
    using Ladder = configuration::DailyPacksNewTable::Ladder;
    using PackList = framework::ReadOnlyCollection<std::shared_ptr<LadderPack>>;

    LadderPacksState(const ProfileServices& services,
                     const framework::ReadOnlyProperty<int32_t>& maximumAvailableRaidIndex);

    const framework::ReadOnlyProperty<bool>& Available() const { return _available; }
    const PackList& Packs() const { return _packs; }
    const framework::ReadOnlyProperty<int64_t>& ResetsIn() const { return _remain; }  // seconds
    const framework::ReadOnlyProperty<bool>& AnyFreePackAvailable() const { return _anyFree; }
    const framework::ReadOnlyProperty<bool>& CanBuyAnyPack() const { return _canBuyAny; }
    // Null when none is open.
    const framework::ReadOnlyProperty<const Ladder*>& CurrentLadder() const { return _ladder; }

    // What is in a pack; nothing for an unknown one.
    Awards GetReward(const std::string& packName) const;

    // Unknown names are ignored.
    void SetPurchasedStatus(const std::string& packName, bool status);

    LadderPacksSnapshot Store() const override;
    void Restore(const LadderPacksSnapshot* snapshot) override;

private:
    using Rows = std::vector<const LadderPack::Row*>;

    const Ladder* LadderForRaid() const;
    void Update();
    void StartPeriod();
    void Show(const Rows& rows);
    void RefreshSteps();
    bool RestorePacks(const LadderPacksSnapshot& snapshot);

    const ProfileServices& _services;
    framework::ReadOnlyProperty<int32_t> _raid;
    framework::ReadOnlyProperty<bool> _available;
    framework::ReactiveProperty<const Ladder*> _ladder;
    framework::ReactiveCollection<std::shared_ptr<LadderPack>> _packs;
    framework::ReactiveProperty<bool> _anyFree;
    framework::ReactiveProperty<bool> _canBuyAny;
    framework::ReactiveProperty<int64_t> _remain;
    TakenPacks _taken;
    LocalDay _today;
    int64_t _started = 0;  // when the ladder first became available; periods are counted from that day
    int64_t _first = 0;    // local dates: the period lasts from here up to but excluding the next
    int64_t _end = 0;
    int64_t _resetsAt = 0;
};

}  // namespace game
