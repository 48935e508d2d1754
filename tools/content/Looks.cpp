#include "Looks.h"

#include "Things.h"
#include "engine/animation/AnimatorController.h"
#include "engine/core/Log.h"
#include "engine/core/XmlFile.h"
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

// What templates of enemies name. The game would miss it only when one comes, or is beaten.
void CheckFigures(Content& content) {
    Things things(content);
    for (const std::string& file : content.Folder.List("templates/Enemies", ".xml")) {
        const engine::XmlFile figure(content.Folder, file);
        for (const auto& [attribute, kind] : {std::pair{"look", "enemy's look"}, {"dies", "sound"}}) {
            const std::string name = figure.Root().attribute(attribute).value();
            const std::string fault = name.empty() ? "" : things.Fault(kind, name);
            if (fault.empty()) continue;
            content.Faults.push_back(figure.Place(figure.Root()) + ": " + attribute + ": \"" + name + "\" " +
                                     fault);
        }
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
    CheckFigures(content);
}
