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

void RenderObjectsUtil::TakeScreenshot() {
    if (!RenderCamera) return;
    if (Objects.empty()) throw engine::GameError("There is nothing to photograph");
    AimCamera();
    for (const auto& object : Objects) object->SetLocalScale(glm::vec3(ObjectScale));
    Photograph(Objects.front()->Name());
}

void RenderObjectsUtil::TakeScreenshots() {
    if (!RenderCamera) return;
    AimCamera();
    engine::StartRoutine(*this, PhotographCopies());
}

engine::Routine RenderObjectsUtil::PhotographCopies() {
    for (const auto& object : std::vector(Objects)) {
        const Handle<SceneObject> copy = engine::Template::Copy(*object);
        copy->SetLocalScale(glm::vec3(ObjectScale));
        co_await engine::WaitSeconds(3);
        const int before = _written;
        Photograph(object->Name());
        co_await engine::WaitUntil([this, before] { return _written > before; });
        copy->Destroy();
    }
    Log::Info("Done...");
}

void RenderObjectsUtil::AimCamera() {
    const int width = static_cast<int>(1400 * ObjectScale), height = static_cast<int>(2048 * ObjectScale);
    if (width < 1 || height < 1) throw engine::GameError("ObjectScale is too small for a picture");
    RenderCamera->Target = std::make_shared<engine::Texture>(
        engine::Image{width, height, std::vector<std::uint8_t>(std::size_t(width) * height * 4)});
}

void RenderObjectsUtil::Photograph(std::string name) {
    engine::Stage::Get().Photograph(
        RenderCamera->Target, [self = Handle(this), name = std::move(name)](const engine::Image& picture) {
            if (!self) return;
            engine::WritePng(engine::AppFolder::Path() / (name + ".png"), picture);
            ++self->_written;
            Log::Info(name + " screenshot created");
        });
}

}  // namespace game
