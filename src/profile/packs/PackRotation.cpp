/*
 * Fills a period with one pack per tier and tracks which of them are bought. Draw picks the rows
 * and Show turns them into packs. Show reads the period's bounds and the taken packs, so these
 * must be in place before it runs.
 */
#include "profile/packs/PackRotation.h"

#include "engine/core/IRandom.h"
#include "framework/collections/Collections.h"

namespace game {

bool PackRotation::IsFreePackAvailable() const {
    return std::ranges::any_of(_packs, [](auto& pack) { return pack->IsFree() && !pack->Purchased().Get(); });
}

bool PackRotation::SetPurchased(const std::string& name, bool status, int64_t today) {
    for (const auto& pack : _packs) {
        if (pack->Configuration().Name != name) continue;
        pack->_purchased.Set(status);
        // Remembered by tier, not by name, so another free row of that tier shown in the same
        // period also counts as bought.
        if (status && pack->IsFree()) _taken.Add(pack->Configuration().TierName, today);
        return true;
    }
    return false;
}

void PackRotation::Draw(std::optional<int64_t> index, engine::IRandom& random) {
    std::size_t longest = 0;
    for (const auto& [tier, rows] : _tiers) longest = std::max(longest, rows.size());
    std::vector<const DailyPack::Row*> drawn;
    for (const auto& [tier, rows] : _tiers) {
        // With tiers of 5 and 3 rows, index 9 becomes position 4, which is past the shorter tier's
        // end, hence the clamped lookup.
        drawn.push_back(index ? framework::ByIndexClamped(rows, static_cast<int>(*index % longest))
                              : random.Pick(rows));
    }
    Show(drawn);
}

void PackRotation::Show(const std::vector<const DailyPack::Row*>& rows) {
    std::string title;
    if (_packs.Count() > 0) _packs.Clear();
    for (const auto* row : rows) {
        auto pack = std::make_shared<DailyPack>(*row);
        pack->_purchased.Set(pack->IsFree() && _taken.Contains(row->TierName, _first, _end));
        _packs.Add(std::move(pack));
        if (title.empty()) title = row->PackTitle;
    }
    _title.Set(std::move(title));
}

PackRotation::Entries PackRotation::Store() const {
    Entries entries;
    for (const auto& pack : _packs) entries.push_back({pack->Configuration().Name, pack->Purchased().Get()});
    return entries;
}

}  // namespace game
