#include "services/ExternalLoggerService.h"

#include <algorithm>

#include "engine/core/Json.h"
#include "engine/services/Platform.h"

namespace game {
namespace {

// Seconds after a failure.
constexpr double ShortestPause = 2, LongestPause = 600;

}  // namespace

void ExternalLoggerService::Log(const std::string& message) {
    if (_address.empty()) return;
    const auto& platform = engine::Platform::Current();
    _queue.push_back(
        {_context.Type(), _context.Version(), platform.Clock->UnixTime(), platform.Device.id, message});
}

void ExternalLoggerService::Update() {
    const double now = engine::Platform::Current().Clock->Monotonic();
    if (_sending == Sending::Waiting) return;
    if (_sending != Sending::Idle) {
        const bool failed = std::exchange(_sending, Sending::Idle) == Sending::Failed;
        if (failed) _queue.push_back(_message);
        _pause = failed ? std::clamp(_pause * 2, ShortestPause, LongestPause) : 0;
        _next = now + _pause;
        return;
    }
    if (_queue.empty() || now < _next) return;
    _message = std::move(_queue.front());
    _queue.pop_front();
    _sending = Sending::Waiting;
    engine::Platform::Current().Http->PostJson(_address, engine::WriteJson(_message),
                                               framework::Bound(this, [this](const engine::HttpReply& reply) {
                                                   _sending = reply ? Sending::Succeeded : Sending::Failed;
                                               }));
}

}  // namespace game
