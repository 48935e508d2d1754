#include "app/RenderObjectsUtil.h"

#include "engine/core/GameError.h"
#include "engine/core/Log.h"
#include "engine/render/Png.h"
#include "engine/render/Stage.h"
#include "engine/render/Texture.h"
#include "engine/scene/Template.h"
#include "engine/storage/AppFolder.h"

namespace game {

using engine::Handle;
using engine::Log;
using engine::SceneObject;

namespace {

void Write(const std::string& name, const engine::Image& picture) {
    engine::WritePng(engine::AppFolder::Path() / (name + ".png"), picture);
    Log::Info(name + " screenshot created");
}

}  // namespace

void RenderObjectsUtil::TakeScreenshot() {
    if (!RenderCamera) return;
    if (Objects.empty()) throw engine::GameError("There is nothing to photograph");
    for (const auto& object : Objects) object->SetLocalScale(glm::vec3(ObjectScale));
    engine::Stage::Get().Photograph(AimCamera(), [name = Objects.front()->Name()](
                                                     const engine::Image& picture) { Write(name, picture); });
}

void RenderObjectsUtil::TakeScreenshots() {
    if (RenderCamera) engine::StartRoutine(*this, PhotographCopies(AimCamera()));
}

engine::Routine RenderObjectsUtil::PhotographCopies(std::shared_ptr<engine::Texture> target) {
    for (const auto& object : std::vector(Objects)) {
        const std::string name = object->Name();
        const Handle<SceneObject> copy = engine::Template::Copy(*object);
        copy->SetLocalScale(glm::vec3(ObjectScale));
        co_await engine::WaitSeconds(3);
        const auto picture = std::make_shared<engine::Image>();
        engine::Stage::Get().Photograph(target, [picture](const engine::Image& taken) { *picture = taken; });
        co_await engine::WaitUntil([&picture] { return picture->width > 0; });
        copy->Destroy();
        Write(name, *picture);  // a disk that refuses ends the work here
    }
    Log::Info("Done...");
}

std::shared_ptr<engine::Texture> RenderObjectsUtil::AimCamera() {
    const int width = static_cast<int>(1400 * ObjectScale), height = static_cast<int>(2048 * ObjectScale);
    if (width < 1 || height < 1) throw engine::GameError("ObjectScale is too small for a picture");
    RenderCamera->Target = std::make_shared<engine::Texture>(
        engine::Image{width, height, std::vector<std::uint8_t>(std::size_t(width) * height * 4)});
    return RenderCamera->Target;
}

}  // namespace game
