#pragma once
#include "combat/Activities.h"
#include "engine/physics/CharacterController.h"
#include "run/level/ILevelEffects.h"

namespace game {

// One teleport. Times are seconds.
struct CharacterTeleport {
    enum class State { Init, Invisible, End };

    engine::Handle<engine::CharacterController> character;
    glm::vec3 targetPoint{0};
    float duration = 0;
    framework::Action onCompleted;
    std::string vfxStart, vfxEnd;
    float vfxStartDelay = 0;                           // how long the start effect stays
    float vfxEndDelay = 0;                             // how long before the end the end effect begins
    std::shared_ptr<const RectTransformRefComp> rect;  // of his health bar; optional

    // Kept by the system.
    glm::vec3 initialPoint{0};
    float timePassed = 0;
    State state = State::Init;
    framework::Lent<IVisualEffectActivity> startEffect, endEffect;

    bool IsLost() const { return !character; }
    void OnEnd() const;
};

// Takes characters from one place to another, unseen in between.
class CharacterTeleportSys final : public AActivitySystem<CharacterTeleport> {
public:
    explicit CharacterTeleportSys(StartEffect startEffect) : _startEffect(std::move(startEffect)) {}

    // Calls onCompleted on arrival; at once when the level is closing.
    Activity StartTeleportActivity(CharacterTeleport teleport);

    void OnUpdate(float deltaTime) override;

private:
    framework::Lent<IVisualEffectActivity> ShowEffect(const std::string& effect,
                                                      const glm::vec3& position) const;

    StartEffect _startEffect;
};

}  // namespace game
