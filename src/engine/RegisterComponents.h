#pragma once

namespace engine {

// Makes every component of the engine known to templates. To be called once, before the first template is
// read.
void RegisterComponents();

// What it consists of; each stands in the folder of its components.
void RegisterColliders();
void RegisterAnimators();
void RegisterVisuals();
void RegisterWidgets();

}  // namespace engine
