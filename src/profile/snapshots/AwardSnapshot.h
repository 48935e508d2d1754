#pragma once
#include <string>
#include <vector>

#include "profile/Award.h"

namespace game {

// An award in a file: the name of its type, and its fields.
struct AwardSnapshot {
    std::string Kind;
    std::string Fields;
    std::string Unread;
};
DESCRIBE(AwardSnapshot, Kind, Fields, Unread)

std::vector<AwardSnapshot> StoreAwards(const Awards& awards);
// Leaves out what it can't read.
Awards RestoreAwards(const std::vector<AwardSnapshot>& saved);

}  // namespace game
