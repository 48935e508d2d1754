#pragma once

namespace engine {

// Makes every component of the engine known to templates. To be called once, before the first template is
// read.
void RegisterComponents();

}  // namespace engine
