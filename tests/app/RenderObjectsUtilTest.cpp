#include <gtest/gtest.h>

#include "app/AppComponents.h"
#include "app/RenderObjectsUtil.h"
#include "engine/RegisterComponents.h"
#include "engine/platform/OffscreenContext.h"
#include "engine/render/Png.h"
#include "engine/render/Stage.h"
#include "engine/render/gles/GlesRenderer.h"
#include "engine/scene/Frame.h"
#include "engine/scene/Resources.h"
#include "engine/scene/Template.h"
#include "engine/storage/AppFolder.h"
#include "engine/storage/TemporaryFolder.h"

namespace game {
namespace {

using engine::SceneObject;

TEST(RenderObjectsUtil, PhotographsEachObjectAlone) {
    engine::RegisterComponents();
    RegisterAppComponents();
    const engine::TemporaryFolder folder;
    engine::AppFolder::Choose(folder.Path());
    engine::Frame frame;
    engine::Resources resources{engine::ContentFolder(PROJECT_FOLDER "/content")};
    engine::OffscreenContext context({64, 64});
    engine::GlesRenderer renderer(context);

    const auto eye = SceneObject::Create("Camera"), tool = SceneObject::Create("Tool");
    auto& camera = eye->AddComponent<engine::Camera>();
    camera.Orthographic = true;
    camera.OrthographicSize = 4;
    eye->SetPosition({0, 20, -2});  // the objects stand in the upper half of the picture
    eye->SetForward({0, -1, 0.01f});

    auto& util = tool->AddComponent<RenderObjectsUtil>();
    util.RenderCamera = &camera;
    util.ObjectScale = 0.1f;
    for (const char* name : {"waxling", "thistlet"}) {
        const auto object =
            resources.Load<engine::Template>(std::string("templates/Enemies/") + name)->Instantiate();
        object->SetName(name);
        object->SetActive(false);
        util.Objects.push_back(object);
    }
    util.TakeScreenshots();
    for (int i = 0; i < 80; ++i) {
        frame.Step(0.1f);
        renderer.BeginFrame();
        engine::Stage::Get().Draw(renderer, 0);
        renderer.EndFrame();
    }
    const auto covered = [](const engine::Image& image, int fromRow, int toRow) {
        int count = 0;
        for (int i = fromRow * image.width; i < toRow * image.width; ++i)
            count += image.pixels[i * 4 + 3] > 0;
        return count;
    };
    const auto first = engine::ReadPng(folder.Path() / "waxling.png");
    EXPECT_EQ(first.width, 140);
    EXPECT_EQ(first.height, 204);
    EXPECT_GT(covered(first, 0, 102), 0);
    EXPECT_EQ(covered(first, 102, 204), 0);
    EXPECT_GT(covered(engine::ReadPng(folder.Path() / "thistlet.png"), 0, 204), 0);
    engine::AppFolder::Choose({});
}

}  // namespace
}  // namespace game
