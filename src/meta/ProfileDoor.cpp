/*
 * Holds back saves and messages while an operation runs and lets them go, in a fixed order, when
 * the outermost one ends.
 */
#include "meta/ProfileDoor.h"

namespace game {

void ProfileDoor::Save() {
    if (_depth > 0) {
        _saveWanted = true;
    } else {
        _save();
    }
}

void ProfileDoor::Tell(framework::Action tell) {
    if (_depth > 0) {
        _told.push_back(std::move(tell));
    } else {
        tell();
    }
}

void ProfileDoor::Leave() noexcept {
    if (_depth == 1) {
        // Still inside: what listens to the refreshed values may change something, too.
        if (std::exchange(_changed, false)) engine::Guard("refreshing of the profile", [&] { _refresh(); });
    }
    if (--_depth > 0) return;
    // Saving comes before telling, so listeners hear only after the save was tried. An operation
    // they start counts as a new one.
    if (std::exchange(_saveWanted, false)) engine::Guard("saving of the profile", [&] { _save(); });
    for (const auto& tell : std::exchange(_told, {})) engine::Guard("telling of a change", [&] { tell(); });
}

}  // namespace game
