/*
 * Runs one promotion through its cycle of available, active and completed, with the saved record
 * as the only source of its stage. IsAvailable decides whether a run may begin, Activate starts
 * it, and Update or Purchase ends it through Complete. The way and moment of that end are then
 * read by FollowsPrevious, for the next entry's first run or this entry's later ones.
 */
#include "profile/promotions/PromotionEntryState.h"

#include <algorithm>

#include "engine/core/Numbers.h"
#include "profile/ProfileServices.h"

namespace game {
namespace {

bool IsAwaited(configuration::PromotionRelativeCondition awaited, PromotionCompletionType end) {
    using Awaited = configuration::PromotionRelativeCondition;
    // Either kind of end will do here, while the other conditions accept just their own.
    if (awaited == Awaited::Completed) return end != PromotionCompletionType::Empty;
    return (awaited == Awaited::Expired && end == PromotionCompletionType::Expired) ||
           (awaited == Awaited::Purchased && end == PromotionCompletionType::Purchased);
}

}  // namespace

PromotionEntryState::PromotionEntryState(const ProfileServices& services, const Row& row,
                                         const PromotionEntryState* previous)
    : _services(services), _row(row), _previous(previous) {
    for (const auto& condition : row.AvailabilityConditions) {
        _availability.push_back(services.GetCondition(condition));
    }
    for (const auto& condition : row.ActivationConditions) {
        _activation.push_back(services.GetCondition(condition));
    }
    if (row.BlockCondition) _block.push_back(services.GetCondition(*row.BlockCondition));
}

const std::string& PromotionEntryState::CostInApp() const {
    // The price saved at activation wins, so a later change in the rules doesn't alter it.
    return _saved.CostInApp.empty() ? _row.CostInApp : _saved.CostInApp;
}

bool PromotionEntryState::IsAvailable() const {
    // A purchased entry isn't offered again, whatever its loops; a negative number of loops sets
    // no limit.
    return !_saved.Active && _saved.CompletionType != PromotionCompletionType::Purchased &&
           (_row.Loops < 0 || _saved.Activations < _row.Loops) && FollowsPrevious() &&
           std::ranges::all_of(_availability, &Condition::Get) &&
           (_activation.empty() || std::ranges::any_of(_activation, &Condition::Get)) &&
           std::ranges::none_of(_block, &Condition::Get);
}

bool PromotionEntryState::FollowsPrevious() const {
    if (_row.RelativeCondition == configuration::PromotionRelativeCondition::Empty) return true;
    // Activations grow when a run ends, so zero means that the first run is still to come.
    const auto* awaited = _saved.Activations < 1 ? _previous : this;
    if (!awaited || !IsAwaited(_row.RelativeCondition, awaited->_saved.CompletionType)) return false;
    // With an end at 10000 and an offset of 3600, the entry can follow from 13600 on.
    return _services.Now() - awaited->_saved.CompletedAt >= _row.RelativeTimeOffset;
}

void PromotionEntryState::Activate() {
    _saved.CompletedAt = 0;
    // A start that is still set is kept, and the time passed since then counts against the
    // duration.
    if (_saved.ActivatedAt == 0) _saved.ActivatedAt = _services.Now();
    _saved.CompletionType = PromotionCompletionType::Empty;
    if (!_row.CostInApp.empty() && _saved.CostInApp.empty()) {
        _saved.CostInApp = _services.GetCurrentCohortInApp(_row.CostInApp);
    }
    _saved.Active = true;
    UpdateEndsIn();
}

void PromotionEntryState::UpdateEndsIn() {
    if (!_saved.Active) return;
    // A start ahead of the clock counts as no time passed, so the remainder never exceeds the
    // duration.
    const int64_t passed = std::max<int64_t>(0, _services.Now() - _saved.ActivatedAt);
    _endsIn.Set(_row.Duration - passed);
}

void PromotionEntryState::Update() {
    _services.Clock.Mend(_saved.ActivatedAt);
    _services.Clock.Mend(_saved.CompletedAt);
    UpdateEndsIn();
    if (_saved.Active && _endsIn.Get() <= 0) {
        // The remainder is zero or negative here, which dates the end to when time ran out, not to
        // this update. Started at 1000 for 100 seconds and updated at 1130, it leaves -30 and ends
        // at 1100.
        Complete(PromotionCompletionType::Expired, _services.Now() + _endsIn.Get());
        // Zero lets the next activation take a new start.
        _saved.ActivatedAt = 0;
    }
    // This also holds for an entry that has never run: a block marks it as purchased and counts an
    // activation. One that expired just above is no longer Empty and isn't completed twice.
    if (_saved.CompletionType == PromotionCompletionType::Empty &&
        std::ranges::any_of(_block, &Condition::Get)) {
        Complete(PromotionCompletionType::Purchased, _services.Now());
    }
}

void PromotionEntryState::Complete(PromotionCompletionType type, int64_t at) {
    _saved.Activations = engine::AddSaturated(_saved.Activations, 1);
    _saved.CompletedAt = at;
    _saved.CompletionType = type;
    _saved.Active = false;
}

void PromotionEntryState::Purchase() {
    Complete(PromotionCompletionType::Purchased, _services.Now());
    _saved.ActivatedAt = 0;
}

void PromotionEntryState::MarkAsPoppedUp() {
    _saved.PoppedUp = true;
    _poppedUp.Set(true);
}

PromotionEntrySnapshot PromotionEntryState::Store() const {
    PromotionEntrySnapshot snapshot = _saved;
    // The id comes from the rules, since an entry that was never restored has none in its record.
    snapshot.Id = _row.Id;
    return snapshot;
}

void PromotionEntryState::Restore(const PromotionEntrySnapshot& saved) {
    _saved = saved;
    _poppedUp.Set(saved.PoppedUp);
    UpdateEndsIn();
}

}  // namespace game
