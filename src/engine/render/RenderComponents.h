#pragma once

namespace engine {

// Tells the templates about cameras and everything that can be seen. Once, at the program's start.
void RegisterVisuals();

}  // namespace engine
