#pragma once
#include "combat/traps/FlamethrowerView.h"
#include "framework/fsm/AFsmNodeCtx.h"
#include "run/level/ILevelCtx.h"

namespace game {

// A trap that breathes fire from time to time, until the gates open.
class FlamethrowerContext final : public framework::AFsmNodeCtx {
public:
    FlamethrowerContext(ILevelCtx& level, engine::Handle<FlamethrowerView> view);
};

}  // namespace game
