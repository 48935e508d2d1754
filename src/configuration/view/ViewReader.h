#pragma once
#include "configuration/view/ViewConfiguration.h"
#include "engine/core/XmlFile.h"

namespace configuration {

// Fills the view configuration from a file; content/README.md shows the format. Gives all faults, a line
// each: values that can't be read, and names of content, effects, sounds and projectiles that don't exist.
std::string ReadView(const engine::XmlFile& file, ViewConfiguration& view);

}  // namespace configuration
