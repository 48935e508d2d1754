#include "app/RootCtx.h"

#include <algorithm>

#include "app/AlertWindow.h"
#include "app/DialogNoInternet.h"
#include "app/DialogUpdate.h"
#include "app/GameCtx.h"
#include "app/RootView.h"
#include "configuration/GameConfiguration.h"
#include "configuration/application/GameSettings.h"
#include "configuration/resolver/ConfigurationResolverService.h"
#include "configuration/resolver/LocalizationResolverService.h"
#include "configuration/resolver/LogInResolverService.h"
#include "engine/core/Log.h"
#include "engine/scene/Frame.h"
#include "engine/tween/Tween.h"
#include "framework/services/LocalizationService.h"
#include "framework/services/LocalizationServiceProvider.h"
#include "services/ReferralCallbacks.h"

namespace game {

using configuration::ConfigurationResolverService;
using configuration::ConfigurationUpdateStatus;
using configuration::LocalizationResolverService;
using configuration::LogInResolution;
using engine::Frame;
using engine::GameError;
using framework::Make;
using framework::Promise;
using framework::Unit;

RootCtx::RootCtx(RootView& view, game::ReferralCallbacks& referralCallbacks,
                 std::shared_ptr<const configuration::ViewConfiguration> viewConfiguration,
                 configuration::ConfigurationResolverSettings settings)
    : _view(&view),
      _referralCallbacks(&referralCallbacks),
      _viewConfiguration(std::move(viewConfiguration)),
      _settings(std::move(settings)),
      _applicationLoadedTime(static_cast<float>(Frame::Current().RealTime())),
      _applicationContext(configuration::ApplicationContext::Restore()),
      _pushNotifications(std::make_unique<game::PushNotificationService>()),
      _pauseService(Add(Make<configuration::PauseService>(_applicationPause))),
      _externalLogger(Add(Make<ExternalLoggerService>(_applicationContext, _settings.LoggerAddress))),
      _nodeUpdater(Add(Make<framework::NodeUpdaterSrv>())),
      _nodeFactories(Add(Make<framework::NodeFactories>(*_nodeUpdater))),
      _fsmNodeFactory(*this) {
    constexpr int FramesPerSecond = 60;
    Frame::Current().SetTargetRate(FramesPerSecond);
    referralCallbacks.InjectLogger(_externalLogger);
    _pauseService->Pause().Subscribe(*this,
                                     [](bool paused) { Frame::Current().SetTimeScale(paused ? 0 : 1); });
    engine::Log::SetMinimum(engine::LogLevel::Error);
    _alerts = Add(Make<AlertPresenter>(*this));
    SetLoader(0);
    HideSpinner();
}

Windows& RootCtx::Windows() const { return *_view->Windows; }
IAudioController& RootCtx::Audio() const { return *_view->Audio; }

// ---- frames ----

void RootCtx::OnRealtimeUpdate(float deltaTime) { OnRealtimeUpdateEvent.Raise(deltaTime); }

void RootCtx::OnUpdate(float deltaTime) {
    _externalLogger->Update();
    if (_pauseService->Pause().Get()) return;
    UpdateLoader(deltaTime);
    OnUpdateEvent.Raise(deltaTime);
}

void RootCtx::OnLateUpdate(float deltaTime) {
    _nodeUpdater->Update();
    OnLateUpdateEvent.Raise(deltaTime);
}

// ---- the start ----

void RootCtx::LogIn() {
    _vendorServices = {};
    _vendorServices.Initialize();
}

Promise<> RootCtx::Setup() {
    return configuration::LogInResolverService(_applicationContext, _settings)
        .LogIn()
        .Then([self = framework::Self(this)](const LogInResolution& resolution) {
            return self->OnLoggedIn(resolution);
        });
}

Promise<> RootCtx::OnLoggedIn(const LogInResolution& resolution) {
    _offlineConfiguration = !resolution.Succeeded;
    if (resolution.Succeeded && resolution.UpdateStatus == ConfigurationUpdateStatus::Required) {
        return Make<DialogUpdate>(*this, true)->Open(*this);
    }
    if (resolution.Succeeded && resolution.UpdateStatus == ConfigurationUpdateStatus::Available) {
        return Make<DialogUpdate>(*this, false)
            ->Open(*this)
            .Then([self = framework::Self(this), resolution](Unit) {
                return self->ResolveContent(resolution);
            });
    }
    return ResolveContent(resolution);
}

Promise<> RootCtx::ResolveContent(const LogInResolution& resolution) {
    const auto self = framework::Self(this);
    const ConfigurationResolverService configurations;
    const LocalizationResolverService localizations;
    const auto rules = resolution.Succeeded ? configurations.DownloadByUrl(resolution.ConfigurationUrl,
                                                                           resolution.ConfigurationHash)
                                            : configurations.LoadOfflineConfiguration();
    const auto texts = resolution.Succeeded ? localizations.DownloadByUrl(resolution.LocalizationUrl,
                                                                          resolution.LocalizationHash)
                                            : localizations.LoadOfflineLocalization();
    const Promise<> configured = rules.Then([self](const ConfigurationResolverService::Rules& loaded) {
        if (self->_settings.EmulateConnectionFail || !loaded) throw GameError("Configuration was not loaded");
        self->_gameConfiguration =
            std::make_shared<configuration::GameConfiguration>(self->_viewConfiguration, loaded);
    });
    const Promise<> localized = texts.Then([self](const std::string& table) {
        if (table.empty()) throw GameError("Localization was not loaded");
        self->_localizationService = std::make_shared<framework::LocalizationService>(
            table, configuration::GameSettings::Current().Language().Get());
    });
    return framework::All<Unit>({configured, localized}).Then([self](const auto&) {
        self->OnContentResolved();
    });
}

void RootCtx::OnContentResolved() {
    framework::LocalizationServiceProvider::Inject(_localizationService);
    _pushNotifications->InitializeWithConfiguration(_gameConfiguration->Logic());
    _configurationLoadedTime = static_cast<float>(Frame::Current().RealTime());
}

void RootCtx::ShowNoInternetWindow(framework::Action onReboot) {
    Make<DialogNoInternet>(*this, false)->Open(*this).Then(*this, [onReboot](Unit) { onReboot(); });
}

std::shared_ptr<framework::IFsmNode> RootCtx::CreateCtxFsmNode() {
    const auto machine = _fsmNodeFactory.CreateFsmNode(nullptr);
    _machine = machine;
    return machine;
}

std::shared_ptr<GameCtx> RootCtx::CreateGameCtx() {
    const auto game = Make<GameCtx>(*this, _gameConfiguration, _localizationService);
    _game = game;
    return game;
}

// ---- what covers the screen ----

void RootCtx::ShowSpinner() { _view->Spinner->SetActive(true); }

void RootCtx::HideSpinner() { _view->Spinner->SetActive(false); }

void RootCtx::SetLoader(float progress) { _view->LoaderProgress->SetFillAmount(progress); }

void RootCtx::UpdateLoader(float deltaTime) {
    constexpr float Speed = 1 / 15.0f;  // of its length a second
    auto& bar = *_view->LoaderProgress;
    if (!bar.Owner().ActiveInHierarchy()) return;
    bar.SetFillAmount(std::clamp(bar.FillAmount() + deltaTime * Speed, 0.0f, _loaderTarget));
}

void RootCtx::HideSplash() {
    const auto splash = _view->Splash;
    if (!splash->Owner().ActiveSelf()) return;
    Fade(splash, 0, _view->SplashFadeDuration).Then([splash](Unit) {
        if (splash) splash->Owner().SetActive(false);
    });
}

Promise<> RootCtx::ShowLoader() {
    _view->Loader->Owner().SetActive(true);
    _view->Loader->SetAlpha(0);
    return Fade(_view->Loader, 1, _view->SplashFadeDuration / 2);
}

Promise<> RootCtx::HideLoader() {
    const auto loader = _view->Loader;
    return Fade(loader, 0, _view->SplashFadeDuration / 2).Then([loader](Unit) {
        if (loader) loader->Owner().SetActive(false);
    });
}

Promise<> RootCtx::Fade(engine::Handle<engine::CanvasGroup> group, float alpha, float seconds) {
    framework::Pending<> done;
    engine::Tween::To<float>([group] { return group->Alpha(); }, [group](float now) { group->SetAlpha(now); },
                             alpha, seconds)
        .LinkTo(group)
        .SetRealTime()
        .OnComplete([done] { done.Resolve(); });
    return done;
}

namespace {

engine::Routine CountFrames(int frames, framework::Pending<> done) {
    while (frames-- > 0) co_await engine::WaitEndOfFrame();
    done.Resolve();
}

}  // namespace

Promise<> RootCtx::SkipFrames(int frames) {
    const framework::Pending<> done;
    engine::StartRoutine(*_view, CountFrames(frames, done));
    return done;
}

}  // namespace game
