/*
 * Makes each XML layout under views and scenes once and gathers whatever is logged meanwhile, so
 * the log is what reveals broken links, texts and sprites. Faults are collected under the name of
 * their layout and compared at the very end, so one run reports them together. Texts have to be in
 * place before the first layout is made.
 */
#include <gmock/gmock.h>

#include "app/Program.h"
#include "app/Surroundings.h"
#include "configuration/resolver/StoredDocument.h"
#include "engine/scene/Resources.h"
#include "engine/scene/SceneSystem.h"
#include "engine/scene/Template.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/UiSystem.h"
#include "framework/TestContext.h"
#include "framework/services/LocalizationService.h"
#include "framework/services/LocalizationServiceProvider.h"

namespace game {
namespace {

// Makes every window and screen at once and lists all links, texts and sprites that lead nowhere.
TEST(Views, FindAllTheirObjectsTextsAndSprites) {
    Surroundings around;
    Program::PrepareOnce();
    engine::Resources resources(engine::ContentFolder("content"), engine::ContentFolder("build/content"));
    const auto texts =
        configuration::StoredDocument::Decrypt(resources.Text("Localization/nunit").value_or(""));
    ASSERT_TRUE(texts);
    // The provider is shared by the whole process, so it is emptied again at the end and later
    // tests don't inherit these texts.
    framework::LocalizationServiceProvider::Inject(
        std::make_shared<framework::LocalizationService>(*texts, "en"));

    // Capturing starts only now, so messages from the preparation above count against no view.
    framework::CapturedLog log;
    std::vector<std::string> faults;
    for (const std::string folder : {"views", "scenes"}) {
        // The paths are relative, so the test has to be started in the project's folder.
        for (const auto& file : std::filesystem::recursive_directory_iterator("content/" + folder)) {
            if (file.path().extension() != ".xml") continue;
            // Turns "content/views/gear/fuse-result.xml" into "views/gear/fuse-result", the form
            // in which resources are loaded.
            const std::string name = file.path().lexically_relative("content").replace_extension().string();
            // Emptied for each layout, so that messages from taking down the one before aren't
            // blamed on this one.
            log.lines.clear();
            const auto canvas = engine::SceneObject::Create("Canvas");
            canvas->AddComponent<engine::Canvas>();
            const auto view = resources.Load<engine::Template>(name);
            ASSERT_TRUE(view) << name;
            view->Instantiate(canvas.Get());
            for (const auto& line : log.lines) faults.push_back(name + ": " + line);
            std::vector<engine::ScrollView*> lists;
            canvas->GetComponentsInChildren(lists, true);
            for (const auto* list : lists) {
                // Such a list logs nothing by itself here, so it is looked for separately.
                if (!list->Content()) faults.push_back(name + ": a list without Content can't be scrolled");
            }
            canvas->Destroy();
            // Lets a frame pass after the canvas is destroyed, before the next one is made.
            around.Run(1);
        }
    }
    EXPECT_THAT(faults, testing::IsEmpty());
    framework::LocalizationServiceProvider::Inject(nullptr);
}

}  // namespace
}  // namespace game
