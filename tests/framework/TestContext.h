#pragma once
#include "engine/core/Log.h"
#include "framework/lifetime/ADisposable.h"
#include "framework/nodes/IContext.h"
#include "framework/nodes/NodeFactories.h"
#include "framework/nodes/NodeUpdaterSrv.h"

namespace framework {

// The root of a small tree, and the frame that drives it.
class TestContext final : public ADisposable, public virtual IContext {
public:
    framework::NodeFactories& NodeFactories() const override { return *_factories; }

    void EndFrame() {
        _updater->Update();
        engine::DeferredRelease::Get().Drain();
    }

private:
    Ref<NodeUpdaterSrv> _updater = Add(Make<NodeUpdaterSrv>());
    Ref<framework::NodeFactories> _factories = Add(Make<framework::NodeFactories>(*_updater));
};

// What was logged while it lived.
class CapturedLog {
public:
    std::vector<std::string> lines;

private:
    engine::Connection _connection = engine::Log::Captured().Connect(
        [this](const engine::LogEntry& entry) { lines.push_back(entry.text); });
};

}  // namespace framework
