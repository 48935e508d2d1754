#include "engine/ui/TextureView.h"

#include "engine/ui/CanvasWriter.h"
#include "engine/ui/RectTransform.h"

namespace engine {

void TextureView::Draw(CanvasWriter& writer) const {
    if (!_texture) return;
    const std::uint32_t tint = PackColour(Tint());
    writer.Quad({&_texture, {{0, 0}, {1, 1}}}, Transform().LocalRect(), tint, tint);
}

}  // namespace engine
