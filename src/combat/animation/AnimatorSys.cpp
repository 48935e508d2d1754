#include "combat/animation/AnimatorSys.h"

namespace game {

Activity AnimatorSys::StartBoolPropActivity(engine::Handle<engine::Animator> animator,
                                            engine::AnimatorId property) {
    Activity act = _activities.Start({animator, property});
    if (act) animator->SetBool(property, true);
    return act;
}

}  // namespace game
