#pragma once
#include <map>
#include <string>

#include "framework/lifetime/ADisposable.h"
#include "run/Activity.h"

namespace game {

// Plays activities one after another, so that effects on the same figure don't overlap. Each queue has a
// name.
class ActivityQueueSystem final : public framework::ADisposable, public virtual framework::IUpdatableSystem {
public:
    using Factory = framework::Callback<EndingActivity()>;

    // The link is the queue's: disposing it ends what runs and drops what waits, now and later.
    Activity Queue(const std::string& queue, Factory factory);

    void OnUpdate(float deltaTime) override;

private:
    class NamedQueue;
    std::map<std::string, framework::Ref<NamedQueue>, std::less<>> _queues;
};

}  // namespace game
