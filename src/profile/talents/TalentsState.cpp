/*
 * Keeps a level for each talent and treats the purchase sequence as one track, on which the sum of
 * all levels is the player's position. The position, the price and level of the next step and
 * whether one is left are derived from the levels, so setting a level is enough to update them.
 * IncreaseTalent raises the talent at the position and thereby moves on by one. A save holds just
 * a count, from which Restore deals the levels out again.
 */
#include "profile/talents/TalentsState.h"

#include <algorithm>

#include "configuration/rules/LogicalConfiguration.h"
#include "engine/core/Log.h"
#include "engine/core/Numbers.h"
#include "framework/collections/Collections.h"
#include "profile/ProfileServices.h"

namespace game {

using configuration::Talent;
using configuration::TalentsTable;

// Relies on the order in which the members are declared: the tiers and the step count look up
// _talents, and the derived values read _obtained.
TalentsState::TalentsState(const ProfileServices& services,
                           const framework::ReadOnlyProperty<int32_t>& metaLevel)
    : _services(services),
      _sequence(services.Rules.Talents.Sequence),
      _talents(MakeTalents(services.Rules.Talents)),
      _tiers(MakeTiers(services.Rules.Talents, metaLevel)),
      _steps(CountSteps()),
      _obtained(SumOfLevels()),
      _levelRequired(
          Derive([this](int32_t obtained) { return framework::ByIndexClamped(_sequence, obtained).Level; },
                 _obtained)),
      _cost(Derive([this](int32_t obtained) { return framework::ByIndexClamped(_sequence, obtained).Cost; },
                   _obtained)),
      _increaseAvailable(Derive([steps = _steps](int32_t obtained) { return obtained < steps; }, _obtained)) {
    for (const auto& [talent, entry] : _talents) _entries.push_back(entry);
}

TalentsState::Talents TalentsState::MakeTalents(const TalentsTable& table) {
    Talents talents;
    for (const auto& row : table.Definitions) {
        if (!row.Valid) continue;
        // Steps for this talent at levels 7, 3 and 5 give a maximum of 3 and a required level of
        // 3, the lowest, wherever it stands.
        int32_t steps = 0, level = 0;
        for (const auto& step : table.Sequence) {
            if (step.Talent == row.Talent) level = steps++ == 0 ? step.Level : std::min(level, step.Level);
        }
        talents.Add(row.Talent, std::make_shared<TalentEntry>(row, steps, level));
    }
    return talents;
}

std::vector<std::unique_ptr<const TalentsTier>> TalentsState::MakeTiers(
    const TalentsTable& table, const framework::ReadOnlyProperty<int32_t>& metaLevel) const {
    engine::OrderedMap<std::string, TalentsTier::Entries> groups;
    for (const auto& row : table.Definitions) {
        if (row.Valid) groups[row.Tier].push_back(_talents.at(row.Talent));
    }
    std::vector<std::unique_ptr<const TalentsTier>> tiers;
    TalentsTier* previous = nullptr;
    for (auto& [key, talents] : groups) {
        // The tier lives on the heap, so previous stays valid when the pointer moves into the
        // vector.
        auto tier = std::make_unique<TalentsTier>(key, std::move(talents), metaLevel, previous);
        previous = tier.get();
        tiers.push_back(std::move(tier));
    }
    return tiers;
}

// Counts the steps before the first one whose talent has no definition: A, B, X, A without X gives
// 2. Steps below this count can therefore be looked up in _talents without a check.
int32_t TalentsState::CountSteps() const {
    const auto unknown =
        std::ranges::find_if(_sequence, [this](auto& step) { return !_talents.contains(step.Talent); });
    if (unknown != _sequence.end()) {
        engine::Log::Error("The talents end before " + engine::ToText(unknown->Talent) +
                           ", which has no definition");
    }
    return static_cast<int32_t>(unknown - _sequence.begin());
}

framework::ReadOnlyProperty<int32_t> TalentsState::SumOfLevels() const {
    std::vector<framework::ReadOnlyProperty<int32_t>> levels;
    for (const auto& [talent, entry] : _talents) levels.push_back(entry->Level());
    return DeriveFromAll(
        [](auto& all) {
            int32_t sum = 0;
            for (auto& level : all) sum += level.Get();
            return sum;
        },
        std::move(levels));
}

void TalentsState::Reset() {
    // Otherwise the next Store would bring the steps beyond the sequence back.
    _beyond = 0;
    for (const auto& [talent, entry] : _talents) entry->_level.Set(0);
}

std::optional<Talent> TalentsState::IncreaseTalent() {
    const auto next = PreviewNextTalent();
    if (next) _talents.at(*next)->_level.Set(Get(*next).Level().Get() + 1);
    return next;
}

std::optional<Talent> TalentsState::PreviewNextTalent() const {
    if (!_increaseAvailable.Get()) return std::nullopt;
    // With 2 steps bought this is index 2, the third step. IncreaseAvailable keeps the index below
    // _steps.
    return _sequence[static_cast<std::size_t>(_obtained.Get())].Talent;
}

int32_t TalentsState::AddTalentLevel(Talent talent) {
    TalentEntry& entry = *_talents.at(talent);
    // This moves _obtained, too, and with it the next step of the sequence.
    if (!entry.Completed().Get()) entry._level.Set(entry.Level().Get() + 1);
    return entry.Level().Get();
}

int32_t TalentsState::RemoveTalentLevel(Talent talent) {
    TalentEntry& entry = *_talents.at(talent);
    entry._level.Set(std::max(0, entry.Level().Get() - 1));
    return entry.Level().Get();
}

TalentsSnapshot TalentsState::Store() const { return {{}, engine::AddSaturated(_obtained.Get(), _beyond)}; }

void TalentsState::Restore(const TalentsSnapshot* snapshot) {
    const int32_t saved = snapshot ? std::max(0, snapshot->Upgrades) : 0;
    // If 8 steps were saved and 5 exist now, 5 are dealt out and 3 go to _beyond. Store adds them
    // up to 8 again, so a longer sequence can give them back later.
    const int32_t bought = std::min(saved, _steps);
    _beyond = saved - bought;
    engine::OrderedMap<Talent, int32_t> levels;
    for (int32_t i = 0; i < bought; ++i) ++levels[_sequence[static_cast<std::size_t>(i)].Talent];
    for (const auto& [talent, entry] : _talents) entry->_level.Set(framework::GetOrDefault(levels, talent));

    if (!snapshot || snapshot->Obtained.empty()) return;
    // Older saves list levels by talent. Their sum goes to the migration once the new levels
    // stand; Store leaves that list empty, so its saves don't get here.
    int32_t old = 0;
    for (const auto& entry : snapshot->Obtained) old = engine::AddSaturated(old, entry.Level);
    _services.MigrateToTalentsV2(old);
}

}  // namespace game
