#pragma once
#include "framework/lifetime/ADisposable.h"
#include "profile/IPersistentState.h"
#include "profile/LocalDay.h"
#include "profile/packs/ILadderPacksState.h"
#include "profile/packs/TakenPacks.h"
#include "profile/snapshots/LadderPacksSnapshot.h"

namespace game {

struct ProfileServices;

class LadderPacksState final : public framework::ADisposable,
                               public ILadderPacksState,
                               public IPersistentState<LadderPacksSnapshot> {
public:
    LadderPacksState(const ProfileServices& services,
                     const framework::ReadOnlyProperty<int32_t>& maximumAvailableRaidIndex);

    const framework::ReadOnlyProperty<bool>& Available() const override { return _available; }
    const PackList& Packs() const override { return _packs; }
    const framework::ReadOnlyProperty<int64_t>& ResetsIn() const override { return _remain; }
    const framework::ReadOnlyProperty<bool>& AnyFreePackAvailable() const override { return _anyFree; }
    const framework::ReadOnlyProperty<bool>& CanBuyAnyPack() const override { return _canBuyAny; }
    const framework::ReadOnlyProperty<const Ladder*>& CurrentLadder() const override { return _ladder; }
    Awards GetReward(const std::string& packName) const override;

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
