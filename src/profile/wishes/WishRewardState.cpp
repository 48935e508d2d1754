#include "profile/wishes/WishRewardState.h"

#include <algorithm>

#include "configuration/rules/CellText.h"
#include "configuration/rules/LogicalConfiguration.h"
#include "engine/core/LocalCalendar.h"
#include "engine/core/SecondsPerDay.h"
#include "profile/ProfileServices.h"

namespace game {

WishRewardState::WishRewardState(const ProfileServices& services) : _services(services) {
    OpenNext();
    services.Time.Subscribe(*this, [this](auto&) { Update(); });
}

void WishRewardState::Open(const Wish* wish) {
    _selected.Set(-1);
    _canBeTaken.Set(false);
    SetCreatedDate(0);
    if (_rewards.Count() > 0) _rewards.Clear();
    _wish.Set(wish);
    if (!wish) return;
    for (const auto text : configuration::AllPieces(wish->Reward, ',')) _rewards.Add(std::string(text));
    const auto returned = std::ranges::find(_rowless, wish->Name, &Choice::Wish);
    if (returned == _rowless.end()) return;
    Choose(*returned);
    _rowless.erase(returned);
}

void WishRewardState::Choose(const Choice& choice) {
    // The rules may have fewer rewards now: then he picks anew.
    if (choice.SelectedRewardIndex >= static_cast<int32_t>(_rewards.Count())) return;
    SetCreatedDate(choice.CreatedDate);
    _selected.Set(std::max(-1, choice.SelectedRewardIndex));
}

void WishRewardState::OpenNext() {
    const Wish* next = nullptr;
    for (const auto& [name, wish] : _services.Rules.WishRewards.WishRewards) {
        if (std::ranges::find(_taken, name) != _taken.end()) continue;
        if (!next || wish.Index < next->Index) next = &wish;
    }
    Open(next);
}

void WishRewardState::OnRewardTaken() {
    if (_wish.Get()) _taken.push_back(_wish.Get()->Name);
    OpenNext();
}

void WishRewardState::UpdateIndex(int32_t index) {
    if (!_wish.Get()) return;
    _selected.Set(index);
    _canBeTaken.Set(false);
    if (_createdDate == 0) SetCreatedDate(_services.Now());
    Update();
}

// The reward is due the day after, at the hour of the wish.
void WishRewardState::SetCreatedDate(int64_t moment) {
    _createdDate = moment;
    _availableAt = 0;
    if (moment == 0) return;
    constexpr auto day = static_cast<int32_t>(engine::SecondsPerDay);
    const int32_t offset = std::max(0, _wish.Get()->Offset);
    const int64_t date = _services.Calendar.DateOf(moment) + 1 + offset / day;
    _availableAt = _services.Calendar.TimeOf(date, offset % day);
}

void WishRewardState::Update() {
    if (!_wish.Get()) return;
    const int64_t now = _services.Now();
    if (int64_t picked = _createdDate; _services.Clock.Mend(picked)) SetCreatedDate(picked);
    _canBeTaken.Set(_selected.Get() >= 0 && now >= _availableAt);
    _availableIn.Set(_availableAt - now);
}

WishRewardSnapshot WishRewardState::Store() const {
    WishRewardSnapshot snapshot{_createdDate, {}, _selected.Get(), _taken, _rowless};
    if (_wish.Get()) snapshot.CurrentWishConfigName = _wish.Get()->Name;
    return snapshot;
}

void WishRewardState::Restore(const WishRewardSnapshot* snapshot) {
    if (!snapshot) return OpenNext();
    _taken.clear();
    for (const auto& name : snapshot->WishRewardsTaken.value_or(std::vector<std::string>())) {
        if (std::ranges::find(_taken, name) == _taken.end()) _taken.push_back(name);
    }
    const auto& wishes = _services.Rules.WishRewards.WishRewards;
    const Choice choice{snapshot->CurrentWishConfigName.value_or(""), snapshot->CreatedDate,
                        snapshot->SelectedRewardIndex};
    const bool isChosen = !choice.Wish.empty() && choice.SelectedRewardIndex >= 0;
    _rowless = snapshot->Rowless;
    const Wish* wish = wishes.Find(choice.Wish);
    if (!wish && isChosen) _rowless.push_back(choice);
    // A chosen one that has returned comes before one that is still to be chosen.
    if (!wish || (!isChosen && !_rowless.empty())) return OpenNext();
    Open(wish);
    Choose(choice);
}

}  // namespace game
