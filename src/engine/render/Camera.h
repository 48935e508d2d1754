#pragma once
#include <cstdint>
#include <memory>

#include "engine/render/InstanceQueue.h"
#include "engine/render/SceneBatch.h"
#include "engine/scene/Component.h"

namespace engine {

// Looks along its object's forward direction and draws what it sees on the screen or into a texture.
class Camera : public Component {
public:
    bool Orthographic = false;
    float OrthographicSize = 5;  // half the height it shows, metres
    float FieldOfView = 40;      // from top to bottom, degrees
    float Near = 0.3f, Far = 100;
    std::int32_t Depth = 0;            // cameras with lower numbers draw first
    std::uint32_t LayerMask = ~0u;     // bit n: shows layer n
    glm::vec4 Background{0, 0, 0, 0};  // alpha 0: keeps what is there
    glm::vec4 Viewport{0, 0, 1, 1};    // part of the target: x, y from the top left, width, height
    std::shared_ptr<Texture> Target;   // draws into it instead of the screen
    PostEffects Post;
    bool Portrait = false;           // lit for faces, from beside the viewer, whatever light the stage has
    InstanceQueue AfterTransparent;  // whoever fills it clears it

    float Aspect() const;  // width to height
    View MakeView() const;

    // Pixels from the top left of the screen; z is the distance in front of the camera in metres.
    glm::vec3 WorldToScreen(const glm::vec3& point) const;
    // 0 to 1 from the bottom left of what the camera shows.
    glm::vec3 WorldToViewport(const glm::vec3& point) const;
    // Where the ray through a point of the screen meets the ground (y = 0).
    glm::vec3 ScreenToGround(const glm::vec2& pixel) const;

protected:
    void OnEnabled() override;
    void OnDisabled() override;

private:
    glm::ivec2 TargetSize() const;
    glm::mat4 WorldToView() const;
    glm::mat4 Projection() const;
};

}  // namespace engine
