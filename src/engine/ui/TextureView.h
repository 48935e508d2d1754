#pragma once
#include <memory>

#include "engine/ui/Graphic.h"

namespace engine {

class Texture;

// Shows a whole texture, such as the picture that a camera took of a model.
class TextureView final : public Graphic {
public:
    void SetTexture(std::shared_ptr<Texture> texture) { _texture = std::move(texture); }

private:
    void Draw(CanvasWriter& writer) const override;

    std::shared_ptr<Texture> _texture;
};

}  // namespace engine
