#pragma once
#include "configuration/rules/Heroes.h"
#include "framework/lifetime/ADisposable.h"
#include "profile/Award.h"
#include "profile/IPersistentState.h"
#include "profile/Rowless.h"
#include "profile/expeditions/HeroExpeditionState.h"

namespace game {

class HeroesState;
struct ProfileServices;

// What comes in while the player does something else: heroes who were sent away, and a pot of coins that
// fills by the hour.
class ExpeditionsState final : public framework::ADisposable, public IPersistentState<ExpeditionSnapshot> {
public:
    using Tier = configuration::HeroesTable::HeroExpedition;

    ExpeditionsState(const ProfileServices& services, const HeroesState& heroes,
                     const framework::ReadOnlyProperty<int32_t>& maximumAvailableRaidIndex);

    // One for each hero, in the order of the rules.
    const std::vector<std::shared_ptr<HeroExpeditionState>>& Expeditions() const { return _heroes; }
    // What the hero can bring by now, by his level, in the order of the rules.
    std::vector<const Tier*> TiersFor(IHeroState& hero) const;
    // The one of these that a hero who came home now would bring. Before his first, that one. Null when the
    // rules have none.
    const Tier* TierNow(IHeroState& hero) const;

    const framework::ReadOnlyProperty<int32_t>& CommonTotal() const {
        return _commonTotal;
    }  // coins in the pot
    const framework::ReadOnlyProperty<int32_t>& CommonMax() const {
        return _commonMax;
    }  // 0: there is no pot
    const framework::ReadOnlyProperty<int32_t>& CommonHourReward() const { return _commonHourReward; }
    const framework::ReadOnlyProperty<bool>& CommonUnlocked() const {
        return _commonUnlocked;
    }  // can be emptied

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
    Rowless<ExpeditionSnapshot::Entry> _rowless;
    int64_t _commonStart;
    int32_t _commonAward = 0;  // earned before the present period
    framework::ReactiveProperty<int64_t> _commonDuration;
    framework::ReactiveProperty<int32_t> _commonTotal;
    framework::ReactiveProperty<int32_t> _commonMax;
    framework::ReactiveProperty<int32_t> _commonHourReward;
    framework::ReadOnlyProperty<bool> _commonUnlocked;
};

}  // namespace game
