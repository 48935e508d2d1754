#include "engine/render/gles/MeshPainter.h"

#include <glm/gtc/matrix_transform.hpp>

namespace engine {
namespace {

constexpr int ShadowMapSize = 2048;
constexpr int HardShadowSize = 1024;  // of a part of the same map, for slow devices

// Finds this vertex and its instance. The constants are those of MeshStore, GlList and SceneBatch.
constexpr const char* CommonSource = R"(
uniform usampler2D vertices;
uniform usampler2D pieces;
uniform sampler2D data;

vec4 Data(int index) { return texelFetch(data, ivec2(index & 1023, index >> 10), 0); }

struct Corner {
    vec3 position, normal;
    vec4 colour;
    float glow;
    int instance;
};

Corner FindCorner() {
    int piece = gl_VertexID / 48;
    uvec2 entry = texelFetch(pieces, ivec2(piece & 1023, piece >> 10), 0).xy;
    int source = int(entry.x);
    ivec2 at = ivec2((source % 16) * 96 + (gl_VertexID % 48) * 2, source / 16);
    uvec4 first = texelFetch(vertices, at, 0);
    uvec4 second = texelFetch(vertices, at + ivec2(1, 0), 0);

    Corner corner;
    corner.instance = int(entry.y);
    int place = corner.instance + 3 + int(second.w & 255u) * 3;
    vec4 x = Data(place), y = Data(place + 1), z = Data(place + 2);
    vec4 position = vec4(uintBitsToFloat(first.xyz), 1);
    corner.position = vec3(dot(x, position), dot(y, position), dot(z, position));
    vec3 normal = uintBitsToFloat(second.xyz);
    corner.normal = vec3(dot(cross(y.xyz, z.xyz), normal), dot(cross(z.xyz, x.xyz), normal),
                         dot(cross(x.xyz, y.xyz), normal));
    corner.colour = vec4((uvec4(first.w) >> uvec4(0, 8, 16, 24)) & 255u) / 255.0;
    corner.glow = float((second.w >> 8) & 255u) / 255.0;
    return corner;
}
)";

constexpr const char* MeshVertexSource = R"(
uniform mat4 worldToClip, worldToShadow;
uniform vec4 eye;
uniform vec3 toKey, keyColour, skyColour, groundColour;
uniform vec2 fogHeights;
out vec3 fromKey;   // light that a shadow takes away
out vec3 fromRest;
out vec4 shadowAt;  // w: opacity
out vec3 shine;     // fog, glow, additive

void main() {
    Corner corner = FindCorner();
    vec4 tint = Data(corner.instance), rim = Data(corner.instance + 1), look = Data(corner.instance + 2);
    vec3 normal = normalize(corner.normal + vec3(0, 1e-9, 0));
    vec3 toEye = normalize(eye.xyz - corner.position * eye.w);
    float glow = max(corner.glow, look.x);
    vec3 colour = corner.colour.rgb * tint.rgb;
    colour *= colour;  // from painted to linear

    float edge = 1.0 - max(dot(normal, toEye), 0.0);
    edge *= edge;
    // Near the ground less of the sky is seen.
    float open = mix(mix(0.62, 1.0, smoothstep(0.0, 0.7, corner.position.y)), 1.0, max(normal.y, 0.0));
    vec3 sky = mix(groundColour, skyColour, normal.y * 0.5 + 0.5) * open;
    fromKey = colour * keyColour * max(dot(normal, toKey), 0.0) * (1.0 - glow);
    fromRest = colour * (mix(sky, vec3(1.15), glow) + skyColour * edge * 0.35 * (1.0 - glow));
    float rimAmount = rim.a * (0.3 + 0.7 * edge);
    fromKey *= 1.0 - rimAmount;
    fromRest = mix(fromRest, rim.rgb * rim.rgb, rimAmount);

    float fog = clamp((fogHeights.x - corner.position.y) / (fogHeights.x - fogHeights.y), 0.0, 1.0);
    shine = vec3(fog, max(glow, rimAmount * 0.5), look.y);
    shadowAt = vec4((worldToShadow * vec4(corner.position + normal * 0.03, 1)).xyz, corner.colour.a * tint.a);
    gl_Position = worldToClip * vec4(corner.position, 1);
}
)";

constexpr const char* MeshFragmentSource = R"(
uniform sampler2DShadow shadows;
uniform vec3 fogColour;
uniform float alphaIsGlow;
in vec3 fromKey, fromRest, shine;
in vec4 shadowAt;
out vec4 result;

