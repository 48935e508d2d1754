#pragma once
#include "framework/lifetime/ADisposable.h"
#include "profile/Award.h"
#include "profile/IPersistentState.h"
#include "profile/LocalDay.h"
#include "profile/packs/PackRotation.h"

namespace game {

struct ProfileServices;

// Packs that change with the day and with the week.
class DailyPacksState final : public framework::ADisposable, public IPersistentState<DailyPacksSnapshot> {
public:
    DailyPacksState(const ProfileServices& services,
                    const framework::ReadOnlyProperty<int32_t>& maximumCompletedRaidIndex);

    const PackRotation& Daily() const { return _daily; }
    const PackRotation& Weekly() const { return _weekly; }
    const framework::ReadOnlyProperty<bool>& AnyFreePackAvailable() const { return _anyFree; }

    // What is in a pack; nothing for an unknown one.
    Awards GetReward(const std::string& packName) const;

    // Unknown names are ignored.
    void SetPurchasedStatus(const std::string& packName, bool status);

    DailyPacksSnapshot Store() const override;
    void Restore(const DailyPacksSnapshot* snapshot) override;

private:
    void Update();
    void Enter(PackRotation& packs, int64_t first, int64_t end);
    void Draw(PackRotation& packs);
    bool Restore(PackRotation& packs, const std::optional<PackRotation::Entries>& saved, int64_t resetsIn);
    void RefreshAnyFreePackAvailable();

    const ProfileServices& _services;
    framework::ReadOnlyProperty<int32_t> _maximumCompletedRaidIndex;
    bool _inTurn;  // packs take turns; otherwise they are drawn
    LocalDay _today;
    PackRotation _daily;
    PackRotation _weekly;
    framework::ReactiveProperty<bool> _anyFree;
    int64_t _becameAvailable = 0;  // from where turns are counted
    bool _restored = false;
};

}  // namespace game
