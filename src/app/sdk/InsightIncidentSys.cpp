#include "app/sdk/InsightIncidentSys.h"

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
    framework::Subscribe(engine::Log::Written(), *this, [](const engine::LogEntry& entry) {
        if (entry.level != engine::LogLevel::Error) return;
        engine::Platform::Current().CrashReports->Report(entry.text, entry.stackTrace, "InsightLog");
    });
    engine::Platform::Current().Analytics->Send("start", {});
}

}  // namespace game
