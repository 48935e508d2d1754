/*
 * Computes a rival's points from the elapsed time alone: a stepped rise towards the target, plus
 * an extra drawn from a generator seeded with the rival's index and step.
 */
#include "profile/leagues/LeagueParticipant.h"

#include <algorithm>

#include "engine/core/IRandom.h"

namespace game {
namespace {

// Written out, because the points must be the same in every build.
uint32_t Hash(const std::string& text) {
    uint32_t hash = 2166136261;
    for (const char c : text) hash = (hash ^ static_cast<unsigned char>(c)) * 16777619;
    return hash;
}

}  // namespace

int32_t ScoreOfBot(const LeagueParticipant::Bot& bot, int64_t sinceStart, int64_t duration) {
    const int64_t passed = sinceStart - bot.StartsAfter;
    const int64_t window = duration - bot.StartsAfter;
    if (passed < 1) return 0;
    if (passed >= window) return bot.TargetScore;
    // The window is at least 2 here, so the clamp has a valid range and no division is by zero.
    const int64_t steps = std::clamp<int64_t>(bot.Steps, 1, window);
    // With a window of 100 seconds, 10 steps and a target of 1000, 35 seconds give step 3 and 300
    // points plus the extra.
    const int64_t step = passed / (window / steps);
    engine::Random random(Hash(bot.Index) + static_cast<uint64_t>(step));
    const int32_t extra = random.Range(0, std::max(0, bot.RandomScorePerStep));
    const int64_t score = bot.TargetScore / steps * step + extra;
    return static_cast<int32_t>(std::min<int64_t>(score, INT32_MAX));
}

}  // namespace game
