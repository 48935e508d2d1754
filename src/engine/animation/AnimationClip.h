#pragma once
#include <cstdint>
#include <glm/glm.hpp>
#include <string>
#include <vector>

namespace engine {

// How far a part of a figure is from where it was built.
struct PartPose {
    glm::vec3 move{0};  // metres
    glm::vec3 turn{0};  // degrees about the part's axes
    glm::vec3 grow{0};  // 0 is its own size, 1 twice as large
};

// One movement of one part, over the clip's length.
struct AnimationTrack {
    enum class Shape : std::uint8_t {
        Keys,
        Swing,   // to and fro, smoothly
        Bounce,  // out and back, as a ball jumps
    };
    struct Key {
        float at;  // 0 to 1
        glm::vec3 value;
    };

    int part = 0;  // in the controller's list
    glm::vec3 PartPose::*channel = &PartPose::move;
    Shape shape = Shape::Keys;
    std::vector<Key> keys;
    glm::vec3 amount{0};
    float times = 1;  // in one run of the clip
    float phase = 0;  // 0 to 1 of one swing

    glm::vec3 At(float part) const;
};

struct AnimationClip {
    std::string name;
    float length = 1;  // seconds
    bool loop = false;
    std::vector<AnimationTrack> tracks;

    // Adds what the clip does at a time in clip lengths; beyond 1 a loop starts anew, others hold their end.
    void Pose(double time, std::vector<PartPose>& parts) const;
};

}  // namespace engine
