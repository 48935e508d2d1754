#include "ModelPainter.h"

#include <algorithm>
#include <glm/gtc/quaternion.hpp>

#include "engine/core/GameError.h"
#include "engine/render/Camera.h"
#include "engine/render/Figure.h"
#include "engine/render/Mesh.h"
#include "engine/render/Stage.h"
#include "engine/scene/SceneSystem.h"

using namespace engine;

namespace {

// The game's steep view, so that the light falls as there.
const glm::vec3 Gaze = glm::normalize(glm::vec3(0, -0.79f, 0.61f));
const glm::vec3 Right(1, 0, 0), Up = glm::cross(Gaze, Right);
const glm::vec3 Middle(0, 2, 0);     // high above the ground, which would darken it
constexpr float ShownHeight = 1.6f;  // metres; small things are enlarged and large ones shrunk to it
constexpr float Margin = 1.04f;

std::shared_ptr<const Look> Load(const std::string& path) {
    auto look = Resources::Current().Load<Look>(path);
    if (!look) throw GameError("There is no look " + path);
    return look;
}

struct Frame {
    glm::vec2 centre;
    float height;
};

// Around everything that is to be seen, in metres as the viewer sees them.
Frame Measure(const Look& look, const glm::quat& turn) {
    std::vector<glm::vec3> origins{glm::vec3(0)};
    std::vector<glm::quat> turns{turn};
    for (const Look::Part& part : look.Parts()) {
        const auto parent = std::size_t(part.parent + 1);
        origins.push_back(origins[parent] + turns[parent] * part.position);
        turns.push_back(turns[parent] * part.rotation);
    }
    glm::vec2 from(1e9f), to(-1e9f);
    for (const MeshVertex& vertex : look.Shape()->Vertices()) {
        const glm::vec3 at = origins[vertex.part] + turns[vertex.part] * vertex.position;
        const glm::vec2 seen(glm::dot(at, Right), glm::dot(at, Up));
        from = glm::min(from, seen);
        to = glm::max(to, seen);
    }
    return {(from + to) / 2.0f, std::max(to.x - from.x, to.y - from.y) * Margin};
}

}  // namespace

ModelPainter::ModelPainter(const std::string& contentFolder)
    : _resources{ContentFolder(contentFolder)}, _context({Size, Size}), _renderer(_context) {
    Stage::Get().SetScreenSize({Size, Size});
    // Small pictures need more light than a room.
    Lighting& light = Stage::Get().Light;
    light.keyColour *= 1.12f;
    light.skyColour *= 1.35f;
    light.groundColour *= 1.5f;
}

std::string ModelPainter::Fingerprint(const Model& model) const {
    std::uint64_t hash = 14695981039346656037u;
    const auto add = [&hash](const void* data, std::size_t size) {
        for (std::size_t i = 0; i < size; ++i) {
            hash = (hash ^ static_cast<const std::uint8_t*>(data)[i]) * 1099511628211u;
        }
    };
    const auto look = Load(model.look);
    const auto& vertices = look->Shape()->Vertices();
    add(vertices.data(), vertices.size() * sizeof(MeshVertex));
    for (const Look::Part& part : look->Parts()) {
        add(&part.position, sizeof part.position);
        add(&part.rotation, sizeof part.rotation);
    }
    add(&model.turn, sizeof model.turn);
    add(&model.centre, sizeof model.centre);
    add(&model.height, sizeof model.height);
    return std::to_string(hash);
}

Image ModelPainter::Paint(const Model& model) {
    const auto look = Load(model.look);
    const glm::quat facing = glm::quat_cast(glm::mat3(-Right, Up, -Gaze));
    const glm::quat turn = facing * glm::quat(glm::radians(model.turn));
    const Frame frame = model.height > 0 ? Frame{model.centre, model.height} : Measure(*look, turn);
    const float scale = ShownHeight / frame.height;

    const auto object = SceneObject::Create("Model"), eye = SceneObject::Create("Camera");
    object->AddComponent<Figure>().SetLook(look);
    object->SetLocalRotation(turn);
    object->SetLocalScale(glm::vec3(scale));
    object->SetPosition(Middle - (Right * frame.centre.x + Up * frame.centre.y) * scale);
    auto& camera = eye->AddComponent<Camera>();
    camera.Orthographic = true;
    camera.OrthographicSize = ShownHeight / 2;
    camera.Post.saturation = 1.15f;
    eye->SetForward(Gaze);
    eye->SetPosition(Middle - Gaze * 20.0f);

    // What shows less of a white ground than of a black one is how transparent a place is.
    camera.Background = {0, 0, 0, 1};
    Image image = Draw();
    camera.Background = {1, 1, 1, 1};
    const Image onWhite = Draw();
    for (std::size_t i = 0; i < image.pixels.size(); i += 4) {
        int through = 255;
        for (std::size_t c = i; c < i + 3; ++c)
            through = std::min(through, onWhite.pixels[c] - image.pixels[c]);
        const int alpha = 255 - std::clamp(through, 0, 255);
        for (std::size_t c = i; c < i + 3; ++c) {
            image.pixels[c] = std::uint8_t(alpha ? std::min(255, image.pixels[c] * 255 / alpha) : 0);
        }
        image.pixels[i + 3] = std::uint8_t(alpha);
    }
    SceneSystem::Get().Clear();
    return image;
}

Image ModelPainter::Draw() {
    _renderer.BeginFrame();
    Stage::Get().Draw(_renderer, 0);
    _renderer.EndFrame();
    return _renderer.ReadPixels();
}
