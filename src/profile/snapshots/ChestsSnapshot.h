#pragma once
#include <cstdint>
#include <optional>

#include "engine/core/Describe.h"

namespace game {

struct ChestEntrySnapshot {
    int32_t Keys = 0;
    int64_t LastFreeOpening = 0;  // from when on the free opening is waited for
    int32_t Tries = 0;            // openings so far
    bool FreeOpened = false;
};
DESCRIBE(ChestEntrySnapshot, Keys, LastFreeOpening, Tries, FreeOpened)

struct ChestsSnapshot {
    int32_t NonEpicObsidianStreak = 0;
    std::optional<ChestEntrySnapshot> Golden;
    std::optional<ChestEntrySnapshot> Obsidian;
    std::optional<ChestEntrySnapshot> Silver;
    std::optional<ChestEntrySnapshot> Materials;
};

DESCRIBE(ChestsSnapshot, NonEpicObsidianStreak, Golden, Obsidian, Silver, Materials)

}  // namespace game
