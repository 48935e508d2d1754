#pragma once
#include "engine/scene/ComponentTypes.h"
#include "run/hits/HitHandler.h"
#include "run/hits/PushableHandlerBehaviour.h"

namespace game {

// On an additional hit box: whatever touches it counts for the character that it belongs to.
class HitHandlerProxy final : public engine::Component {
public:
    float ClampHitBoxModification = 0;  // weapons make it at most that many times as wide; 0: no limit

    engine::Handle<HitHandler> Source() const { return _source; }
    engine::Handle<PushableHandlerBehaviour> Pushable() const { return _pushable; }

    void AssignSource(engine::Handle<HitHandler> source, engine::Handle<PushableHandlerBehaviour> pushable) {
        _source = source;
        _pushable = pushable;
    }

private:
    engine::Handle<HitHandler> _source;
    engine::Handle<PushableHandlerBehaviour> _pushable;
};
COMPONENT(HitHandlerProxy, ClampHitBoxModification)

}  // namespace game
