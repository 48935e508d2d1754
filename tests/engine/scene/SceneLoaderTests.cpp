/*
 * Loads one scene from a file and one built by code side by side, and checks when each arrives and
 * which objects an unload takes away.
 */
#include <gmock/gmock.h>

#include <fstream>

#include "engine/scene/Frame.h"
#include "engine/scene/Resources.h"
#include "engine/scene/SceneLoader.h"
#include "engine/storage/TemporaryFolder.h"

using namespace engine;
namespace fs = std::filesystem;

TEST(SceneLoader, OpensScenesBesideEachOtherWhenAllowed) {
    const TemporaryFolder temporary;
    const fs::path& folder = temporary.Path();
    fs::create_directories(folder / "scenes");
    std::ofstream(folder / "scenes/menu.xml") << "<object name='Menu'><object name='Kept'/></object>";
    {
        Frame frame;
        Resources resources{ContentFolder(folder)};
        SceneLoader& loader = SceneLoader::Get();
        loader.Add("level", [](SceneObject& top) {
            SceneObject::Create("First", &top);
            SceneObject::Create("Second", &top);
        });
        std::vector<Scene> loaded;
        const Connection listener =
            loader.Loaded.Connect([&](const Scene& scene) { loaded.push_back(scene); });

        EXPECT_FALSE(loader.Load("nowhere"));
        const auto menu = loader.Load("menu"), level = loader.Load("level");
        // Holds the second scene back: three steps finish the menu, but the level arrives only in
        // the step after it is allowed.
        level->AllowActivation(false);
        EXPECT_EQ(menu->Progress(), 0);
        for (int i = 0; i < 3; ++i) frame.Step(0.1f);
        ASSERT_EQ(loaded.size(), 1u);
        EXPECT_TRUE(menu->IsDone());
        EXPECT_FALSE(level->IsDone());
        level->AllowActivation(true);
        frame.Step(0.1f);
        ASSERT_EQ(loaded.size(), 2u);
        ASSERT_EQ(loaded[1].Roots().size(), 2u);
        EXPECT_EQ(loaded[1].Roots()[0]->Name(), "First");

        Handle<SceneObject> kept = loaded[0].Roots()[0]->Find("Kept"), gone = loaded[0].Roots()[0];
        // Kept leaves the tree of its scene, so the unload takes only its former parent. The
        // second Unload must change nothing, and the parent is gone after the next step.
        kept->SetParent(nullptr);
        loaded[0].Unload();
        loaded[0].Unload();
        EXPECT_FALSE(loaded[0].IsLoaded());
        frame.Step(0.1f);
        EXPECT_TRUE(kept);
        EXPECT_FALSE(gone);
        EXPECT_TRUE(loaded[1].IsLoaded());
    }
}
