#pragma once

namespace framework {

// Makes the widgets and the framework's own components known to layouts. Call it once, before any is read.
void RegisterViews();

}  // namespace framework
