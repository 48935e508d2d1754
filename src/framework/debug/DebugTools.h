#pragma once
#include <array>
#include <glm/glm.hpp>
#include <glm/gtc/quaternion.hpp>

namespace framework {

// Shows physics queries as coloured lines for one frame, while the game is being developed.
class DebugTools {
public:
    // Whoever strikes somebody draws where, when this is on. Off in the game that players have.
    static inline bool ShowsHits = false;
    static constexpr glm::vec4 Searching{1, 0.9f, 0, 1}, Striking{1, 0, 0, 1};  // colours for it

    struct Box {
        Box(const glm::vec3& origin, const glm::vec3& halfExtents,
            const glm::quat& orientation = {1, 0, 0, 0});

        // Clockwise from the top left; the front face, at -z, before the back one.
        std::array<glm::vec3, 8> corners;
    };

    static void DrawLine(const glm::vec3& from, const glm::vec3& to, const glm::vec4& colour);
    static void DrawBox(const Box& box, const glm::vec4& colour);
    // A box cast where it hit something, at this distance.
    static void DrawBoxCastOnHit(const glm::vec3& origin, const glm::vec3& halfExtents,
                                 const glm::quat& orientation, const glm::vec3& direction, float hitDistance,
                                 const glm::vec4& colour);
    // All the way that a box cast goes.
    static void DrawBoxCastBox(const glm::vec3& origin, const glm::vec3& halfExtents,
                               const glm::quat& orientation, const glm::vec3& direction, float distance,
                               const glm::vec4& colour);
};

}  // namespace framework
