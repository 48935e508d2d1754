#pragma once
#include "configuration/resolver/ConfigurationResolverSettings.h"
#include "engine/core/Signal.h"
#include "engine/scene/Component.h"
#include "framework/nodes/CtxNodeScope.h"

namespace game {

class RootCtx;

// The program's entry into the scene tree: it stands beside the RootView, owns the root context and hands it
// the frames.
class Root final : public engine::Component {
public:
    explicit Root(configuration::ConfigurationResolverSettings settings) : _settings(std::move(settings)) {}

    void SetApplicationPause(bool paused);
    const framework::Ref<RootCtx>& Context() const { return _context; }

private:
    void OnCreated() override;
    void OnDestroyed() override;

    configuration::ConfigurationResolverSettings _settings;
    framework::Ref<RootCtx> _context;
    std::shared_ptr<framework::CtxNodeScope> _rootScope;
    engine::Connection _updated, _lateUpdate;
};

}  // namespace game
