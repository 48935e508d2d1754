#pragma once
#include <optional>
#include <vector>

#include "engine/render/IRenderer.h"
#include "engine/render/SceneBatch.h"
#include "engine/render/gles/GlList.h"
#include "engine/render/gles/GlProgram.h"
#include "engine/render/gles/MeshStore.h"

namespace engine {

// Draws the meshes of a scene, each queue with one call, and the shadows they throw.
class MeshPainter {
public:
    MeshPainter();
    ~MeshPainter();

    // Sends the scene's meshes to the GPU. Must come before the others.
    void Load(const SceneBatch& scene, FrameCounters& counters);
    // Draws the shadow map, into a framebuffer of its own.
    void DrawShadows(const SceneBatch& scene, bool soft, FrameCounters& counters);
    // Into the bound framebuffer.
    void Begin(const SceneBatch& scene, bool alphaIsGlow);
    void Draw(SceneBatch::Queue queue, FrameCounters& counters);

private:
    struct Piece {
        std::uint32_t vertices, data;
    };
    struct Range {
        int first, count;  // pieces
    };
    void Use(const GlProgram& program);
    void FillTable(const SceneBatch& scene);

    std::optional<GlProgram> _programs[2];  // with hard and with soft shadows
    GlProgram _shadowProgram;
    MeshStore _meshes;
    GlList _pieceList, _dataList;
    std::vector<Piece> _pieces;
    Range _ranges[SceneBatch::QueueCount];
    glm::mat4 _worldToShadow{1};
    bool _softShadows = true;
    GLuint _shadowMap = 0, _shadowFramebuffer = 0, _noAttributes = 0;
};

}  // namespace engine
