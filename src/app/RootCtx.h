#pragma once
#include <optional>

#include "app/RootNodeFactory.h"
#include "configuration/resolver/ConfigurationResolverSettings.h"
#include "configuration/resolver/LogInResolution.h"
#include "engine/scene/Routine.h"
#include "engine/tween/Tween.h"
#include "framework/fsm/AFsmNodeCtx.h"
#include "framework/nodes/NodeFactories.h"
#include "services/ExternalLoggerService.h"
#include "services/IRootCtx.h"
#include "services/IWindowContext.h"
#include "services/PushNotificationService.h"

namespace configuration {
struct LogicalConfiguration;
struct ViewConfiguration;
}  // namespace configuration
namespace engine {
class CanvasGroup;
}
namespace framework {
class ILocalizationService;
}

namespace game {

class AlertPresenter;
class GameCtx;

// The program's outermost context: what is there before the game and outlives every attempt to start it. It
// starts the game (see RootNodeFactory) and hands the frames on. The component Root owns it.
class RootCtx final : public framework::ADisposable,
                      public virtual IRootCtx,
                      public virtual framework::IFsmNodeContext {
public:
    RootCtx(RootView& view, game::ReferralCallbacks& referralCallbacks,
            std::shared_ptr<const configuration::ViewConfiguration> viewConfiguration,
            configuration::ConfigurationResolverSettings settings);

    bool OfflineConfiguration() const override { return _offlineConfiguration; }
    float ApplicationLoadedTime() const override { return _applicationLoadedTime; }
    float ConfigurationLoadedTime() const override { return _configurationLoadedTime; }
    RootView& View() const override { return *_view; }
    game::Windows& Windows() const override;  // in front of everything, for what concerns the program
    game::ReferralCallbacks& ReferralCallbacks() const override { return *_referralCallbacks; }
    const configuration::ApplicationContext& ApplicationContext() const override {
        return _applicationContext;
    }
    configuration::PauseService& PauseService() const override { return *_pauseService; }
    game::PushNotificationService& PushNotificationService() const override { return *_pushNotifications; }
    ExternalLoggerService& ExternalLogger() const override { return *_externalLogger; }
    IAudioController& Audio() const override;

    void ShowSpinner() override;
    void HideSpinner() override;
    void HideSplash() override;
    framework::Promise<> SkipFrames(int frames) override;
    framework::Promise<> ShowLoader() override;
    framework::Promise<> HideLoader() override;

    // ---- from the component ----
    void OnRealtimeUpdate(float deltaTime);
    void OnUpdate(float deltaTime);
    void OnLateUpdate(float deltaTime);
    // Where the start of the game is, and the game once it runs.
    RootStateId State() const { return static_cast<RootStateId>(_machine->FsmState()); }
    const framework::Ref<GameCtx>& Game() const { return _game; }
    void SetApplicationPause(bool paused) { _applicationPause.Set(paused); }

    AlertPresenter& Alerts() const { return *_alerts; }

    // ---- for the state machine ----
    void LogIn();
    // Logs in and gets rules and texts; waits for the player where the game has to be updated.
    framework::Promise<> Setup();
    void ShowNoInternetWindow(framework::Action onReboot);
    void SetLoader(float progress);
    // The bar creeps up to here by itself.
    void SetLoaderTarget(float progress) { _loaderTarget = progress; }
    // By the rules that Setup has got, or by an earlier copy when they can't be played. Throws when none can.
    void MakeGame();
    std::shared_ptr<GameCtx> TakeGame() { return std::exchange(_made, nullptr); }

    framework::NodeFactories& NodeFactories() const override { return *_nodeFactories; }
    std::shared_ptr<framework::FsmNode> CreateCtxFsmNode() override;
    std::shared_ptr<framework::Node> CreateCtxNode() override { return CreateCtxFsmNode(); }

private:
    framework::Promise<> OnLoggedIn(const configuration::LogInResolution& resolution);
    framework::Promise<> ResolveContent(const configuration::LogInResolution& resolution);
    // What one attempt to start has got, handed over at once: a late answer to an earlier attempt changes
    // nothing.
    struct Content {
        std::shared_ptr<const configuration::LogicalConfiguration> rules;
        std::shared_ptr<framework::ILocalizationService> texts;
    };
    void OnContentResolved(const Content& content);
    void UpdateLoader(float deltaTime);
    framework::Promise<> FadeLoader(float alpha);

    engine::Handle<RootView> _view;
    engine::Handle<game::ReferralCallbacks> _referralCallbacks;
    std::shared_ptr<const configuration::ViewConfiguration> _viewConfiguration;
    configuration::ConfigurationResolverSettings _settings;

    framework::ReactiveProperty<bool> _applicationPause;
    float _applicationLoadedTime;
    float _configurationLoadedTime = 0;
    bool _offlineConfiguration = false;
    float _loaderTarget = 0;

    configuration::ApplicationContext _applicationContext;
    std::unique_ptr<game::PushNotificationService> _pushNotifications;
    framework::Ref<configuration::PauseService> _pauseService;
    framework::Ref<ExternalLoggerService> _externalLogger;
    framework::Ref<framework::NodeUpdaterSrv> _nodeUpdater;
    framework::Ref<framework::NodeFactories> _nodeFactories;
    RootNodeFactory _fsmNodeFactory;
    framework::Ref<framework::FsmNode> _machine;
    framework::Ref<GameCtx> _game;
    framework::Ref<AlertPresenter> _alerts;
    engine::Tween _loaderFade;

    Content _content;
    std::shared_ptr<GameCtx> _made;
};

}  // namespace game
