// The view configuration.
#include <string>

#include "configuration/view/ViewReader.h"
#include "engine/core/GameError.h"
#include "engine/core/Log.h"
#include "engine/scene/Resources.h"
#include "engine/ui/UiSystem.h"

extern "C" int LLVMFuzzerTestOneInput(const char* data, std::size_t size) {
    engine::Log::SetMinimum(engine::LogLevel::Assert);
    try {
        const std::string xml(data, size);
        // Runs once, with the first input: the art is opened before the resources are made, and
        // these are kept until the process ends.
        static const auto* resources = [] {
            engine::UiSystem::Get().Open("build/art");
            return new engine::Resources(engine::ContentFolder("content"));
        }();
        (void)resources;
        // New for each input, so that nothing read from the last one remains.
        configuration::ViewConfiguration view;
        configuration::ReadView(engine::XmlFile("input.xml", xml), view);
    } catch (const engine::GameError&) {
    }
    return 0;
}
