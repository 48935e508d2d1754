#include "engine/animation/AnimationClip.h"

#include <algorithm>
#include <cmath>
#include <numbers>

#include "engine/tween/Easing.h"

namespace engine {

glm::vec3 AnimationTrack::At(float time) const {
    const float angle = (time * times + phase) * 2 * std::numbers::pi_v<float>;
    switch (shape) {
        case Shape::Swing: return amount * std::sin(angle);
        case Shape::Bounce: return amount * std::abs(std::sin(angle / 2));
        case Shape::Keys: break;
    }
    const auto next = std::upper_bound(keys.begin(), keys.end(), time,
                                       [](float at, const Key& key) { return at < key.at; });
    if (next == keys.begin()) return keys.empty() ? glm::vec3(0) : keys.front().value;
    if (next == keys.end()) return keys.back().value;
    const Key& last = *(next - 1);
    return glm::mix(last.value, next->value,
                    Ease(Easing::InOutSine, (time - last.at) / (next->at - last.at)));
}

void AnimationClip::Pose(double time, std::vector<PartPose>& parts) const {
    const auto now = static_cast<float>(loop ? time - std::floor(time) : std::min(time, 1.0));
    for (const AnimationTrack& track : tracks) {
        parts[static_cast<std::size_t>(track.part)].*track.channel += track.At(now);
    }
}

}  // namespace engine
