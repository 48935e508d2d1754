#include "services/ExternalLoggerService.h"

#include "engine/core/Json.h"
#include "engine/services/Platform.h"

namespace game {

void ExternalLoggerService::Log(const std::string& message) {
    if (_address.empty()) return;
    const auto& platform = engine::Platform::Current();
    _queue.push_back(
        {_context.Type(), _context.Version(), platform.Clock->UnixTime(), platform.Device.id, message});
}

void ExternalLoggerService::Update() {
    if (_sending == Sending::Waiting) return;
    if (_sending != Sending::Idle) {
        if (_sending == Sending::Failed) _queue.push_back(_message);
        _sending = Sending::Idle;
        return;
    }
    if (_queue.empty()) return;
    _message = std::move(_queue.front());
    _queue.pop_front();
    _sending = Sending::Waiting;
    engine::Platform::Current().Http->PostJson(_address, engine::WriteJson(_message),
                                               framework::Bound(this, [this](const engine::HttpReply& reply) {
                                                   _sending = reply ? Sending::Succeeded : Sending::Failed;
                                               }));
}

}  // namespace game
