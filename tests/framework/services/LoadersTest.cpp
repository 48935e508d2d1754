/*
 * Loads templates and scenes by name and checks who removes what they create. A spawned copy or a
 * loaded scene comes to a callback together with a handle, and disposing that handle takes it out
 * of the scene. Objects leave on a frame step, so the tests step the frame before they count.
 */
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "framework/SceneTest.h"
#include "framework/services/ResourceLoaderSrv.h"
#include "framework/services/SceneLoaderSrv.h"
#include "framework/services/TemplateSpawnerSrv.h"

namespace framework {
namespace {

using engine::Button;
using engine::Label;
using testing::ElementsAre;
using testing::HasSubstr;

struct LoadersTest : SceneTest {
    // Counts what stands directly under the root of the scene system. A loaded template isn't
    // among it, so one spawned copy makes 1.
    std::size_t Objects() { return engine::SceneSystem::Get().Root().Children().size(); }
};

TEST_F(LoadersTest, SpawnsCopiesOfTemplatesNamedByTheRules) {
    Write("templates/Enemies/slime.xml", R"(<text name="Slime" text="blob"/>)");
    ResourceLoaderSrv loader;
    const auto slime = loader.LoadResource<Label>("slime", "Enemies");
    ASSERT_TRUE(slime);

    auto spawner = Make<TemplateSpawnerSrv>();
    std::shared_ptr<IDisposable> handle;
    spawner->SpawnObject<Label>(slime->Owner(), nullptr, {{1, 2, 3}}, [&](auto copy, auto destroy) {
        EXPECT_EQ(copy->Owner().Position(), glm::vec3(1, 2, 3));
        handle = destroy;
    });
    EXPECT_EQ(Objects(), 1u);
    handle->Dispose();
    // Disposing the handle a second time must do no harm.
    handle->Dispose();
    // The template has a label and no button, so the caller gets nothing, and the count below
    // shows that no half-made copy stays behind.
    EXPECT_FALSE(spawner->SpawnObjectSync<Button>(slime->Owner(), nullptr, {}));
    frame.Step(0);
    EXPECT_EQ(Objects(), 0u);
    spawner->Dispose();
    EXPECT_FALSE(spawner->SpawnObjectSync<Label>(slime->Owner(), nullptr, {}));
    EXPECT_THAT(log.lines, ElementsAre("Slime"));
}

TEST_F(LoadersTest, NamesThatAreMissingOrLeadOutOfTheContentAreLogged) {
    std::ofstream(folder.Path().parent_path() / "outside.xml") << "<text/>";
    ResourceLoaderSrv loader;
    const std::string outside = (folder.Path().parent_path() / "outside").string();
    // The first name doesn't exist. The other two, one climbing up and one absolute, lead to a
    // file that does, so they fail because of where they lead.
    for (std::string name : {"nobody", "../../../outside", outside.c_str()}) {
        log.lines.clear();
        EXPECT_FALSE(loader.LoadResource<Label>(name, "Enemies"));
        EXPECT_EQ(log.lines.back(), "Resource was not found at path Enemies/" + name);
    }
    // This file lies beside the temporary folder, not in it, and has to be removed by hand.
    std::filesystem::remove(folder.Path().parent_path() / "outside.xml");
    Write("templates/Enemies/slime.xml", "<text/>");
    EXPECT_FALSE(loader.LoadResource<Button>("slime", "Enemies"));
    EXPECT_EQ(log.lines.back(), "Component of type Button was not found at Enemies/slime");
}

TEST_F(LoadersTest, AScenesHandleUnloadsItAndOneThatNobodyTakesUnloadsAtOnce) {
    engine::SceneLoader::Get().Add("Menu", [](engine::SceneObject& top) {
        engine::SceneObject::Create("Root", &top)->AddComponent<Label>().SetText("menu");
    });
    auto loader = Make<SceneLoaderSrv>();
    // An unknown scene is refused at once, and its callback isn't called.
    EXPECT_FALSE(loader->LoadScene<Label>("Nowhere", [](auto, auto) { FAIL(); }));

    std::shared_ptr<IDisposable> scene;
    std::string text;
    loader->LoadScene<Label>("Menu", [&](auto view, auto unload) { text = view->Text(), scene = unload; });
    // The first load is still under way, since no frame has passed, and a second one meanwhile
    // throws.
    EXPECT_THROW(loader->LoadScene<Label>("Menu", nullptr), engine::GameError);
    for (int i = 0; i < 5; ++i) frame.Step(0.1f);
    EXPECT_EQ(text, "menu");
    EXPECT_EQ(Objects(), 1u);
    scene->Dispose();
    frame.Step(0.1f);
    EXPECT_EQ(Objects(), 0u);

    bool called = false;
    // The scene has no button, so the callback gets an empty view. It doesn't keep the unload
    // handle either, and the scene is gone again after these frames.
    loader->LoadScene<Button>("Menu", [&](auto view, auto) { called = !view; });
    for (int i = 0; i < 5; ++i) frame.Step(0.1f);
    EXPECT_TRUE(called);
    EXPECT_EQ(Objects(), 0u);
    loader->Dispose();
}

}  // namespace
}  // namespace framework
