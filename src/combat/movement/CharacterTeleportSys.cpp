#include "combat/movement/CharacterTeleportSys.h"

namespace game {
namespace {

constexpr glm::vec3 OutOfSight{0, 10, 0};

void Show(const TeleportSettings& teleport, bool shown) {
    if (teleport.Character) teleport.Character->Owner().SetActive(shown);
    const auto& bar = teleport.HpBarRect;
    if (bar && bar->Value) bar->Value->Owner().SetActive(shown);
}

}  // namespace

void CharacterTeleport::OnEnd() const {
    startEffect.Dispose();
    endEffect.Dispose();
    Show(settings, true);
}

Activity CharacterTeleportSys::StartTeleportActivity(TeleportSettings settings) {
    if (IsDisposed()) {
        if (settings.OnCompleted) settings.OnCompleted();
        return nullptr;
    }
    const glm::vec3 start = settings.Character->Owner().Position();
    const auto effect = ShowEffect(settings.VfxStart, start);
    return _activities.Start({std::move(settings), start, effect});
}

framework::Lent<IVisualEffectActivity> CharacterTeleportSys::ShowEffect(const std::string& effect,
                                                                        const glm::vec3& position) const {
    if (!_startEffect || effect.empty()) return nullptr;
    return _startEffect(effect, {.Position = position}, {});
}

void CharacterTeleportSys::OnUpdate(float deltaTime) {
    using State = CharacterTeleport::State;
    _activities.Visit([&](CharacterTeleport& teleport) {
        const TeleportSettings& settings = teleport.settings;
        engine::SceneObject& object = settings.Character->Owner();
        teleport.timePassed += deltaTime;
        if (teleport.state == State::Init) {
            teleport.state = State::Invisible;
            Show(settings, false);
        } else if (teleport.state == State::Invisible) {
            const float travel = settings.Duration - settings.VfxStartDelay;
            const float share = travel > 0 ? std::min(teleport.timePassed / travel, 1.0f) : 1;
            object.SetPosition(glm::mix(teleport.initialPoint, settings.TargetPoint, share) + OutOfSight);
        }
        if (teleport.timePassed < settings.VfxStartDelay) return true;
        teleport.startEffect.Dispose();
        if (teleport.state == State::Invisible &&
            teleport.timePassed >= settings.Duration - settings.VfxEndDelay) {
            teleport.endEffect = ShowEffect(settings.VfxEnd, settings.TargetPoint);
            teleport.state = State::End;
        }
        if (teleport.state != State::End || teleport.timePassed < settings.Duration) return true;
        object.SetPosition(settings.TargetPoint);
        if (settings.OnCompleted) settings.OnCompleted();
        return false;
    });
}

}  // namespace game
