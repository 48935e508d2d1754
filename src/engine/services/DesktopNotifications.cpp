#include "engine/services/DesktopNotifications.h"

#include <algorithm>

#include "engine/core/Log.h"
#include "engine/core/SecondsPerDay.h"
#include "engine/services/Desktop.h"

namespace engine {

void DesktopNotifications::GrantConsent() { _desktop.Note("notifications consent"); }
void DesktopNotifications::Initialize() { _desktop.Note("notifications initialize"); }

void DesktopNotifications::Schedule(const Notification& content, std::int64_t delaySeconds,
                                    NotificationRepeat repeat) {
    _desktop.Note("notifications schedule " + content.title + " in " + std::to_string(delaySeconds) + " s");
    _pending.push_back({std::to_string(++_last), content});
    WaitFor(_pending.back().id, static_cast<double>(delaySeconds), repeat);
}

void DesktopNotifications::ListPending(Callback<void(const std::vector<PendingNotification>&)> answer) {
    _desktop.Later([this, answer] { answer(std::vector(_pending)); });
}

void DesktopNotifications::Cancel(const std::string& id) {
    _desktop.Note("notifications cancel " + id);
    std::erase_if(_pending, [&](const auto& pending) { return pending.id == id; });
}

void DesktopNotifications::ClearDelivered() { _desktop.Note("notifications clear"); }
void DesktopNotifications::SetBadge(int number) {
    _desktop.Note("notifications badge " + std::to_string(number));
}

void DesktopNotifications::WaitFor(const std::string& id, double seconds, NotificationRepeat repeat) {
    const auto deliver = [this, id, repeat] {
        const auto found = std::ranges::find(_pending, id, &PendingNotification::id);
        if (found == _pending.end()) return;
        Log::Info("Notification: " + found->content.title + " - " + found->content.body);
        if (repeat == NotificationRepeat::None) {
            _pending.erase(found);
        } else {
            WaitFor(id, double(SecondsPerDay) * (repeat == NotificationRepeat::Day ? 1 : 7), repeat);
        }
    };
    _desktop.Later(deliver, seconds);
}

}  // namespace engine
