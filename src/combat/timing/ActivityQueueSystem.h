#pragma once
#include <map>
#include <string>

#include "run/Activity.h"

namespace game {

// Plays activities one after another, so that effects on the same figure don't overlap. Each queue has a
// name.
class ActivityQueueSystem final : public virtual framework::IUpdatableSystem {
public:
    using Factory = framework::Callback<EndingActivity()>;

    // The link is the queue's: disposing it ends what runs and drops what waits, now and later.
    Activity Queue(const std::string& name, Factory factory);

    void OnUpdate(float deltaTime) override;
    bool IsDisposed() const override { return _disposed; }
    void Dispose() override;

private:
    class NamedQueue;
    std::map<std::string, std::shared_ptr<NamedQueue>> _queues;
    bool _disposed = false;
};

}  // namespace game
