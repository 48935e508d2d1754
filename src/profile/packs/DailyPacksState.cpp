/*
 * Keeps a daily and a weekly rotation of packs in step with the local calendar. Update runs with
 * the time and, when the local day changes, calls Enter for both; Enter sets the reset moment and
 * draws new packs only if the period's first date is new. Packs are picked by turn, counted from
 * the day they became available, or by chance when their names aren't numbered. Restore brings
 * back the saved packs and purchases, and draws again if the packs don't fit the present period.
 */
#include "profile/packs/DailyPacksState.h"

#include "configuration/rules/LogicalConfiguration.h"
#include "engine/core/LocalCalendar.h"
#include "profile/ProfileServices.h"
#include "profile/packs/PackRewards.h"

namespace game {
namespace {

int64_t SundayBefore(int64_t date) { return date - engine::LocalCalendar::Weekday(date); }

// A Monday gives itself and a Sunday the Monday six days earlier: the step back by one day keeps
// Sunday at the end of its week.
int64_t MondayBefore(int64_t date) { return SundayBefore(date - 1) + 1; }

}  // namespace

DailyPacksState::DailyPacksState(const ProfileServices& services,
                                 const framework::ReadOnlyProperty<int32_t>& maximumCompletedRaidIndex)
    : _services(services),
      _maximumCompletedRaidIndex(maximumCompletedRaidIndex),
      // The names of packs that take turns are numbered.
      _inTurn(std::ranges::any_of(services.Rules.DailyPacks.DailyPacks,
                                  [](auto& pack) { return pack.first.find('_') != std::string::npos; })),
      _daily(services.Rules.DailyPacks.DailyPacksTiersLookup),
      _weekly(services.Rules.DailyPacks.WeeklyPacksTiersLookup) {
    services.Time.Subscribe(*this, [this](auto&) { Update(); });
}

void DailyPacksState::Update() {
    const int64_t now = _services.Now();
    const bool available =
        _maximumCompletedRaidIndex.Get() >= _services.Rules.Constants.UnlockDailyPacksAfterRaid - 1;
    // Taken once, and not before Restore, which may bring a saved moment. An unlock rule of 3 is
    // met at index 2.
    if (_restored && available && _becameAvailable < 1) _becameAvailable = now;

    _services.Clock.Mend(_becameAvailable);

    const LocalDay& today = _services.Today.Get();
    if (today != _today) {
        // Set before Enter, because Draw counts the turn up to _today.
        _today = today;
        Enter(_daily, today.Date, today.Date + 1);
        const int64_t sunday = SundayBefore(today.Date);
        Enter(_weekly, sunday, sunday + 7);
    }
    _daily._remain.Set(_daily._resetsIn.Get() - now);
    _weekly._remain.Set(_weekly._resetsIn.Get() - now);
}

void DailyPacksState::Enter(PackRotation& packs, int64_t first, int64_t end) {
    // Done even when the period is the same, because its end can be another moment after a change
    // of time zone.
    packs._resetsIn.Set(_services.Calendar.TimeOf(end));
    if (packs._first == first) return;
    packs._first = first;
    packs._end = end;
    Draw(packs);
    RefreshAnyFreePackAvailable();
}

void DailyPacksState::Draw(PackRotation& packs) {
    std::optional<int64_t> turn;
    if (_inTurn) {
        const int64_t start =
            _becameAvailable < 1 ? _today.Date : _services.Calendar.DateOf(_becameAvailable);
        // Weeks start on Monday here, although the packs change on Sunday. Before the start the clock is
        // wrong.
        const int64_t days = _today.Date - (&packs == &_daily ? start : MondayBefore(start));
        // A start on date 100 and today 103 give daily turn 3. For the weekly packs, 14 days after
        // the Monday of the first week give turn 2.
        turn = std::max<int64_t>(0, &packs == &_daily ? days : days / 7);
    }
    packs.Draw(turn, _services.Random);
}

void DailyPacksState::RefreshAnyFreePackAvailable() {
    _anyFree.Set(_daily.IsFreePackAvailable() || _weekly.IsFreePackAvailable());
}

void DailyPacksState::SetPurchasedStatus(const std::string& packName, bool status) {
    if (_daily.SetPurchased(packName, status, _today.Date) ||
        _weekly.SetPurchased(packName, status, _today.Date)) {
        RefreshAnyFreePackAvailable();
    }
}

Awards DailyPacksState::GetReward(const std::string& packName) const {
    const auto* row = _services.Rules.DailyPacks.DailyPacks.Find(packName);
    return row ? GetAwards(_services, row->Reward) : Awards();
}

DailyPacksSnapshot DailyPacksState::Store() const {
    return {_daily.Store(),   _weekly.Store(),       _daily._resetsIn.Get(), _weekly._resetsIn.Get(),
            _becameAvailable, _daily._taken.Store(), _weekly._taken.Store()};
}

void DailyPacksState::Restore(const DailyPacksSnapshot* snapshot) {
    // Set without a snapshot too, so that a new player's turns can begin.
    _restored = true;
    if (!snapshot) return;
    // Comes before the draws below, which count turns from it.
    _becameAvailable = snapshot->BecameAvailable;
    _daily._taken.Restore(snapshot->DailyTaken);
    _weekly._taken.Restore(snapshot->WeeklyTaken);
    if (!Restore(_daily, snapshot->Daily, snapshot->DailyResetsIn)) Draw(_daily);
    if (!Restore(_weekly, snapshot->Weekly, snapshot->WeeklyResetsIn)) Draw(_weekly);
    RefreshAnyFreePackAvailable();
}

// False when the saved packs belong to another period or aren't in the rules any more.
bool DailyPacksState::Restore(PackRotation& packs, const std::optional<PackRotation::Entries>& saved,
                              int64_t resetsIn) {
    if (!saved || _services.Calendar.DateBeginningAt(resetsIn) != packs._end) return false;
    std::vector<const DailyPack::Row*> rows;
    const auto type =
        &packs == &_daily ? configuration::DailyPacksType::daily : configuration::DailyPacksType::weekly;
    for (const auto& entry : *saved) {
        const auto* row = _services.Rules.DailyPacks.DailyPacks.Find(entry.Id);
        // Refused before Show, so a single unknown pack or one of the wrong type leaves the
        // rotation as it was.
        if (!row || row->Type != type) return false;
        rows.push_back(row);
    }
    packs.Show(rows);
    for (std::size_t i = 0; i < rows.size(); ++i) {
        // The index relies on Show keeping the order of the rows. A saved false is skipped and
        // changes nothing.
        if ((*saved)[i].Purchased) packs._packs[i]->_purchased.Set(true);
    }
    return true;
}

}  // namespace game
