#include "app/Root.h"

#include "app/RootCtx.h"
#include "app/RootView.h"
#include "configuration/view/ViewConfiguration.h"
#include "engine/scene/Frame.h"
#include "engine/scene/Resources.h"
#include "services/ReferralCallbacks.h"

namespace game {

using engine::Frame;

void Root::OnCreated() {
    auto context = framework::Make<RootCtx>(
        *Owner().GetComponent<RootView>(), *Owner().GetComponent<ReferralCallbacks>(),
        engine::Resources::Current().Load<configuration::ViewConfiguration>("view"), _settings);
    _context = context;
    _rootScope = framework::Make<framework::CtxNodeScope>(std::move(context));
    _updated = Frame::Current().Updated.Connect([this] {
        _context->OnRealtimeUpdate(Frame::Current().RealDeltaTime());
        _context->OnUpdate(Frame::Current().DeltaTime());
    });
    _lateUpdate =
        Frame::Current().LateUpdate.Connect([this] { _context->OnLateUpdate(Frame::Current().DeltaTime()); });
}

void Root::OnDestroyed() {
    _updated = _lateUpdate = nullptr;
    if (_rootScope) _rootScope->Dispose();
}

void Root::SetApplicationPause(bool paused) { _context->SetApplicationPause(paused); }

}  // namespace game
