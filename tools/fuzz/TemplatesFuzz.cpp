// Templates and layouts: everything that can stand in an object's file.
#include <string>

#include "configuration/constants/Layers.h"
#include "engine/RegisterComponents.h"
#include "engine/core/DeferredRelease.h"
#include "engine/core/GameError.h"
#include "engine/core/Log.h"
#include "engine/render/NullRenderer.h"
#include "engine/render/Stage.h"
#include "engine/scene/Frame.h"
#include "engine/scene/Resources.h"
#include "engine/scene/SceneSystem.h"
#include "engine/scene/TemplateReader.h"
#include "engine/ui/UiSystem.h"

namespace {

// What all inputs share. The members are made before the constructor's body runs, so the frame,
// the renderer and the resources are there when the components are registered.
struct Surroundings {
    Surroundings() {
        engine::UiSystem::Get().Open("build/art");
        engine::RegisterComponents();
        configuration::Constants::Layers::SetNames();
    }
    engine::Frame frame;
    engine::NullRenderer renderer;
    engine::Resources resources{engine::ContentFolder("content")};
};

}  // namespace

extern "C" int LLVMFuzzerTestOneInput(const char* data, std::size_t size) {
    engine::Log::SetMinimum(engine::LogLevel::Assert);
    try {
        const std::string xml(data, size);
        // Made by the first input and never deleted, so its destructor doesn't run among those of
        // other statics at exit. If the constructor throws, the next input tries again.
        static auto* surroundings = new Surroundings;
        const engine::XmlFile file("input.xml", xml);
        const auto made = std::make_shared<engine::Template>();
        engine::TemplateReader reader(*made, surroundings->resources, "input");
        reader.Read(file);
        made->Instantiate();
        // Steps, updates the interface and draws twice, so that the second pass meets what the
        // first has left behind.
        for (int i = 0; i < 2; ++i) {
            surroundings->frame.Step(0.1f);
            engine::UiSystem::Get().Update(0.1f);
            engine::UiSystem::Get().Draw();
            engine::Stage::Get().Draw(surroundings->renderer, 0);
        }
        // The surroundings live on, so the objects of this input are cleared away before the next.
        engine::SceneSystem::Get().Clear();
        engine::DeferredRelease::Get().Drain();
    } catch (const engine::GameError&) {
    }
    return 0;
}
