/*
 * Holds the saved progress through the chapters: levels and completion for each difficulty, set
 * rewards already collected, and unlocked raids that still have to be shown.
 */
#pragma once
#include <cstdint>
#include <optional>
#include <string>
#include <vector>

#include "configuration/rules/GameDifficulty.h"
#include "engine/core/Describe.h"

namespace game {

struct ChapterSnapshot {
    std::string Name;
    int32_t LevelsCompleted = 0;
    int32_t LevelsCompletedHardMode = 0;
    int32_t LevelsCompletedNightMare = 0;
    // It stays so when the rules add a room.
    bool Completed = false;
    // Kept apart from the level count: a chapter completed at 10 levels still counts as completed
    // when the rules raise it to 12.
    bool CompletedHardMode = false;
    bool CompletedNightMare = false;
};
DESCRIBE(ChapterSnapshot, Name, LevelsCompleted, LevelsCompletedHardMode, LevelsCompletedNightMare, Completed,
         CompletedHardMode, CompletedNightMare)

struct CollectedSetRewardSnapshot {
    std::string Chapter;
    int32_t Stage = 0;
};
DESCRIBE(CollectedSetRewardSnapshot, Chapter, Stage)

struct UnlockedRaidsSnapshot {
    struct Entry {
        std::string Raid;
        configuration::GameDifficulty Difficulty = configuration::GameDifficulty::Normal;
    };
    // Can be missing while Modes has entries, and the other way round.
    std::optional<std::string> Mainline;
    std::vector<Entry> Modes;
};
DESCRIBE(UnlockedRaidsSnapshot::Entry, Raid, Difficulty)
DESCRIBE(UnlockedRaidsSnapshot, Mainline, Modes)

struct ChaptersProgressionSnapshot {
    std::optional<std::vector<ChapterSnapshot>> Chapters;
    // An entry has no difficulty of its own; the list that it stands in tells it.
    std::vector<CollectedSetRewardSnapshot> CollectedSetRewards;
    std::vector<CollectedSetRewardSnapshot> CollectedHardSetRewards;
    std::vector<CollectedSetRewardSnapshot> CollectedNightmareSetRewards;
    int32_t TotalMobsKilled = 0;
    // No value means nothing waits to be shown.
    std::optional<UnlockedRaidsSnapshot> Unlocked;  // and not shown yet
};

DESCRIBE(ChaptersProgressionSnapshot, Chapters, CollectedSetRewards, CollectedHardSetRewards,
         CollectedNightmareSetRewards, TotalMobsKilled, Unlocked)

}  // namespace game
