#include "app/sdk/InsightIncidentSys.h"

#include <utility>

#include "engine/core/Log.h"
#include "engine/services/Platform.h"

namespace game {

InsightIncidentSys::InsightIncidentSys() {
    engine::Platform::Current().CrashReports->Start(framework::Bound(this, [this](const std::string& status) {
        if (status == "Available") {
            Init();
        } else {
            engine::Log::Error("Could not resolve all Insight dependencies: " + status);
        }
    }));
}

void InsightIncidentSys::Init() {
    Report();
    framework::Subscribe(engine::Log::Written(), *this, [this](auto&) { Report(); });
    engine::Platform::Current().Analytics->Send("start", {});
}

// Exceptions, too: all that the log tells of have been caught, and the service sees only others.
void InsightIncidentSys::Report() {
    auto& device = engine::Platform::Current();
    for (const auto& entry : std::exchange(device.Unreported, {}))
        device.CrashReports->Report(entry.text, entry.stackTrace, "InsightLog");
}

}  // namespace game
