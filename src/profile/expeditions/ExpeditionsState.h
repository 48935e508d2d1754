#pragma once
#include "configuration/rules/Heroes.h"
#include "framework/lifetime/ADisposable.h"
#include "profile/Award.h"
#include "profile/IPersistentState.h"
#include "profile/expeditions/IExpeditionsState.h"

namespace game {

class IHeroesState;
struct ProfileServices;

class ExpeditionsState final : public framework::ADisposable,
                               public IExpeditionsState,
                               public IPersistentState<ExpeditionSnapshot> {
public:
    ExpeditionsState(const ProfileServices& services, const IHeroesState& heroes,
                     const framework::ReadOnlyProperty<int32_t>& maximumAvailableRaidIndex);

    const std::vector<std::shared_ptr<HeroExpeditionState>>& Expeditions() const override { return _heroes; }
    std::vector<const Tier*> TiersFor(IHeroState& hero) const override;
    const Tier* TierNow(IHeroState& hero) const override;
    const framework::ReadOnlyProperty<int32_t>& CommonTotal() const override { return _commonTotal; }
    const framework::ReadOnlyProperty<int32_t>& CommonMax() const override { return _commonMax; }
    const framework::ReadOnlyProperty<int32_t>& CommonHourReward() const override {
        return _commonHourReward;
    }
    const framework::ReadOnlyProperty<bool>& CommonUnlocked() const override { return _commonUnlocked; }

    // Does nothing unless the hero is ready.
    void StartExpedition(IHeroState& hero);
    // What a finished expedition brings: drawn anew by each call, and given by the caller. Empty unless the
    // hero is back.
    Awards CompleteExpedition(IHeroState& hero) const;
    // The hero is ready again, whether back or not.
    void FinishExpedition(IHeroState& hero);
    // Empties the pot.
    void ResetCommon();

    ExpeditionSnapshot Store() const override;
    void Restore(const ExpeditionSnapshot* snapshot) override;

private:
    HeroExpeditionState* Find(IHeroState& hero) const;
    void Update();
    void UpdateCommon(int64_t now);
    int32_t LowestLevel(IHeroState& hero) const;
    void AddHides(Awards& awards, int32_t draws) const;

    int32_t CommonEarned(int32_t banked) const;
    void BankCommon();

    const ProfileServices& _services;
    framework::ReadOnlyProperty<int32_t> _raid;
    std::vector<std::shared_ptr<HeroExpeditionState>> _heroes;
    int64_t _commonStart;
    int32_t _commonAward = 0;  // earned before the present period
    framework::ReactiveProperty<int64_t> _commonDuration;
    framework::ReactiveProperty<int32_t> _commonTotal;
    framework::ReactiveProperty<int32_t> _commonMax;
    framework::ReactiveProperty<int32_t> _commonHourReward;
    framework::ReadOnlyProperty<bool> _commonUnlocked;
};

}  // namespace game
