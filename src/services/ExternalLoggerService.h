#pragma once
#include <cstdint>
#include <deque>
#include <string>

#include "configuration/application/ApplicationContext.h"
#include "engine/core/Describe.h"
#include "framework/lifetime/Make.h"

namespace game {

struct ExternalLogEntry {
    std::string Deployment, Version;
    std::int64_t Timestamp = 0;  // Unix seconds
    std::string UDID;            // of the device
    std::string Message;
};
DESCRIBE(ExternalLogEntry, Deployment, Version, Timestamp, UDID, Message)

// Sends short messages to the makers of the game, one request at a time and in order. What fails is sent
// again behind the others, after a pause that doubles with each failure. Without an address nothing is kept.
// The root context owns it and calls Update each frame.
class ExternalLoggerService final : public virtual framework::IDisposable {
public:
    ExternalLoggerService(configuration::ApplicationContext context, std::string address)
        : _context(std::move(context)), _address(std::move(address)) {}

    void Log(const std::string& message);
    void Update();
    void Dispose() override { _queue.clear(); }

private:
    enum class Sending { Idle, Waiting, Succeeded, Failed };

    configuration::ApplicationContext _context;
    std::string _address;
    std::deque<ExternalLogEntry> _queue;
    ExternalLogEntry _message;  // being sent
    Sending _sending = Sending::Idle;
    double _pause = 0, _next = 0;  // seconds of the clock that never goes back
};

}  // namespace game
