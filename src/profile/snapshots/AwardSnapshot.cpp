/*
 * Turns awards into pairs of type name and JSON text, and back. Storing visits the variant for the
 * type it holds; restoring tries each type of the variant until a name matches.
 */
#include "profile/snapshots/AwardSnapshot.h"

#include "engine/core/Guard.h"
#include "engine/core/Json.h"

namespace game {
namespace {

// Returns true once the kind matches, even if reading its fields fails, so no other type is tried.
// The award is appended only after it was read.
template <class T>
bool TryRestore(const AwardSnapshot& saved, Awards& awards) {
    if (saved.Kind != engine::TypeOf<T>().name) return false;
    engine::Guard("reading of an award", [&] {
        awards.push_back(engine::ReadJson<T>(saved.Fields));
        awards.back().Unread = saved.Unread;
    });
    return true;
}

template <class... T>
void RestoreAny(const AwardSnapshot& saved, Awards& awards, const std::variant<T...>*) {
    (TryRestore<T>(saved, awards) || ...);
}

}  // namespace

std::vector<AwardSnapshot> StoreAwards(const Awards& awards) {
    std::vector<AwardSnapshot> saved;
    for (const Award& award : awards) {
        saved.push_back(std::visit(
            [&award](const auto& given) {
                const auto& type = engine::TypeOf<std::decay_t<decltype(given)>>();
                return AwardSnapshot{std::string(type.name), engine::WriteJson(given), award.Unread};
            },
            award));
    }
    return saved;
}

Awards RestoreAwards(const std::vector<AwardSnapshot>& saved) {
    Awards awards;
    // The null pointer only carries the variant's list of types for deduction and is never read
    // through.
    for (const auto& entry : saved) RestoreAny(entry, awards, static_cast<const Award*>(nullptr));
    return awards;
}

}  // namespace game
