/*
 * Chooses the target frame rate at every realtime update, from the time since the last touch and
 * the tweens still passing.
 */
#include "ui/menu/MenuRest.h"

#include "engine/platform/FramePace.h"
#include "engine/scene/Frame.h"
#include "engine/tween/TweenSystem.h"
#include "engine/ui/UiSystem.h"
#include "services/IRootCtx.h"

namespace game {

using engine::FluentRate;
using engine::Frame;

MenuRest::MenuRest(IRootCtx& root) {
    root.OnRealtimeUpdateEvent.Subscribe(*this, [](float) {
        constexpr float Patience = 5;  // seconds
        const bool rests =
            engine::UiSystem::Get().Untouched() > Patience && !engine::TweenSystem::Get().HasPassing();
        Frame::Current().SetTargetRate(rests ? FluentRate / 2 : FluentRate);
    });
}

// The rate belongs to the whole application, so a halved one would outlast this object.
void MenuRest::OnDispose() { Frame::Current().SetTargetRate(FluentRate); }

}  // namespace game
