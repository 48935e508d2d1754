#pragma once
#include <cstdint>
#include <string>
#include <vector>

#include "configuration/rules/PlayerAbilityId.h"

namespace game {

// How strong the hero is, sent along with everything that happens in a run.
struct PlayerPower {
    std::int32_t hp = 0;
    std::int32_t damage = 0;
    float dps = 0;
};

// The run that an event is about.
struct RunReport {
    bool isEvent = false;
    // Of a chapter its index, plus 100 on Hard and 200 on Nightmare; of a timed event its analytics index.
    std::int32_t index = 0;
    std::string runId;
    std::int32_t starts = 0, completions = 0;  // of this chapter so far; timed events have none
    std::string hero;
    PlayerPower power;
    std::vector<configuration::PlayerAbilityId> abilities;
};

// The level that an event is about. Health from 0 to 1.
struct LevelReport : RunReport {
    std::int32_t level = 0;
    std::string layout;
    float hpStarted = 0, hpFinished = 0;
};

}  // namespace game
