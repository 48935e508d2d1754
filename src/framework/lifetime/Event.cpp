/*
 * Creates the slots that hold event subscribers and empties them on disposal, which makes them
 * spent.
 */
#include "framework/lifetime/Event.h"

namespace framework {

void EventSlot::Dispose() {
    call = nullptr;
    source = nullptr;
}

std::shared_ptr<EventSlot> Listen(engine::Listeners& listeners, engine::AnyCallback call,
                                  std::shared_ptr<void> source, std::uint64_t heard) {
    auto slot = std::allocate_shared<EventSlot>(engine::RecycledMemory<EventSlot>());
    slot->call = std::move(call);
    slot->source = std::move(source);
    slot->heard = heard;
    // Attached once filled; the link is weak, so the returned pointer keeps the subscription
    // going.
    listeners.Attach(slot);
    return slot;
}

}  // namespace framework
