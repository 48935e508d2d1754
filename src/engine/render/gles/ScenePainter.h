#pragma once
#include <memory>
#include <vector>

#include "engine/render/gles/MeshPainter.h"
#include "engine/render/gles/PictureTarget.h"

namespace engine {

class GlTextures;

// Draws what a camera sees: meshes, flat pictures and the effects on the finished picture.
class ScenePainter {
public:
    ScenePainter();
    ~ScenePainter();

    struct Detail {
        float resolution;  // pixels drawn for a pixel shown, in each direction
        int quality;       // see PostEffects
    };
    // Into `framebuffer` of the given size.
    void Draw(const SceneBatch& scene, GLuint framebuffer, glm::ivec2 size, const Detail& detail,
              GlTextures& textures, FrameCounters& counters);
    void ReleaseUnused();

private:
    const PictureTarget& Target(glm::ivec2 size, int samples);
    void DrawQuads(const SceneBatch& scene, bool additive, GlTextures& textures, FrameCounters& counters);
    GLuint MakeBloom(const PictureTarget& picture, FrameCounters& counters);
    const GlProgram& FinishProgram(bool water);
    void Finish(const SceneBatch& scene, GLuint picture, GLuint bloom, bool flipped, FrameCounters& counters);

    MeshPainter _meshes;
    GlProgram _quadProgram, _brightProgram, _blurProgram;
    std::optional<GlProgram> _finishPrograms[2];  // plain and with water
    bool _hasNoWater = false;                     // the device can't draw it
    GLuint _quadArray = 0, _quadVertices = 0, _quadIndices = 0, _noAttributes = 0;
    std::size_t _indexedQuads = 0;
    struct Kept {
        std::unique_ptr<PictureTarget> target;
        int unusedFrames;
    };
    std::vector<Kept> _targets;
    std::unique_ptr<PictureTarget> _bright, _blurred;
};

}  // namespace engine
