/*
 * Turns what is registered on the stage into one batch per camera and passes it to the renderer.
 * Draw sorts the cameras, then Collect refills the shared batch for each: first the visuals that
 * the camera's layers show and its frustum touches, then the instance queues, which are sorted out
 * by layer alone. Pictures asked for through Photograph are read back after the last camera.
 */
#include "engine/render/Stage.h"

#include <algorithm>

#include "engine/core/Guard.h"
#include "engine/render/Camera.h"
#include "engine/render/IRenderer.h"
#include "engine/render/Mesh.h"
#include "engine/render/Visual.h"
#include "engine/scene/SceneObject.h"

namespace engine {
namespace {

// What stands just outside of the picture may still throw a shadow into it, metres.
constexpr float ShadowReach = 3;

// Tests spheres against the four sides of the view only; near and far are left out, so what lies
// beyond those still counts as touching.
class Frustum {
public:
    explicit Frustum(const glm::mat4& worldToClip) {
        // glm stores columns; transposed, rows[3] + rows[0] is the left plane, where x = -w in
        // clip space.
        const glm::mat4 rows = glm::transpose(worldToClip);
        for (int i = 0; i < 2; ++i) {
            _planes[i * 2] = rows[3] + rows[i];
            _planes[i * 2 + 1] = rows[3] - rows[i];
        }
        // With normals of length 1, the dot product in Touches is a distance that can be compared
        // with a radius.
        for (glm::vec4& plane : _planes) plane /= glm::length(glm::vec3(plane));
    }
    bool Touches(const glm::vec3& centre, float radius) const {
        return std::all_of(std::begin(_planes), std::end(_planes),
                           [&](auto& plane) { return glm::dot(plane, glm::vec4(centre, 1)) > -radius; });
    }

private:
    glm::vec4 _planes[4];  // left, right, bottom, top; pointing inwards
};

Lighting PortraitLight(const View& view) {
    // The light is built from the axes of the view, so it turns with the camera and falls on the
    // subject from the same side.
    const glm::vec3 toViewer = glm::cross(view.up, view.right);
    Lighting light;
    light.toKey = glm::normalize(view.up * 0.55f + toViewer * 0.8f - view.right * 0.3f);
    light.keyColour *= 1.1f;
    light.skyColour = {0.44f, 0.48f, 0.64f};
    light.groundColour = {0.48f, 0.36f, 0.42f};
    // No fog, however deep it stands: its place moves with the window that it belongs to.
    light.fogTop = -1e6f;
    light.fogBottom = -2e6f;
    return light;
}

// The shift comes before the &: a mask of 5 shows layers 0 and 2.
bool Shows(const Camera& camera, int layer) { return camera.LayerMask >> layer & 1; }

}  // namespace

Stage& Stage::Get() {
    // Never destroyed: components leave it as long as the program runs.
    static auto* stage = new Stage;
    return *stage;
}

// The last entry fills the gap, so the list keeps no order. The visual must be in it.
void Stage::Remove(Visual& visual) {
    *std::ranges::find(_visuals, &visual) = _visuals.back();
    _visuals.pop_back();
}

std::shared_ptr<InstanceQueue> Stage::AddInstances() {
    // Queues whose owners let go are swept out only here; until then Collect skips them because
    // lock() gives null.
    std::erase_if(_instances, [](auto& queue) { return queue.expired(); });
    auto queue = std::make_shared<InstanceQueue>();
    _instances.push_back(queue);
    return queue;
}

void Stage::Draw(IRenderer& renderer, float time) {
    _time = time;
    // Lower depths are drawn first; the id settles ties, so that the order stays the same from
    // frame to frame.
    std::sort(_cameras.begin(), _cameras.end(), [](const Camera* a, const Camera* b) {
        return a->Depth != b->Depth ? a->Depth < b->Depth : a->Id() < b->Id();
    });
    for (const Camera* camera : _cameras) {
        Guard("drawing", [&] {
            Collect(*camera);
            renderer.DrawScene(_batch);
        });
    }
    // Only after the loop, since every camera collects these instances anew.
    _ofThisFrame.Clear();
    // The list is emptied before the calls, so a callback may ask for another photograph: that one
    // waits for the next Draw.
    for (auto& [target, done] : std::exchange(_photographs, {})) {
        Guard("photograph", [&, &target = target, &done = done] { done(renderer.ReadPixels(target)); });
    }
}

void Stage::Collect(const Camera& camera) {
    _batch.Clear();
    _batch.view = camera.MakeView();
    _batch.lighting = camera.Portrait ? PortraitLight(_batch.view) : Light;
    _batch.post = camera.Post;
    _batch.time = _time;

    const Frustum frustum(_batch.view.worldToClip);
    const glm::vec4 eye = _batch.view.eye;
    _sorted.clear();
    _ground.clear();
    for (const Visual* visual : _visuals) {
        if (!Shows(camera, visual->Owner().Layer())) continue;
        const Visual::Sphere bounds = visual->Bounds();
        if (!frustum.Touches(bounds.centre, bounds.radius + ShadowReach)) continue;
        if (visual->IsTransparent()) {
            // Grows as things come nearer without a square root: for eye.w = 1 it is half of the
            // eye's squared length minus the squared distance. With the eye at z = 10, a centre at
            // z = 8 gives 48 and one at z = 2 gives 18. For eye.w = 0 it measures along the
            // direction in eye.
            const float nearness =
                glm::dot(glm::vec3(eye), bounds.centre) - eye.w * glm::dot(bounds.centre, bounds.centre) / 2;
            _sorted.push_back({visual->SortingOrder, nearness, visual});
        } else {
            // The ground last: then most of what it would paint is already hidden.
            if (visual->IsGround()) {
                _ground.push_back(visual);
            } else {
                visual->Draw(_batch);
            }
        }
    }
    for (const Visual* visual : _ground) visual->Draw(_batch);
    // SortingOrder beats distance; within one order the farther is drawn first, so that nearer
    // ones blend over it.
    std::sort(_sorted.begin(), _sorted.end(), [](const Seen& a, const Seen& b) {
        if (a.order != b.order) return a.order < b.order;
        if (a.nearness != b.nearness) return a.nearness < b.nearness;
        return a.visual->Id() < b.visual->Id();
    });
    for (const Seen& seen : _sorted) seen.visual->Draw(_batch);
    for (auto& weak : _instances) {
        if (const auto queue = weak.lock()) Collect(*queue, camera, false);
    }
    Collect(_ofThisFrame, camera, false);
    Collect(camera.AfterTransparent, camera, true);
}

void Stage::Collect(const InstanceQueue& queue, const Camera& camera, bool afterTransparent) {
    for (const InstanceQueue::Entry& entry : queue._entries) {
        if (!Shows(camera, entry.layer)) continue;
        SceneBatch::Queue place = SceneBatch::QueueFor(entry.material);
        // Only opaque entries move to the later queue; the others keep the one their material asks
        // for.
        if (afterTransparent && place == SceneBatch::Opaque) place = SceneBatch::AfterTransparent;
        _batch.Add(*entry.mesh, entry.material, std::span(queue._places).subspan(entry.first, entry.count),
                   place, entry.throwsShadow);
    }
}

}  // namespace engine
