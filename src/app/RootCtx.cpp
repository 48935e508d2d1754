#include "app/RootCtx.h"

#include <algorithm>

#include "app/AlertWindow.h"
#include "app/DialogNoInternet.h"
#include "app/DialogUpdate.h"
#include "app/GameCtx.h"
#include "app/RootView.h"
#include "configuration/GameConfiguration.h"
#include "configuration/application/GameSettings.h"
#include "configuration/constants/Constants.h"
#include "configuration/resolver/ConfigurationResolverService.h"
#include "configuration/resolver/LocalizationResolverService.h"
#include "configuration/resolver/LogInResolverService.h"
#include "engine/core/Log.h"
#include "engine/platform/FramePace.h"
#include "engine/scene/Frame.h"
#include "engine/services/Platform.h"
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
    Frame::Current().SetTargetRate(engine::FluentRate);
    referralCallbacks.InjectLogger(_externalLogger);
    const auto timeScale = [](bool paused, float pace) { return paused ? 0 : pace; };
    framework::Derive(timeScale, _pauseService->Pause(), _pauseService->Pace)
        .Subscribe(*this, [](float scale) { Frame::Current().SetTimeScale(scale); });
    engine::Log::SetMinimum(engine::LogLevel::Error);
    _alerts = Add(Make<AlertPresenter>(*this));
    SetLoader(0);
    HideSpinner();
}

namespace {

// In real seconds.
engine::Tween ChangeAlpha(engine::Handle<engine::CanvasGroup> group, float alpha, float seconds) {
    return engine::Tween::To<float>([group] { return group->Alpha(); },
                                    [group](float now) { group->SetAlpha(now); }, alpha, seconds)
        .LinkTo(group)
        .SetRealTime();
}

}  // namespace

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
    // Nobody waits for them.
    engine::Platform::Current().OnlineServices->Initialize(
        configuration::Constants::Services::Environment, [](const std::string& error) {
            if (!error.empty()) engine::Log::Write(engine::LogLevel::Exception, error);
        });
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
    const auto content = std::make_shared<Content>();
    const bool emulateFailure = _settings.EmulateConnectionFail;
    const Promise<> configured = rules.Then([=](const ConfigurationResolverService::Rules& loaded) {
        if (emulateFailure || !loaded) throw GameError("Configuration was not loaded");
        content->rules = loaded;
    });
    const Promise<> localized = texts.Then([content](const std::string& table) {
        if (table.empty()) throw GameError("Localization was not loaded");
        content->texts = std::make_shared<framework::LocalizationService>(
            table, configuration::GameSettings::Current().Language().Get(),
            LocalizationResolverService().EmbeddedLocalization());
    });
    return framework::All<Unit>({configured, localized}).Then([self, content](const auto&) {
        self->OnContentResolved(*content);
    });
}

void RootCtx::OnContentResolved(const Content& content) {
    _content = content;
    framework::LocalizationServiceProvider::Inject(_content.texts);
    _configurationLoadedTime = static_cast<float>(Frame::Current().RealTime());
}

void RootCtx::MakeGame() {
    constexpr int Copies = 3;  // the new one, the one before it, the embedded one
    for (int copy = 1;; ++copy) {
        try {
            const auto configuration =
                std::make_shared<configuration::GameConfiguration>(_viewConfiguration, _content.rules);
            _pushNotifications->InitializeWithConfiguration(configuration->Logic());
            _made = Make<GameCtx>(*this, configuration, _content.texts);
            _game = _made;
            return;
        } catch (const std::exception& error) {
            engine::Log::Error(std::string("The game can't be played by these rules: ") + error.what());
            const auto before = copy < Copies ? ConfigurationResolverService().FallBack() : nullptr;
            if (!before) throw;
            _content.rules = before;
        }
    }
}

void RootCtx::ShowNoInternetWindow(framework::Action onReboot) {
    Make<DialogNoInternet>(*this, nullptr)->Open(*this).Then(*this, [onReboot](Unit) { onReboot(); });
}

std::shared_ptr<framework::FsmNode> RootCtx::CreateCtxFsmNode() {
    const auto machine = _fsmNodeFactory.CreateFsmNode(nullptr);
    _machine = machine;
    return machine;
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
    ChangeAlpha(splash, 0, _view->SplashFadeDuration).OnComplete([splash] {
        splash->Owner().SetActive(false);
    });
}

Promise<> RootCtx::ShowLoader() {
    if (!_loaderFade.IsActive()) _view->Loader->SetAlpha(0);
    _view->Loader->Owner().SetActive(true);
    return FadeLoader(1);
}

Promise<> RootCtx::HideLoader() { return FadeLoader(0); }

// Whoever waits for the fade that this one replaces goes on now.
Promise<> RootCtx::FadeLoader(float alpha) {
    const auto loader = _view->Loader;
    const float now = loader->Alpha();
    std::exchange(_loaderFade, {}).Complete();
    loader->Owner().SetActive(true);
    loader->SetAlpha(now);
    framework::Pending<> done;
    _loaderFade = ChangeAlpha(loader, alpha, _view->SplashFadeDuration / 2).OnComplete([loader, alpha, done] {
        if (alpha == 0) loader->Owner().SetActive(false);
        done.Resolve();
    });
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
