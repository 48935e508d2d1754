#include "Looks.h"

#include "engine/animation/AnimatorController.h"
#include "engine/core/Log.h"
#include "engine/render/Effect.h"
#include "engine/render/Look.h"
#include "engine/scene/Resources.h"

namespace {

template <class T>
void LoadAll(const Content& content, const char* folder) {
    for (const std::string& file : content.Folder.List(folder, ".xml")) {
        engine::Resources::Current().Load<T>(file.substr(0, file.rfind('.')));
    }
}

}  // namespace

void CheckLooks(Content& content) {
    const engine::Resources resources(content.Folder);
    // What is broken is logged with its place.
    const engine::Connection log = engine::Log::Captured().Connect(
        [&](const engine::LogEntry& entry) { content.Faults.push_back(entry.text); });
    LoadAll<engine::Look>(content, "looks");
    LoadAll<engine::Effect>(content, "effects");
    LoadAll<engine::AnimatorController>(content, "animators");
}
