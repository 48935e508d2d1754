/*
 * Nested effects don't add up: the strongest greyscale and the lowest brightness win.
 */
#include "engine/ui/Greyscale.h"

#include "engine/ui/CanvasStyle.h"

namespace engine {

void Greyscale::Style(CanvasStyle& style) const {
    style.greyscale = std::max(style.greyscale, _amount);
    style.brightness = std::min(style.brightness, _brightness);
}

}  // namespace engine