#ifdef SOFT_SHADOWS
float Light(vec3 at) {
    const float texel = 1.0 / 2048.0;
    float sum = 0.0;
    sum += texture(shadows, at + vec3(-0.5, -1.5, 0) * texel);
    sum += texture(shadows, at + vec3(1.5, -0.5, 0) * texel);
    sum += texture(shadows, at + vec3(0.5, 1.5, 0) * texel);
    sum += texture(shadows, at + vec3(-1.5, 0.5, 0) * texel);
    return sum * 0.25;
}
#else
float Light(vec3 at) { return texture(shadows, at); }
#endif

void main() {
    vec3 colour = fromRest + fromKey * Light(shadowAt.xyz);
    colour = mix(colour, fogColour * fogColour, shine.x * shine.x * (3.0 - 2.0 * shine.x));
    // Bright light turns softly into white.
    vec3 over = max(colour - 0.75, 0.0);
    colour = min(colour, 0.75) + 0.25 * (1.0 - exp(-over * 4.0));
    float alpha = shadowAt.w;
    result = vec4(sqrt(colour) * alpha, mix(alpha * (1.0 - shine.z), shine.y, alphaIsGlow));
}
)";

constexpr const char* ShadowVertexSource = R"(
uniform mat4 worldToClip;
void main() { gl_Position = worldToClip * vec4(FindCorner().position, 1); }
)";

constexpr const char* ShadowFragmentSource = "void main() {}";

// The light's orthographic view of everything between two corners. Moves in steps of whole texels, so
// that the shadows' edges stand still while the camera moves.
glm::mat4 ShadowView(const SceneBatch& scene, int pixels) {
    const glm::vec3 toKey = scene.lighting.toKey;
    const glm::vec3 right = glm::normalize(glm::cross(glm::vec3(0, 0, 1), toKey));
    const glm::mat3 worldToLight = glm::transpose(glm::mat3(right, glm::cross(toKey, right), -toKey));
    glm::vec3 from(1e9f), to(-1e9f);
    for (int corner = 0; corner < 8; ++corner) {
        glm::vec3 point;
        for (int i = 0; i < 3; ++i)
            point[i] = corner >> i & 1 ? scene.view.groundTo[i] : scene.view.groundFrom[i];
        point = worldToLight * point;
        from = glm::min(from, point);
        to = glm::max(to, point);
    }
    const glm::vec2 size = glm::ceil(glm::vec2(to - from) + 0.5f);
    const glm::vec2 texel = size / float(pixels);
    const glm::vec2 start = glm::floor(glm::vec2(from) / texel) * texel;
    return glm::orthoLH_NO(start.x, start.x + size.x, start.y, start.y + size.y, from.z - 5, to.z + 5) *
           glm::mat4(worldToLight);
}

}  // namespace

MeshPainter::MeshPainter()
    : _shadowProgram({CommonSource, ShadowVertexSource}, {ShadowFragmentSource}),
      _pieceList(GL_RG32UI, GL_RG_INTEGER, GL_UNSIGNED_INT, sizeof(Piece)),
      _dataList(GL_RGBA32F, GL_RGBA, GL_FLOAT, sizeof(glm::vec4)) {
    glGenVertexArrays(1, &_noAttributes);

    glGenTextures(1, &_shadowMap);
    glBindTexture(GL_TEXTURE_2D, _shadowMap);
    glTexStorage2D(GL_TEXTURE_2D, 1, GL_DEPTH_COMPONENT16, ShadowMapSize, ShadowMapSize);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER, GL_LINEAR);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MAG_FILTER, GL_LINEAR);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_S, GL_CLAMP_TO_EDGE);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_T, GL_CLAMP_TO_EDGE);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_COMPARE_MODE, GL_COMPARE_REF_TO_TEXTURE);
    glGenFramebuffers(1, &_shadowFramebuffer);
    glBindFramebuffer(GL_FRAMEBUFFER, _shadowFramebuffer);
    glFramebufferTexture2D(GL_FRAMEBUFFER, GL_DEPTH_ATTACHMENT, GL_TEXTURE_2D, _shadowMap, 0);
    const GLenum none = GL_NONE;
    glDrawBuffers(1, &none);
}

MeshPainter::~MeshPainter() {
    glDeleteVertexArrays(1, &_noAttributes);
    glDeleteFramebuffers(1, &_shadowFramebuffer);
    glDeleteTextures(1, &_shadowMap);
}

