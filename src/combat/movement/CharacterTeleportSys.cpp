#include "combat/movement/CharacterTeleportSys.h"

namespace game {
namespace {

constexpr glm::vec3 OutOfSight{0, 10, 0};

void ShowRect(const std::shared_ptr<const RectTransformRefComp>& rect, bool shown) {
    if (rect && rect->Value) rect->Value->Owner().SetActive(shown);
}

}  // namespace

void CharacterTeleport::OnEnd() const {
    endEffect.Dispose();
    if (character) character->Owner().SetActive(true);
    ShowRect(rect, true);
}

Activity CharacterTeleportSys::StartTeleportActivity(CharacterTeleport teleport) {
    if (IsDisposed()) {
        if (teleport.onCompleted) teleport.onCompleted();
        return nullptr;
    }
    teleport.initialPoint = teleport.character->Owner().Position();
    teleport.startEffect = ShowEffect(teleport.vfxStart, teleport.initialPoint);
    return _activities.Start(std::move(teleport));
}

framework::Lent<IVisualEffectActivity> CharacterTeleportSys::ShowEffect(const std::string& effect,
                                                                        const glm::vec3& position) const {
    if (!_startEffect || effect.empty()) return nullptr;
    return _startEffect(effect, {.Position = position}, {});
}

void CharacterTeleportSys::OnUpdate(float deltaTime) {
    _activities.Visit([&](CharacterTeleport& teleport) {
        engine::SceneObject& object = teleport.character->Owner();
        teleport.timePassed += deltaTime;
        if (teleport.state == CharacterTeleport::State::Init) {
            teleport.state = CharacterTeleport::State::Invisible;
            object.SetActive(false);
            ShowRect(teleport.rect, false);
        } else if (teleport.state == CharacterTeleport::State::Invisible) {
            const float travel = teleport.duration - teleport.vfxStartDelay;
            const float share = travel > 0 ? std::min(teleport.timePassed / travel, 1.0f) : 1;
            object.SetPosition(glm::mix(teleport.initialPoint, teleport.targetPoint, share) + OutOfSight);
        }
        if (teleport.timePassed < teleport.vfxStartDelay) return true;
        teleport.startEffect.Dispose();
        if (teleport.state == CharacterTeleport::State::Invisible &&
            teleport.timePassed >= teleport.duration - teleport.vfxEndDelay) {
            teleport.endEffect = ShowEffect(teleport.vfxEnd, teleport.targetPoint);
            teleport.state = CharacterTeleport::State::End;
        }
        if (teleport.state != CharacterTeleport::State::End || teleport.timePassed < teleport.duration)
            return true;
        object.SetPosition(teleport.targetPoint);
        if (teleport.onCompleted) teleport.onCompleted();
        return false;
    });
}

}  // namespace game
