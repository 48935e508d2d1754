#pragma once
#include <optional>
#include <string>
#include <vector>

#include "configuration/rules/GameDifficulty.h"

namespace game {

// What the latest journey has opened.
struct UnlockedRaidsInfo {
    struct Entry {
        std::string Raid;
        configuration::GameDifficulty Difficulty;

        bool operator==(const Entry&) const = default;
    };

    std::optional<std::string> Mainline;  // the chapter that is new
    std::vector<Entry> Modes;             // chapters that can now be played on a higher difficulty

    bool operator==(const UnlockedRaidsInfo&) const = default;
};

}  // namespace game