void MeshPainter::Use(const GlProgram& program) {
    program.Use();
    program.Set("vertices", 0);
    program.Set("pieces", 1);
    program.Set("data", 2);
    program.Set("shadows", 3);
    glActiveTexture(GL_TEXTURE0);
    _meshes.Bind();
    glBindVertexArray(_noAttributes);
}

void MeshPainter::Load(const SceneBatch& scene, FrameCounters& counters) {
    int generation;
    do {
        generation = _meshes.Generation();
        FillTable(scene);
    } while (generation != _meshes.Generation());
    counters.uploads += _meshes.TakeUploads();
    glActiveTexture(GL_TEXTURE1);
    _pieceList.Fill(_pieces.data(), _pieces.size());
    glActiveTexture(GL_TEXTURE2);
    _dataList.Fill(scene.Data().data(), scene.Data().size());
    glActiveTexture(GL_TEXTURE0);
}

void MeshPainter::FillTable(const SceneBatch& scene) {
    _pieces.clear();
    for (int queue = 0; queue < SceneBatch::QueueCount; ++queue) {
        const int first = int(_pieces.size());
        for (const SceneBatch::Group& group : scene.Groups(SceneBatch::Queue(queue))) {
            const MeshStore::Pieces pieces = _meshes.Find(*group.mesh);
            const auto stride =
                std::uint32_t(SceneBatch::HeadVectors + SceneBatch::PartVectors * group.mesh->Parts());
            for (std::uint32_t i = 0; i < group.count; ++i) {
                for (std::uint32_t piece = 0; piece < pieces.count; ++piece) {
                    _pieces.push_back({pieces.first + piece, group.firstData + i * stride});
                }
            }
        }
        _ranges[queue] = {first, int(_pieces.size()) - first};
    }
}

void MeshPainter::DrawShadows(const SceneBatch& scene, bool soft, FrameCounters& counters) {
    _softShadows = soft;
    const int size = soft ? ShadowMapSize : HardShadowSize;
    _worldToShadow = ShadowView(scene, size);
    glBindFramebuffer(GL_FRAMEBUFFER, _shadowFramebuffer);
    glViewport(0, 0, size, size);
    glDepthMask(GL_TRUE);
    glClear(GL_DEPTH_BUFFER_BIT);
    glEnable(GL_DEPTH_TEST);
    glDisable(GL_BLEND);
    glEnable(GL_POLYGON_OFFSET_FILL);
    glPolygonOffset(1.5f, 2);
    Use(_shadowProgram);
    _shadowProgram.Set("worldToClip", _worldToShadow);
    Draw(SceneBatch::Shadows, counters);
    glDisable(GL_POLYGON_OFFSET_FILL);
}

void MeshPainter::Begin(const SceneBatch& scene, bool alphaIsGlow) {
    const Lighting& light = scene.lighting;
    std::optional<GlProgram>& slot = _programs[_softShadows];
    if (!slot)
        slot.emplace(GlProgram::Sources{CommonSource, MeshVertexSource},
                     GlProgram::Sources{_softShadows ? "#define SOFT_SHADOWS\n" : "", MeshFragmentSource});
    const GlProgram& program = *slot;
    glActiveTexture(GL_TEXTURE3);
    glBindTexture(GL_TEXTURE_2D, _shadowMap);
    Use(program);
    // From -1 … 1 to the part of the map that was drawn.
    const float part = _softShadows ? 1 : float(HardShadowSize) / ShadowMapSize;
    const glm::vec3 half = glm::vec3(part, part, 1) * 0.5f;
    program.Set("worldToClip", scene.view.worldToClip);
    program.Set("worldToShadow",
                glm::translate(glm::mat4(1), half) * glm::scale(glm::mat4(1), half) * _worldToShadow);
    program.Set("eye", scene.view.eye);
    program.Set("toKey", light.toKey);
    program.Set("keyColour", light.keyColour);
    program.Set("skyColour", light.skyColour);
    program.Set("groundColour", light.groundColour);
    program.Set("fogColour", light.fogColour);
    program.Set("fogHeights", glm::vec2(light.fogTop, light.fogBottom));
    program.Set("alphaIsGlow", alphaIsGlow ? 1.0f : 0.0f);
}

void MeshPainter::Draw(SceneBatch::Queue queue, FrameCounters& counters) {
    const Range range = _ranges[queue];
    if (range.count == 0) return;
    glDrawArrays(GL_TRIANGLES, range.first * MeshStore::PieceVertices,
                 range.count * MeshStore::PieceVertices);
    ++counters.drawCalls;
    counters.triangles += range.count * MeshStore::PieceVertices / 3;
}

}  // namespace engine
