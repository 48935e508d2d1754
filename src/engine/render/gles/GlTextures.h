#pragma once
#include <GLES3/gl3.h>

#include <cstdint>
#include <memory>
#include <unordered_map>
#include <vector>

#include "engine/render/Texture.h"

namespace engine {

// The GPU's copies of the textures that are drawn. A copy goes when its texture has gone.
class GlTextures {
public:
    GlTextures();
    ~GlTextures();

    // Binds the current pixels; null binds plain white.
    // True when something had to be uploaded.
    bool Bind(const std::shared_ptr<Texture>& texture);
    // A framebuffer that draws into a texture without pixels of its own.
    GLuint DrawInto(const std::shared_ptr<Texture>& texture);
    void ReleaseUnused();

private:
    struct Copy {
        std::weak_ptr<Texture> texture;
        GLuint id = 0;
        std::uint32_t version = 0;
        GLuint framebuffer = 0;
    };
    static void Release(const Copy& copy);
    void Upload(const Texture& texture, Copy& copy);

    std::unordered_map<const Texture*, Copy> _copies;
    GLuint _white = 0;
};

}  // namespace engine
