// Looks, effects and animators, told apart by their root element. What can be read is put on an object and
// plays for a moment.
#include <unistd.h>

#include <fstream>

#include "engine/animation/Animator.h"
#include "engine/core/Log.h"
#include "engine/render/Camera.h"
#include "engine/render/Figure.h"
#include "engine/render/NullRenderer.h"
#include "engine/render/ParticleEffect.h"
#include "engine/render/Stage.h"
#include "engine/scene/Frame.h"
#include "engine/scene/Resources.h"
#include "engine/scene/SceneSystem.h"

// Nothing is caught here: an exception that gets out of these calls ends the process and counts as
// a finding.
extern "C" int LLVMFuzzerTestOneInput(const char* data, std::size_t size) {
    engine::Log::SetMinimum(engine::LogLevel::Assert);
    // One folder for each process, so that parallel fuzzers don't share the input file. Each input
    // overwrites the last.
    static const auto folder = std::filesystem::path("/dev/shm") / ("fuzz" + std::to_string(::getpid()));
    std::filesystem::create_directories(folder);
    std::ofstream(folder / "input.xml", std::ios::binary).write(data, std::streamsize(size));

    const std::string_view text(data, size);
    engine::Frame frame;
    engine::Resources resources{engine::ContentFolder(folder)};
    const auto object = engine::SceneObject::Create("Input");
    // The order decides: a text with both elements is taken as an effect, and one with neither,
    // even an empty one, as a look.
    if (text.find("<effect") != text.npos) {
        object->AddComponent<engine::ParticleEffect>().SetEffect("input");
    } else if (text.find("<animator") != text.npos) {
        object->AddComponent<engine::Animator>().SetController("input");
    } else {
        object->AddComponent<engine::Figure>().SetLook("input");
    }
    object->AddComponent<engine::Camera>();
    engine::NullRenderer renderer;
    // Three steps of 0.1 make 0.3 seconds, with a drawing after each.
    for (int i = 0; i < 3; ++i) {
        frame.Step(0.1f);
        engine::Stage::Get().Draw(renderer, 0);
    }
    return 0;
}
