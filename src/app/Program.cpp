#include "app/Program.h"

#include "app/AlertWindow.h"
#include "app/Root.h"
#include "app/RootCtx.h"
#include "configuration/constants/Layers.h"
#include "engine/physics/Physics.h"
#include "engine/render/IRenderer.h"
#include "engine/render/Stage.h"
#include "engine/scene/SceneSystem.h"
#include "engine/scene/Template.h"
#include "engine/storage/AppFolder.h"
#include "engine/ui/BackButton.h"
#include "engine/ui/UiSystem.h"
#include "framework/ui/RegisterViews.h"

namespace game {
namespace {

constexpr const char* ContentFolder = "content";
constexpr const char* MadeFolder = "build/content";  // by the content compiler
constexpr const char* ArtFolder = "build/art";
constexpr const char* FirstScene = "scenes/Start";

}  // namespace

void Program::PrepareOnce() {
    static const bool ready = [] {
        engine::UiSystem::Get().Open(ArtFolder);
        configuration::Constants::Layers::SetNames();
        configuration::Constants::Layers::SetCollisions();
        framework::RegisterViews();
        return true;
    }();
    (void)ready;
}

Program::Program(engine::IRenderer& renderer, std::unique_ptr<engine::IAudioDevice> audio)
    : _folder(engine::AppFolder::Path()),
      Resources(engine::ContentFolder(ContentFolder), engine::ContentFolder(MadeFolder)),
      Platform(Frame, std::move(audio)),
      Settings(Platform.Memory, Platform.Device),
      _renderer(&renderer) {
    PrepareOnce();
    FollowWindow();
    engine::UiSystem::Get().Listen(Input);
    _work = {
        Input.Back.Connect([] { engine::BackButton::TapFrontmost(); }),
        Frame.Input.Connect([this] { FollowWindow(); }),
        Frame.Physics.Connect([](float) { engine::Physics::Get().Step(); }),
        Frame.Updated.Connect([this] { engine::UiSystem::Get().Update(Frame.RealDeltaTime()); }),
        Frame.Draw.Connect([this] { Draw(); }),
    };
}

Program::~Program() {
    Platform.Desktop.SetPresenter(nullptr);
    // While the platform is still there for those who save or say goodbye.
    engine::SceneSystem::Get().Clear();
}

void Program::Start() {
    const auto scene = Resources.Load<engine::Template>(FirstScene);
    if (!scene) throw engine::GameError("The first scene is missing");
    const auto top = scene->Instantiate();
    _root = &top->AddComponent<Root>(Servers);
    Platform.Desktop.SetPresenter(&_root->Context()->Alerts());
}

void Program::Step(float seconds) { Frame.Step(seconds); }

void Program::SetFocus(bool focused) {
    if (!focused) Input.CancelAll();
    Platform.Audio.SetPaused(!focused);
    if (_root) _root->SetApplicationPause(!focused);
}

void Program::FollowWindow() {
    const glm::ivec2 size = _renderer->Size();
    engine::UiSystem::Get().SetWindow(size, Notches);
    engine::Stage::Get().SetScreenSize(size);
}

void Program::Draw() {
    if (!IsSeen) return engine::UiSystem::Get().Layout();  // what goes on unseen asks for places, too
    _renderer->BeginFrame();
    engine::Stage::Get().Draw(*_renderer, static_cast<float>(Frame.Time()));
    _renderer->DrawCanvas(engine::UiSystem::Get().Draw());
    _renderer->EndFrame();
}

}  // namespace game
