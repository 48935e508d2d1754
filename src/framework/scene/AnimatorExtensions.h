#pragma once
#include <string_view>

namespace engine {
class Animator;
}

namespace framework {

// Seconds; letter case doesn't matter. Half a second when there is no animator or no such clip.
float GetAnimationLength(const engine::Animator* animator, std::string_view clip);
bool CheckClipExists(const engine::Animator* animator, std::string_view clip);

}  // namespace framework
