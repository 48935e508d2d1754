#include "engine/scene/ComponentTypes.h"
#include "engine/ui/CanvasStyle.h"
#include "engine/ui/RectTransform.h"
#include "engine/ui/Widget.h"

namespace game {
namespace {

// Hides what lies outside of its rectangle: the rest of a reel's strip.
class ReelSlit final : public engine::Widget {
    void Style(engine::CanvasStyle& style) const override {
        style.clip = style.clip.Intersection(Transform().CanvasRect());
    }
};
COMPONENT(ReelSlit)

}  // namespace
}  // namespace game
