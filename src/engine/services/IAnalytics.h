#pragma once
#include <cstdint>
#include <span>
#include <string>
#include <variant>

namespace engine {

struct AnalyticsParameter {
    std::string name;
    std::variant<std::int64_t, double, std::string> value;
};

// Somebody who counts what players do. The game has three: its own analytics, the attribution of installs to
// campaigns, and the engine's.
class IAnalytics {
public:
    virtual ~IAnalytics() = default;
    virtual void SetUserId(const std::string& id) = 0;
    // Sent along with everything that follows.
    virtual void SetProperty(const std::string& name, const std::string& value) = 0;
    virtual void Send(const std::string& event, std::span<const AnalyticsParameter> parameters) = 0;
};

}  // namespace engine
