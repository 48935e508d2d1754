#pragma once
#include "engine/services/INotifications.h"

namespace engine {

class Desktop;

// Keeps the plan and writes each reminder that falls due to the log. Forgets everything with the program.
class DesktopNotifications final : public INotifications {
public:
    explicit DesktopNotifications(Desktop& desktop) : _desktop(desktop) {}

    void GrantConsent() override;
    void Initialize() override;
    void Schedule(const Notification& content, std::int64_t delaySeconds, NotificationRepeat repeat) override;
    void ListPending(Callback<void(const std::vector<PendingNotification>&)> answer) override;
    void Cancel(const std::string& id) override;
    void ClearDelivered() override;
    void SetBadge(int number) override;

private:
    void WaitFor(const std::string& id, double seconds, NotificationRepeat repeat);

    Desktop& _desktop;
    std::vector<PendingNotification> _pending;
    int _last = 0;
};

}  // namespace engine
