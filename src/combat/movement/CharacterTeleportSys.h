#pragma once
#include "combat/Activities.h"
#include "run/level/ILevelEffects.h"
#include "run/level/ILevelMovement.h"

namespace game {

struct CharacterTeleport {
    enum class State { Init, Invisible, End };

    TeleportSettings settings;
    glm::vec3 initialPoint{0};
    framework::Lent<IVisualEffectActivity> startEffect, endEffect;
    State state = State::Init;
    float timePassed = 0;  // seconds

    bool IsLost() const { return !settings.Character; }
    void OnEnd() const;
};

// Takes characters from one place to another, unseen in between.
class CharacterTeleportSys final : public AActivitySystem<CharacterTeleport> {
public:
    explicit CharacterTeleportSys(StartEffect startEffect) : _startEffect(std::move(startEffect)) {}

    // Calls OnCompleted on arrival; at once when the level is closing.
    Activity StartTeleportActivity(TeleportSettings settings);

    void OnUpdate(float deltaTime) override;

private:
    framework::Lent<IVisualEffectActivity> ShowEffect(const std::string& effect,
                                                      const glm::vec3& position) const;

    StartEffect _startEffect;
};

}  // namespace game
