#pragma once
#include "engine/core/Describe.h"

// How hard and how large a run is. Documents and sheets hold the members by name, odd spellings included.
namespace configuration {

enum class GameDifficulty { Normal, Hard, Nightmare };
DESCRIBE_ENUM(GameDifficulty, Normal, Hard, Nightmare);

enum class LevelSize { Large, Middle, Small };
DESCRIBE_ENUM(LevelSize, Large, Middle, Small);

}  // namespace configuration
