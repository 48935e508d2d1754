/*
 * Gives each UI test a fresh canvas in a window of known size, with helpers to add rectangles and
 * to tap. The UI and scene systems are shared by the whole process, so the constructor sets them
 * up and the destructor clears the scene for the next test.
 */
#pragma once
#include <gmock/gmock.h>

#include "engine/scene/SceneSystem.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/FirstClick.h"
#include "engine/ui/RectTransform.h"
#include "engine/ui/UiSystem.h"

namespace engine {

// A window of 1080 × 1920 with an empty canvas.
class UiTest : public testing::Test {
protected:
    UiTest() {
        // A static is initialised once, so the art is opened by the first test only.
        static const bool open = [] {
            UiSystem::Get().Open(PROJECT_FOLDER "/build/art");
            return true;
        }();
        (void)open;
        UiSystem::Get().SetWindow({1080, 1920});
        canvas = SceneObject::Create("Canvas");
        canvas->AddComponent<Canvas>();
        UiSystem::Get().Layout();
    }
    ~UiTest() override { SceneSystem::Get().Clear(); }

    // A rectangle by its middle.
    static RectTransform& Add(const std::string& name, SceneObject& parent, glm::vec2 at, glm::vec2 size) {
        auto& rect = SceneObject::Create(name, &parent)->AddComponent<RectTransform>();
        rect.SetSize(size);
        rect.SetAnchoredPosition(at);
        return rect;
    }
    static void Tap(glm::vec2 at) {
        // A frame takes just one click, so each tap starts a new one.
        FirstClick::NextFrame();
        UiSystem::Get().Touches().Press(0, at);
        UiSystem::Get().Touches().Release(0, at);
    }

    Handle<SceneObject> canvas;
};

}  // namespace engine
