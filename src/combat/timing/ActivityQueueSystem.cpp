/*
 * Runs queued factories one at a time for each name: Queue() only stores a factory, and an update
 * calls it once the activity before it has ended. A queue stays in the map after its link is
 * disposed, so that name then takes nothing more.
 */
#include "combat/timing/ActivityQueueSystem.h"

#include <deque>

#include "framework/lifetime/Make.h"

namespace game {

class ActivityQueueSystem::NamedQueue final : public virtual framework::IActivity {
public:
    void Add(Factory factory) {
        if (!_disposed) _waiting.push_back(std::move(factory));
    }
    void Update() {
        if (_current || _waiting.empty()) return;
        const Factory next = std::move(_waiting.front());
        _waiting.pop_front();
        const EndingActivity started = next ? next() : nullptr;
        // The factory may have disposed this queue while it ran. Dispose() has then already dealt
        // with _current, so the new activity must be ended here.
        if (_disposed) {
            started.Dispose();
        } else {
            _current = started;
        }
    }

    bool IsDisposed() const override { return _disposed; }
    void Dispose() override {
        _disposed = true;
        _waiting.clear();
        _current.Dispose();
    }

private:
    std::deque<Factory> _waiting;
    EndingActivity _current;
    bool _disposed = false;
};

Activity ActivityQueueSystem::Queue(const std::string& name, Factory factory) {
    if (_disposed) return nullptr;
    auto& queue = _queues[name];
    if (!queue) queue = framework::Make<NamedQueue>();
    queue->Add(std::move(factory));
    return Activity(queue.get());
}

void ActivityQueueSystem::OnUpdate(float) {
    // A factory may queue under a new name meanwhile; inserting into a std::map leaves this
    // iteration valid.
    for (const auto& [name, queue] : _queues) queue->Update();
}

void ActivityQueueSystem::Dispose() {
    _disposed = true;
    for (const auto& [name, queue] : _queues) queue->Dispose();
}

}  // namespace game
