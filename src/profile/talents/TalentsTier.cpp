/*
 * Derives the state of a tier from its talents, the player's level and the tier before it. Nothing
 * is set from outside after construction: completion follows the talents' own flags, and
 * availability follows the previous tier's completion.
 */
#include "profile/talents/TalentsTier.h"

#include <algorithm>

namespace game {
namespace {

using Flag = framework::ReadOnlyProperty<bool>;

// Needs at least one talent. Levels 12 and 9 give 9, so the tier opens with its earliest talent.
int32_t LowestLevel(const TalentsTier::Entries& talents) {
    return std::ranges::min(talents, {}, &TalentEntry::MetaLevelRequired)->MetaLevelRequired();
}

Flag AllCompleted(const TalentsTier::Entries& talents) {
    std::vector<Flag> flags;
    for (const auto& talent : talents) flags.push_back(talent->Completed());
    return DeriveFromAll([](auto& all) { return std::ranges::all_of(all, &Flag::Get); }, std::move(flags));
}

}  // namespace

// The helpers read the member _talents, since the parameter has been moved from by then. The first
// tier gets a flag that is constantly true in place of a predecessor.
TalentsTier::TalentsTier(std::string key, Entries talents,
                         const framework::ReadOnlyProperty<int32_t>& metaLevel, const TalentsTier* previous)
    : _key(std::move(key)),
      _talents(std::move(talents)),
      _unlockLevel(LowestLevel(_talents)),
      _completed(AllCompleted(_talents)),
      _available(Derive([needed = _unlockLevel](bool open, int32_t level) { return open && level >= needed; },
                        previous ? previous->Completed() : Flag(framework::ReactiveProperty<bool>(true)),
                        metaLevel)) {}

}  // namespace game
