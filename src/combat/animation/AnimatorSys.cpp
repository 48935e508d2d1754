#include "combat/animation/AnimatorSys.h"

namespace game {

Activity AnimatorSys::StartBoolPropActivity(engine::Handle<engine::Animator> animator,
                                            engine::AnimatorId property) {
    _activities.Count();  // puts aside what has ended: there is no update that would
    Activity act = _activities.Start({animator, property});
    if (act) animator->SetBool(property, true);
    return act;
}

}  // namespace game
