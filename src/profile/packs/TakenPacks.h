#pragma once
#include <algorithm>
#include <vector>

#include "profile/snapshots/TakenPackSnapshot.h"

namespace game {

// The packs of late, and the days on which they were taken. A player who sets the clock forward and back
// meets the same day again: it must not give them twice, nor ask again for what was paid.
class TakenPacks {
public:
    void Add(const std::string& pack, int64_t date) {
        const auto days = std::ranges::find_if(
            _taken, [&](auto& taken) { return taken.Pack == pack && taken.Last + 1 == date; });
        if (days != _taken.end()) {
            days->Last = date;
            return;
        }
        if (_taken.size() == remembered) _taken.erase(_taken.begin());
        _taken.push_back({pack, date, date});
    }
    // From `first` up to but excluding `end`.
    bool Contains(const std::string& pack, int64_t first, int64_t end) const {
        return std::ranges::any_of(_taken, [&](auto& taken) {
            return taken.Pack == pack && first <= taken.Last && taken.First < end;
        });
    }

    const std::vector<TakenPackSnapshot>& Store() const { return _taken; }
    void Restore(std::vector<TakenPackSnapshot> taken) { _taken = std::move(taken); }

private:
    static constexpr std::size_t remembered = 50;

    std::vector<TakenPackSnapshot> _taken;  // oldest first
};

}  // namespace game
