#include "engine/render/gles/MeshStore.h"

#include <algorithm>

namespace engine {
namespace {

constexpr int VertexTexels = sizeof(MeshVertex) / 16;
constexpr int PieceTexels = MeshStore::PieceVertices * VertexTexels;
constexpr std::uint32_t FirstCapacity = 2048;

}  // namespace

MeshStore::MeshStore() { StartAgain(0); }

MeshStore::~MeshStore() { glDeleteTextures(1, &_texture); }

MeshStore::Pieces MeshStore::Find(const Mesh& mesh) {
    Entry& entry = _entries[&mesh];
    if (!entry.mesh.expired()) return entry.pieces;
    const auto count = std::uint32_t((mesh.Vertices().size() + PieceVertices - 1) / PieceVertices);
    if (_used + count > _capacity) StartAgain(count);
    const Pieces pieces{_used, count};
    _used += count;
    Upload(pieces, mesh);
    _entries[&mesh] = {mesh.weak_from_this(), pieces};
    return pieces;
}

void MeshStore::StartAgain(std::uint32_t wanted) {
    std::erase_if(_entries, [](auto& entry) { return entry.second.mesh.expired(); });
    for (auto& [mesh, entry] : _entries) wanted += entry.pieces.count;
    _entries.clear();
    _used = 0;
    ++_generation;
    // Room for as much again, or the next new mesh would start it all over.
    if (_capacity >= wanted * 2 && _texture) return;
    _capacity = std::max({_capacity, wanted * 2, FirstCapacity});
    _capacity = (_capacity + PiecesPerRow - 1) / PiecesPerRow * PiecesPerRow;

    glDeleteTextures(1, &_texture);
    glGenTextures(1, &_texture);
    Bind();
    glTexStorage2D(GL_TEXTURE_2D, 1, GL_RGBA32UI, PieceTexels * PiecesPerRow,
                   GLsizei(_capacity / PiecesPerRow));
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER, GL_NEAREST);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MAG_FILTER, GL_NEAREST);
}

void MeshStore::Upload(const Pieces& pieces, const Mesh& mesh) {
    // Padded with triangles of no size.
    std::vector<MeshVertex> vertices = mesh.Vertices();
    vertices.resize(std::size_t(pieces.count) * PieceVertices, MeshVertex{});
    Bind();
    for (std::uint32_t done = 0; done < pieces.count;) {
        const std::uint32_t piece = pieces.first + done, column = piece % PiecesPerRow;
        const std::uint32_t count = std::min(pieces.count - done, PiecesPerRow - column);
        glTexSubImage2D(GL_TEXTURE_2D, 0, GLint(column) * PieceTexels, GLint(piece / PiecesPerRow),
                        GLsizei(count) * PieceTexels, 1, GL_RGBA_INTEGER, GL_UNSIGNED_INT,
                        &vertices[std::size_t(done) * PieceVertices]);
        done += count;
    }
    ++_uploads;
}

}  // namespace engine
