#pragma once
#include <GLES3/gl3.h>

#include <cstdint>
#include <memory>
#include <unordered_map>
#include <utility>

#include "engine/render/Mesh.h"

namespace engine {

// The vertices of all meshes in one texture, cut into pieces of equal size. Any mix of meshes can so be
// drawn by one call: a table says for each piece which vertices and which instance it shows.
class MeshStore {
public:
    static constexpr int PieceVertices = 48;  // 16 triangles; the rest of a mesh's last piece stays empty
    static constexpr int PiecesPerRow = 16;

    MeshStore();
    ~MeshStore();

    struct Pieces {
        std::uint32_t first, count;
    };
    // Uploads the mesh when it is new. That may move all others: see Generation.
    Pieces Find(const Mesh& mesh);
    // Changes whenever earlier answers of Find have become wrong.
    int Generation() const { return _generation; }

    void Bind() const { glBindTexture(GL_TEXTURE_2D, _texture); }
    int TakeUploads() { return std::exchange(_uploads, 0); }

private:
    struct Entry {
        std::weak_ptr<const Mesh> mesh;
        Pieces pieces{0, 0};
    };
    void StartAgain(std::uint32_t wanted);
    void Upload(const Pieces& pieces, const Mesh& mesh);

    std::unordered_map<const Mesh*, Entry> _entries;
    GLuint _texture = 0;
    std::uint32_t _capacity = 0, _used = 0;  // pieces
    int _generation = 0, _uploads = 0;
};

}  // namespace engine
