/*
 * Lets a widget be hit only as a touch target, inside its local rectangle.
 */
#include "engine/ui/Graphic.h"

#include "engine/ui/RectTransform.h"

namespace engine {

bool Graphic::IsHit(glm::vec2 point) const { return _touchTarget && Transform().LocalRect().Contains(point); }

}  // namespace engine
