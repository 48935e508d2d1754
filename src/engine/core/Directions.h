#pragma once
#include <algorithm>
#include <cmath>
#include <glm/glm.hpp>
#include <glm/gtc/quaternion.hpp>

// Directions along the ground, on which everything moves. Degrees are clockwise as seen from above.
namespace engine {

inline glm::vec3 Flat(const glm::vec3& way) { return {way.x, 0, way.z}; }

// Zero stays zero.
template <class V>
V NormalizedOrZero(const V& way) {
    const float length = glm::length(way);
    return length > 0 ? way / length : V(0);
}

// Of length 1; zero for a way straight up or down.
inline glm::vec3 GroundDirection(const glm::vec3& way) { return NormalizedOrZero(Flat(way)); }

inline glm::vec3 Turned(const glm::vec3& direction, float degrees) {
    return glm::angleAxis(glm::radians(degrees), glm::vec3(0, 1, 0)) * direction;
}

// Towards `wanted`, but no farther than this.
inline glm::vec3 TurnedTowards(const glm::vec3& direction, const glm::vec3& wanted, float mostDegrees) {
    const float aside = direction.z * wanted.x - direction.x * wanted.z;
    const float ahead = direction.x * wanted.x + direction.z * wanted.z;
    const float angle = glm::degrees(std::atan2(aside, ahead));
    return Turned(direction, std::clamp(angle, -mostDegrees, mostDegrees));
}

}  // namespace engine
