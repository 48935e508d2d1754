#pragma once
#include "engine/core/Numbers.h"
#include "framework/lifetime/ADisposable.h"
#include "profile/IPersistentState.h"
#include "profile/snapshots/RaidAbilityModSnapshot.h"

namespace game {

// How often in a row the player has failed a raid, by raid index. More failures bring more help.
class RaidAbilityModState final : public framework::ADisposable,
                                  public IPersistentState<RaidAbilityModSnapshot> {
public:
    void AddRaidTry(int32_t index) { _tries[index] = engine::AddSaturated(GetRaidTries(index), 1); }
    void ClearRaidInfo(int32_t index) { _tries.erase(index); }
    int32_t GetRaidTries(int32_t index) const {
        const int32_t* tries = _tries.Find(index);
        return tries ? *tries : 0;
    }

    RaidAbilityModSnapshot Store() const override { return {_tries}; }
    void Restore(const RaidAbilityModSnapshot* snapshot) override {
        if (snapshot) _tries = snapshot->RaidTries;
    }

private:
    engine::OrderedMap<int32_t, int32_t> _tries;
};

}  // namespace game
