/*
 * Gives window tests a canvas with the real window parts, a context to open windows in and a way
 * to step through frames. Each frame first updates the UI and then ends the frame of the context,
 * through two connections made in the constructor. Derived tests write their own layouts into the
 * same temporary folder before they open a window.
 */
#pragma once
#include "app/Program.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/RectTransform.h"
#include "engine/ui/UiSystem.h"
#include "framework/SceneTest.h"
#include "services/IWindowContext.h"
#include "ui/window/Windows.h"

namespace game {

// A canvas with a place for windows and the kit to make them of.
class WindowTest : public framework::SceneTest {
protected:
    // The context that windows are opened in. It owns its test context, which is disposed along
    // with it, but has only a handle to the windows, as those belong to the scene.
    class Screen final : public framework::ADisposable, public virtual IWindowContext {
    public:
        explicit Screen(game::Windows& windows) : _windows(&windows) {}
        framework::NodeFactories& NodeFactories() const override { return _root->NodeFactories(); }
        game::Windows& Windows() const override { return *_windows; }
        void EndFrame() { _root->EndFrame(); }

    private:
        framework::Ref<framework::TestContext> _root = Add(framework::Make<framework::TestContext>());
        engine::Handle<game::Windows> _windows;
    };

    WindowTest() {
        Program::PrepareOnce();
        // The parts have to be in the folder before the template below is loaded, because it
        // consists of nothing but a use of one.
        std::filesystem::copy(PROJECT_FOLDER "/content/parts", folder.Path() / "parts");
        const auto canvas = engine::SceneObject::Create("Canvas");
        canvas->AddComponent<engine::Canvas>();
        Write("windows.xml", "<use part=\"windows\"/>");
        windows = resources.Load<engine::Template>("windows")
                      ->Instantiate(canvas.Get())
                      ->GetComponent<game::Windows>();
        screen = framework::Make<Screen>(*windows);
        // Takes the real time, so windows go on moving when a test sets the time scale to 0.
        _updated = frame.Updated.Connect([this] { engine::UiSystem::Get().Update(frame.RealDeltaTime()); });
        _lateUpdate = frame.LateUpdate.Connect([this] { screen->EndFrame(); });
    }
    // Disposed here, while the scene, the frame and the windows still exist.
    ~WindowTest() override { screen->Dispose(); }

    void Run(int frames = 1, float seconds = 0.1f) {
        while (frames-- > 0) frame.Step(seconds);
    }

    engine::Handle<Windows> windows;
    std::shared_ptr<Screen> screen;

private:
    // Declared after the screen and so destroyed before it; one of the handlers uses the screen.
    engine::Connection _updated, _lateUpdate;
};

}  // namespace game
