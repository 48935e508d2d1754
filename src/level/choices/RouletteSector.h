#pragma once
#include <array>
#include <string>
#include <vector>

#include "engine/core/IRandom.h"
#include "engine/ui/Sprite.h"
#include "framework/lifetime/IDisposable.h"

namespace game {

class LevelCtx;

// What the merchant's wheel may bring.
struct RouletteSector {
    float Weight = 0;  // from 0; 1 and above come most often
    engine::SpriteRef Icon;
    std::int32_t Amount = 0;  // 0: one thing, without a number
    std::string AnalyticsReward;
    framework::Action Give;
};

using RouletteSectors = std::array<RouletteSector, 8>;
constexpr std::size_t GemsSector = 7;  // the last one

// The prizes of the chapter and difficulty, with two abilities that the hero may gain. Throws a GameError
// when the rules have none; see HasRoulette.
RouletteSectors MakeRouletteSectors(LevelCtx& level);
bool HasRoulette(LevelCtx& level);

// Draws one that hasn't been won yet; there must be one.
std::size_t DrawRouletteSector(const RouletteSectors& sectors, const std::vector<std::size_t>& won,
                               engine::IRandom& random);

}  // namespace game
