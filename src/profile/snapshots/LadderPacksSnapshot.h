#pragma once
#include <cstdint>
#include <optional>
#include <string>
#include <vector>

#include "engine/core/Describe.h"
#include "profile/snapshots/TakenPackSnapshot.h"

namespace game {

struct LadderPacksSnapshot {
    struct Entry {
        std::string Id;
        bool Purchased = false;
        bool Available = false;
    };

    std::vector<Entry> Entries;
    int64_t ResetsIn = 0;  // a moment, like the next
    int64_t Started = 0;
    std::optional<std::string> CurrentLadder;
    std::vector<TakenPackSnapshot> Taken;  // by name
};

DESCRIBE(LadderPacksSnapshot::Entry, Id, Purchased, Available)
DESCRIBE(LadderPacksSnapshot, Entries, ResetsIn, Started, CurrentLadder, Taken)

}  // namespace game
