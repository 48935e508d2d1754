/*
 * Turns a camera's pose and lens into matrices, collects them in a View for drawing, and converts
 * points between world, viewport, screen and ground. Enabled cameras stand in the Stage's list and
 * leave it when disabled. Space is left-handed with clip depth from -1 to 1. Screen pixels count
 * downwards while clip and viewport heights count upwards, so each way between them flips y.
 */
#include "engine/render/Camera.h"

#include <glm/gtc/matrix_transform.hpp>

#include "engine/render/Stage.h"
#include "engine/render/Texture.h"
#include "engine/scene/SceneObject.h"

namespace engine {
namespace {

// Nothing that throws a shadow stands higher, metres.
constexpr float HighestShadow = 4;

// The point between both ends at the given height: from y 10 to y -10, height 4 gives t = 6 / 20 =
// 0.3. A ray that is level or climbs yields the far point, which also avoids dividing by nothing.
glm::vec3 AtHeight(const glm::vec3& nearPoint, const glm::vec3& farPoint, float height) {
    const float drop = nearPoint.y - farPoint.y;
    const float t = drop > 1e-4f ? (nearPoint.y - height) / drop : 1;
    return glm::mix(nearPoint, farPoint, glm::clamp(t, 0.0f, 1.0f));
}

}  // namespace

void Camera::OnEnabled() { Stage::Get()._cameras.push_back(this); }

void Camera::OnDisabled() { std::erase(Stage::Get()._cameras, this); }

glm::ivec2 Camera::TargetSize() const {
    return Target ? glm::ivec2(Target->Width(), Target->Height()) : Stage::Get().ScreenSize();
}

float Camera::Aspect() const {
    const glm::vec2 size = glm::vec2(TargetSize()) * glm::vec2(Viewport.z, Viewport.w);
    // A target without height counts as square, so that the projection gets a usable number.
    return size.y > 0 ? size.x / size.y : 1;
}

glm::mat4 Camera::WorldToView() const {
    // The conjugate undoes a rotation only while the quaternion has length 1.
    const glm::mat4 rotation = glm::mat4_cast(glm::conjugate(Owner().Rotation()));
    return glm::translate(rotation, -Owner().Position());
}

glm::mat4 Camera::Projection() const {
    if (!Orthographic) return glm::perspectiveLH_NO(glm::radians(FieldOfView), Aspect(), Near, Far);
    const float width = OrthographicSize * Aspect();
    return glm::orthoLH_NO(-width, width, -OrthographicSize, OrthographicSize, Near, Far);
}

View Camera::MakeView() const {
    View view;
    view.worldToClip = Projection() * WorldToView();
    // w tells the two cases apart: 0 is a direction towards the viewer, 1 a position.
    view.eye = Orthographic ? glm::vec4(-Owner().Forward(), 0) : glm::vec4(Owner().Position(), 1);
    view.right = Owner().Rotation() * glm::vec3(1, 0, 0);
    view.up = Owner().Rotation() * glm::vec3(0, 1, 0);
    view.background = Background;
    view.viewport = Viewport;
    view.target = Target;

    const glm::mat4 clipToWorld = glm::inverse(view.worldToClip);
    // Starts inside out, so that the first point replaces both bounds.
    view.groundFrom = glm::vec3(1e9f);
    view.groundTo = glm::vec3(-1e9f);
    for (int corner = 0; corner < 4; ++corner) {
        const glm::vec2 clip(corner & 1 ? 1 : -1, corner & 2 ? 1 : -1);
        glm::vec4 ends[2] = {clipToWorld * glm::vec4(clip, -1, 1), clipToWorld * glm::vec4(clip, 1, 1)};
        for (glm::vec4& end : ends) end /= end.w;
        // Each corner ray is cut at both heights, so the bounds cover the ground and what stands
        // on it up to HighestShadow.
        for (const float height : {0.0f, HighestShadow}) {
            const glm::vec3 point = AtHeight(ends[0], ends[1], height);
            view.groundFrom = glm::min(view.groundFrom, point);
            view.groundTo = glm::max(view.groundTo, point);
        }
    }
    return view;
}

glm::vec3 Camera::WorldToViewport(const glm::vec3& point) const {
    const glm::vec4 seen = WorldToView() * glm::vec4(point, 1);
    const glm::vec4 clip = Projection() * seen;
    // z comes from view space, in metres. Behind a perspective camera it is negative and x and y
    // are mirrored.
    return {clip.x / clip.w * 0.5f + 0.5f, clip.y / clip.w * 0.5f + 0.5f, seen.z};
}

glm::vec3 Camera::WorldToScreen(const glm::vec3& point) const {
    const glm::vec3 at = WorldToViewport(point);
    const glm::vec2 inTarget(Viewport.x + at.x * Viewport.z, Viewport.y + (1 - at.y) * Viewport.w);
    return {inTarget * glm::vec2(TargetSize()), at.z};
}

glm::vec3 Camera::ScreenToGround(const glm::vec2& pixel) const {
    const glm::vec2 at =
        (pixel / glm::vec2(TargetSize()) - glm::vec2(Viewport)) / glm::vec2(Viewport.z, Viewport.w);
    // Undoes WorldToScreen: the viewport's top left, (0, 0), becomes clip (-1, 1).
    const glm::vec2 clip(at.x * 2 - 1, 1 - at.y * 2);
    const glm::mat4 clipToWorld = glm::inverse(Projection() * WorldToView());
    glm::vec4 from = clipToWorld * glm::vec4(clip, -1, 1), to = clipToWorld * glm::vec4(clip, 1, 1);
    return AtHeight(from / from.w, to / to.w, 0);
}

}  // namespace engine
