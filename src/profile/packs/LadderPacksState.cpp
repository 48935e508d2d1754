/*
 * Runs a ladder of packs that is bought in order and starts over after a number of days. Update
 * follows the clock: it fixes the first start and calls StartPeriod once today lies outside _first
 * to _end, the end excluded. StartPeriod picks the ladder for the raid, finds the period's dates
 * and passes the sorted rows to Show, which needs those dates to tell what was already bought.
 * RefreshSteps must follow a change of packs or purchases, as it works out which pack is next.
 */
#include "profile/packs/LadderPacksState.h"

#include <algorithm>

#include "configuration/rules/LogicalConfiguration.h"
#include "engine/core/LocalCalendar.h"
#include "engine/core/Text.h"
#include "profile/LastReached.h"
#include "profile/ProfileServices.h"
#include "profile/packs/PackRewards.h"

namespace game {
namespace {

int64_t DurationOf(const LadderPacksState::Ladder* ladder) {
    // At least 1, because StartPeriod divides by it.
    return ladder ? std::max(1, ladder->Duration) : 1;
}

}  // namespace

LadderPacksState::LadderPacksState(const ProfileServices& services,
                                   const framework::ReadOnlyProperty<int32_t>& maximumAvailableRaidIndex)
    : _services(services),
      _raid(maximumAvailableRaidIndex),
      _available(Derive(
          [&ladders = services.Rules.DailyPacksNew.Ladders](int32_t raid) {
              return std::ranges::any_of(ladders, [raid](auto& row) { return row.second.RaidIndex <= raid; });
          },
          _raid)) {
    StartPeriod();
    services.Time.Subscribe(*this, [this](auto&) { Update(); });
}

const LadderPacksState::Ladder* LadderPacksState::LadderForRaid() const {
    const auto* row = LastReached(_services.Rules.DailyPacksNew.Ladders, _raid.Get(),
                                  [](auto& entry) { return entry.second.RaidIndex; });
    return row ? &row->second : nullptr;
}

void LadderPacksState::Update() {
    if (!_available.Get()) return;
    const int64_t now = _services.Now();
    // Set only once a ladder is available; until then StartPeriod counts from today.
    if (_started < 1) _started = now;
    _services.Clock.Mend(_started);
    const LocalDay& today = _services.Today.Get();
    if (today != _today) {
        _today = today;
        if (today.Date < _first || today.Date >= _end) StartPeriod();
        _resetsAt = _services.Calendar.TimeOf(_end);  // the player may have changed the time zone
    }
    _remain.Set(_resetsAt - now);
}

void LadderPacksState::StartPeriod() {
    const auto& rules = _services.Rules.DailyPacksNew;
    const Ladder* ladder = LadderForRaid();
    _ladder.Set(ladder);
    const int64_t today = _services.Today.Get().Date;
    const int64_t start = _started < 1 ? today : _services.Calendar.DateOf(_started);
    int64_t passed = (today - start) % DurationOf(ladder);
    // The remainder keeps the sign of its left side, so a start later than today needs this. With
    // duration 3 and start 100, today 107 gives passed 1 and a period from 106 to 109; today 98
    // gives -2, then 1, and a period from 97 to 100.
    if (passed < 0) passed += DurationOf(ladder);
    _first = today - passed;
    _end = ladder ? _first + DurationOf(ladder) : _first;  // without a ladder it is over at once
    _resetsAt = _services.Calendar.TimeOf(_end);

    const auto* found = ladder ? rules.LadderLookup.Find(ladder->Name) : nullptr;
    auto rows = found ? *found : Rows();
    // This becomes the buying order. Packs with the same LotIndex keep the order of the rules.
    std::ranges::stable_sort(rows, {}, &LadderPack::Row::LotIndex);
    Show(rows);
    RefreshSteps();
}

void LadderPacksState::Show(const Rows& rows) {
    if (_packs.Count() > 0) _packs.Clear();
    for (const auto* row : rows) {
        auto pack = std::make_shared<LadderPack>(*row);
        // A purchase made within this period counts even when the packs are built anew.
        pack->_purchased.Set(_taken.Contains(row->Name, _first, _end));
        _packs.Add(std::move(pack));
    }
}

// The first pack that isn't bought is the one that can be; the others of its step are shown with it.
void LadderPacksState::RefreshSteps() {
    const auto first = std::ranges::find_if(_packs, [](auto& pack) { return !pack->Purchased().Get(); });
    const LadderPack* next = first == _packs.end() ? nullptr : first->get();
    for (const auto& pack : _packs) {
        // With steps 1, 1 and 2 and nothing bought, the first two are available but only the first
        // is unlocked. Packs of steps already passed stay available.
        if (next && pack->Configuration().StepIndex == next->Configuration().StepIndex) {
            pack->_available.Set(true);
        }
        if (pack.get() == next || pack->Purchased().Get()) pack->_locked.Set(false);
    }
    // Null once all packs are bought, or when there are none.
    _canBuyAny.Set(next != nullptr);
    _anyFree.Set(next && next->Configuration().IsFree);
}

void LadderPacksState::SetPurchasedStatus(const std::string& packName, bool status) {
    for (const auto& pack : _packs) {
        if (pack->Configuration().Name != packName) continue;
        pack->_purchased.Set(status);
        // Remembered with its date, so that Show can find it after a rebuild.
        if (status) _taken.Add(packName, _services.Today.Get().Date);
        return RefreshSteps();
    }
}

Awards LadderPacksState::GetReward(const std::string& packName) const {
    const auto* row = _services.Rules.DailyPacksNew.DailyPacksNew.Find(packName);
    return row ? GetAwards(_services, row->Reward) : Awards();
}

LadderPacksSnapshot LadderPacksState::Store() const {
    LadderPacksSnapshot snapshot{
        {}, _resetsAt, _started, _ladder.Get() ? _ladder.Get()->Name : "", _taken.Store()};
    for (const auto& pack : _packs) {
        snapshot.Entries.push_back(
            {pack->Configuration().Name, pack->Purchased().Get(), pack->Available().Get()});
    }
    return snapshot;
}

void LadderPacksState::Restore(const LadderPacksSnapshot* snapshot) {
    if (snapshot) {
        // StartPeriod counts from _started and Show reads _taken, so both are restored before
        // either runs.
        _started = snapshot->Started;
        _taken.Restore(snapshot->Taken);
    }
    if (!snapshot || !RestorePacks(*snapshot)) StartPeriod();
    _today = {};  // the next tick looks at the period again
}

// False when the saved packs belong to another period or aren't in the rules any more.
bool LadderPacksState::RestorePacks(const LadderPacksSnapshot& snapshot) {
    const auto& rules = _services.Rules.DailyPacksNew;
    const Ladder* ladder = rules.Ladders.Find(snapshot.CurrentLadder.value_or(""));
    const int64_t end = _services.Calendar.DateBeginningAt(snapshot.ResetsIn);
    const int64_t left = end - _services.Today.Get().Date;
    // With a duration of 3 and an end on date 109, today must be 106 to 108, which leaves 3 to 1
    // days. An end further off can't belong to the present period.
    if (!ladder || left < 1 || left > DurationOf(ladder)) return false;

    Rows rows;
    for (const auto& entry : snapshot.Entries) {
        const auto* row = rules.DailyPacksNew.Find(entry.Id);
        // Nothing has changed so far, so StartPeriod can take over.
        if (!row) return false;
        rows.push_back(row);
    }
    _ladder.Set(ladder);
    _first = end - DurationOf(ladder);
    _end = end;
    _resetsAt = snapshot.ResetsIn;
    Show(rows);
    for (std::size_t i = 0; i < rows.size(); ++i) {
        // A saved false is skipped, because Show may have marked the pack from _taken.
        if (snapshot.Entries[i].Purchased) _packs[i]->_purchased.Set(true);
        _packs[i]->_available.Set(snapshot.Entries[i].Available);
    }
    RefreshSteps();
    return true;
}

}  // namespace game
