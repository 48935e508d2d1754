/*
 * Checks how scripts find objects by path and get the pixel to touch, and that a refusal names its
 * reason. One dialog with a button goes through the obstacles in turn: disabled, covered, outside
 * of the window and hidden.
 */
#include "UiTest.h"
#include "engine/RegisterComponents.h"
#include "engine/core/GameError.h"
#include "engine/core/Log.h"
#include "engine/scene/Resources.h"
#include "engine/scene/Template.h"
#include "engine/ui/Button.h"
#include "engine/ui/Inspection.h"
#include "engine/ui/TapArea.h"

namespace engine {
namespace {

class Views : public UiTest {
protected:
    Views() { RegisterComponents(); }

    // Returns an empty string if the object can be touched, else the message of the error.
    std::string WhyNot(const SceneObject& object) {
        try {
            TouchPixel(object);
            return "";
        } catch (const GameError& error) {
            return error.what();
        }
    }
    Resources resources{ContentFolder(PROJECT_FOLDER "/content")};
};

TEST_F(Views, ScriptTouchesOnlyWhatAFingerReaches) {
    SceneObject& dialog = Add("Dialog", *canvas, {0, 0}, {600, 600}).Owner();
    dialog.AddComponent<TapArea>();
    SceneObject& close = Add("Close", dialog, {0, 0}, {100, 100}).Owner();
    close.AddComponent<TapArea>();
    auto& button = close.AddComponent<Button>();
    EXPECT_EQ(&FindShown("Dialog/Close"), &close);
    // A number in a path picks a child by its place, counted from 1, so 2 is already beyond the
    // only child.
    EXPECT_EQ(&FindShown("Dialog/1"), &close);
    EXPECT_THROW(FindShown("Dialog/2"), GameError);
    // The middle of the canvas is the middle of the window: 1080 / 2 and 1920 / 2.
    EXPECT_EQ(TouchPixel(close), glm::vec2(540, 960));

    button.SetInteractable(false);
    EXPECT_EQ(WhyNot(close), "\"Close\" is disabled");
    button.SetInteractable(true);
    SceneObject& cover = Add("Cover", *canvas, {0, 0}, {600, 600}).Owner();
    cover.AddComponent<TapArea>();
    EXPECT_EQ(WhyNot(close), "\"Close\" is covered by \"Cover\"");
    cover.Destroy();
    dialog.SetLocalPosition({2000, 0, 0});
    EXPECT_EQ(WhyNot(close), "\"Close\" is outside of the window");
    dialog.SetActive(false);
    EXPECT_THROW(FindShown("Close"), GameError);
    EXPECT_EQ(ListViews(), "");
}

}  // namespace
}  // namespace engine
