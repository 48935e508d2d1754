#pragma once
#include <string>
#include <vector>

#include "configuration/rules/EventsRework.h"
#include "configuration/rules/Raids.h"
#include "profile/EventWay.h"

namespace engine {
class IRandom;
}

namespace game {

// Which of its layouts a stage is played in.

using LayoutRows = engine::OrderedMap<std::string, configuration::RaidsTable::Level>;

// One that the run hasn't seen yet; when it has seen all, any. Several layouts may share a room with other
// enemies: the room that was played longest ago comes first. `wished` wins when the stage has it.
std::string PickLayout(const configuration::RaidsTable::Stage& stage, const LayoutRows& rows,
                       const std::vector<std::string>& played, const std::string& wished,
                       engine::IRandom& random);

// The part of an event in which the player has chosen his way: some stages in one tile set, then he chooses
// anew. A stage's layouts stand in equal blocks, one for each tile set of the event.
class TilesetBlock {
public:
    using Events = configuration::EventsReworkConfiguration;

    // `tileset`: what the player chose.
    TilesetBlock(const Events& events, const configuration::EventsReworkTable::EventsRework& event,
                 const std::string& tileset);

    // Stages from this one on, itself included, that are played before the next choice.
    std::int32_t LevelsLeft(std::int32_t levelIndex) const;
    // Without layouts of its own for the tile set, the stage gives any.
    std::string PickLayout(const configuration::RaidsTable::Stage& stage, engine::IRandom& random) const;

private:
    std::int32_t _stagesPerChoice;
    std::size_t _layoutsPerTileset = 0;
    std::size_t _tileset = 0;
};

// The ways on offer behind a stage, one for each place of the window: another country and another reward on
// each, as far as there are. Empty when the event has none.
std::vector<EventWay> DrawWays(const TilesetBlock::Events& events,
                               const configuration::EventsReworkTable::EventsRework& event,
                               std::int32_t levelIndex, engine::IRandom& random);

}  // namespace game
