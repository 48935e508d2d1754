#pragma once

namespace engine {

// Makes the widgets known to templates. `content/views/README.md` lists their elements and attributes. To be
// called once, before the first view is read.
void RegisterWidgets();

}  // namespace engine
