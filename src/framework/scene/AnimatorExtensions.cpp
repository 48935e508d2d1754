/*
 * Looks up clips by name in the animator's controller; a missing animator, controller or clip all
 * count as not found.
 */
#include "framework/scene/AnimatorExtensions.h"

#include "engine/animation/Animator.h"
#include "engine/core/Text.h"

namespace framework {
namespace {

constexpr float UnknownLength = 0.5f;

const engine::AnimationClip* FindClip(const engine::Animator* animator, std::string_view name) {
    if (!animator || !animator->Controller()) return nullptr;
    for (auto& clip : animator->Controller()->Clips()) {
        if (engine::SameIgnoringCase(clip.name, name)) return &clip;
    }
    return nullptr;
}

}  // namespace

// A real clip may have the fallback length too, so CheckClipExists is the way to tell a missing
// one.
float GetAnimationLength(const engine::Animator* animator, std::string_view clip) {
    const auto* found = FindClip(animator, clip);
    return found ? found->length : UnknownLength;
}

bool CheckClipExists(const engine::Animator* animator, std::string_view clip) {
    return FindClip(animator, clip) != nullptr;
}

}  // namespace framework
