#include "combat/movement/CharacterLookAtSys.h"

namespace game {

void CharacterLookAtSys::OnUpdate(float) {
    _activities.Visit([](CharacterLookAt& look) {
        if (!look.target->Val) return;
        glm::vec3 way = look.target->Val->Position() - look.pivot->Position();
        way.y = 0;
        if (glm::dot(way, way) > 0.001f) look.pivot->SetForward(way);
    });
}

}  // namespace game
