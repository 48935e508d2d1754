#pragma once

namespace framework {

// Makes the engine's and the framework's own components known to templates. Call it once, before any is read.
void RegisterViews();

}  // namespace framework
