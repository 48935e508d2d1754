#include "combat/hits/DamageSys.h"

namespace game {

Activity DamageSys::StartHitHandlerActivity(HitHandlerSettings settings) {
    HitHandlerAct* act = _pool.GetFreeObject();
    if (!act) return nullptr;
    act->Reset(std::move(settings));
    return Activity(act);
}

void DamageSys::OnUpdate(float deltaTime) {
    _pool.Visit([&](HitHandlerAct& act) { act.Update(deltaTime); });
}

}  // namespace game
