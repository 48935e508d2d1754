#pragma once
#include "engine/audio/SoundRecipe.h"

namespace engine {

class XmlFile;

// Reads a sound as content/sounds/README.md describes it. Throws GameError with the place of the first fault.
SoundRecipe ReadSound(const XmlFile& file, std::string name);

}  // namespace engine
