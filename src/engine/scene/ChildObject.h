#pragma once
#include <glm/glm.hpp>
#include <glm/gtc/quaternion.hpp>
#include <string>

namespace engine {

// An object that a component wants below its own.
struct ChildObject {
    std::string name;
    int parent;  // index of an earlier one; -1: the component's object
    glm::vec3 position;
    glm::quat rotation;
};

}  // namespace engine
