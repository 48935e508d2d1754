/*
 * Brings the game up and keeps it running. The constructor builds the services and then starts
 * loading the profile; Load waits on that promise before it lets the main menu open. From then on
 * two events of the root context drive the work of the frames, from timers to the notice about
 * saving. The menu's scene may arrive later than it was asked for, so _openMenu holds what is to
 * happen then. An unreadable profile or a menu that fails to open ends in a dialog, and closing it
 * starts another attempt.
 */
#include "app/GameCtx.h"

#include "app/AdsSys.h"
#include "app/DialogNoInternet.h"
#include "app/InAppService.h"
#include "app/ShopService.h"
#include "app/sdk/InsightIncidentSys.h"
#include "app/sdk/ReferralSys.h"
#include "configuration/GameConfiguration.h"
#include "configuration/constants/Constants.h"
#include "configuration/constants/Localization.h"
#include "engine/core/Log.h"
#include "engine/scene/Frame.h"
#include "engine/scene/Resources.h"
#include "engine/scene/Template.h"
#include "engine/services/Platform.h"
#include "engine/storage/Files.h"
#include "engine/ui/UiSystem.h"
#include "framework/services/SceneLoaderSrv.h"
#include "framework/services/TemplateSpawnerSrv.h"
#include "journey/FightAssets.h"
#include "meta/MetaContext.h"
#include "meta/NotificationFactsOf.h"
#include "meta/ProfileKeeper.h"
#include "meta/ReactiveTransforms.h"
#include "meta/common/MetaCommonController.h"
#include "meta/player/PlayerComputeState.h"
#include "profile/IMetaState.h"
#include "profile/battlepass/BattlePassState.h"
#include "profile/chapters/ChaptersProgressionState.h"
#include "profile/progress/RateState.h"
#include "profile/progress/TutorialState.h"
#include "services/AudioSystem.h"
#include "services/IRootCtx.h"
#include "services/NotificationSystemService.h"
#include "services/analytics/WrapperAnalyticsService.h"
#include "ui/menu/MainMenuCtx.h"
#include "ui/menu/MainScreenCtx.h"
#include "ui/screen/Pages.h"

namespace game {

using configuration::Constants::Localization::START_MENU_FAILED;
using configuration::Constants::Localization::START_PROFILE_UNREADABLE;
using framework::Make;
using framework::Unit;

namespace {

constexpr const char* MENU_SCENE_NAME = "MainMenu";

float SecondsSinceStart() { return static_cast<float>(engine::Frame::Current().RealTime()); }

}  // namespace

GameCtx::GameCtx(IRootCtx& root, Configuration configuration, Texts localization)
    : AFsmNodeCtx(root),
      _root(root),
      _configuration(std::move(configuration)),
      _localization(std::move(localization)),
      _fsmNodeFactory(*this) {
    // C++ doesn't run a class's destructor when its constructor throws, so what Build has made so
    // far is disposed of by hand before the exception goes on.
    try {
        Build();
    } catch (...) {
        Dispose();  // what is there already may be listening to others
        throw;
    }
    // Comes after Build because reading the profile needs _meta, and what follows it needs the
    // analytics and the notifications.
    _profileLoaded = LoadProfile();
}

// The order matters: the shop takes a reference to _inApp, MetaContext is handed this half-built
// object, and the comparer, the generator and the abilities read from _meta. Moving a service up
// can make it dereference one that is still null.
void GameCtx::Build() {
    const auto& rules = _configuration->Logic();
    const auto& application = _root.ApplicationContext();
    auto& memory = engine::Platform::Current().Memory;

    StartReferral(rules.Constants, _root.ReferralCallbacks());
    _audio = Make<AudioSystem>(_root.Audio(), _configuration->View().Audio, engine::Random(1));
    AudioSystemProvider::Initialize(_audio);
    _analytics = Add(Make<WrapperAnalyticsService>(application.Type(), application.Version(),
                                                   _root.OfflineConfiguration(), application.ABKey(),
                                                   _root.ReferralCallbacks()));
    _inApp = Add(Make<InAppService>());
    _shop = Add(Make<game::ShopService>(game::ShopService::Store::GooglePlay, *_inApp, rules.Shop, *this));
    _notifications =
        Add(Make<game::NotificationSystemService>(_root.PushNotificationService(), rules, *_localization));
    _awardParser = std::make_unique<game::AwardParserService>(rules);
    // Removed before MetaContext is made, so nothing stored under these two keys by an earlier
    // start is found in this one.
    memory.Delete(configuration::Constants::Meta::BATTLEPASS_POPUP);
    memory.Delete(configuration::Constants::Meta::WISH_REWARD_POPUP);
    StartAds();
    _meta = Add(Make<game::MetaContext>(*this, _cloudSave));
    // Before the profile is loaded: an offer that fell due meanwhile starts with it, at a price of its own.
    _shop->SetCohortHandle(_meta->Transforms().Cohort());
    const auto& upgradeTaught = _meta->State().Tutorial().Reached(TutorialStep::TutorialItemUpgraded);
    // The abilities are made further down, so the comparer gets a function that fetches them.
    // Called before they exist, it throws through Made instead of following a null pointer.
    _itemsComparer = std::make_unique<game::ItemsComparerService>(
        rules.Items, [this]() -> const game::AbilitiesService& { return AbilitiesService(); }, upgradeTaught);
    _itemGenerator = std::make_unique<game::ItemGeneratorService>(rules, upgradeTaught,
                                                                  *engine::Platform::Current().Random);
    _sceneLoader = Add(Make<framework::SceneLoaderSrv>());
    _templateSpawner = Add(Make<framework::TemplateSpawnerSrv>());
    _gameTimers = Add(Make<WaitSys>());
    _realTimers = Add(Make<WaitSys>());
    // The pets are asked about through a function, so the answer follows the player's present
    // choice and not the one at this moment.
    _abilities = std::make_unique<game::AbilitiesService>(
        rules.Abilities, *_localization, _meta->State().ChaptersProgression().MaximumCompletedRaidIndex(),
        *engine::Platform::Current().Random,
        [this] { return _meta->Player().Pet1() || _meta->Player().Pet2(); });
    StartIncidentReports();
    FollowFrames();
    _root.PauseService().ApplicationPause().Subscribe(*this, [this](bool paused) {
        if (!paused) _social.Initialize(false);
    });
}

IMetaContext& GameCtx::MetaContext() const { return *_meta; }
IShopService& GameCtx::ShopService() const { return *_shop; }

void GameCtx::StartAds() {
    const auto& constants = _configuration->Logic().Constants;
    // With either id missing _ads stays null and the game goes on: ShowAd then reports
    // InitializationFailed, unless the player's ads are disabled.
    if (constants.AppIdAdsAndroid.empty() || constants.PlacementId.empty()) {
        engine::Log::Error("Ads error: appid is '" + constants.AppIdAdsAndroid + "' PlacementId is '" +
                           constants.PlacementId + "'");
        return;
    }
    _ads = Add(Make<AdsSys>(constants.AppIdAdsAndroid, constants.PlacementId, *_localization));
    _adsAvailable = _ads->AdAvailable();
}

void GameCtx::StartIncidentReports() {
    // The game can run without these reports, so a std::exception ends here in the log and doesn't
    // reach the constructor, which would give up the whole game.
    try {
        Add(Make<InsightIncidentSys>());
    } catch (const std::exception&) {
        engine::Log::Error("Incident init failed");
    }
}

void GameCtx::FollowFrames() {
    // Both timer services are of the same class; the event that drives them makes the difference.
    // Timers started by the Realtime methods advance in the second subscription.
    _root.OnUpdateEvent.Subscribe(*this, [this](float deltaTime) {
        _gameTimers->OnUpdate(deltaTime);
        _cloudSave.Update();
    });
    _root.OnRealtimeUpdateEvent.Subscribe(*this, [this](float deltaTime) {
        _realTimers->OnUpdate(deltaTime);
        if (_ads) _ads->OnUpdate(deltaTime);
        _inApp->OnUpdate(deltaTime);
        _fps.Update(deltaTime);
        _meta->OnUpdate();
        _audio->OnUpdate(deltaTime);
        TellWhetherItSaves();
        LoadAhead();
    });
}

// Once when the disk begins to refuse, and once when it takes what is saved again.
void GameCtx::TellWhetherItSaves() {
    const bool refused = _meta->Keeper().IsRefused();
    // While the menu's screen isn't ready the flag stays as it was, so the notice is tried again
    // in the next frame. If saving recovers before the player was told, the two values agree again
    // and nothing is said.
    if (refused == _toldOfRefusal || !_menu || !_menu->Screen() || !_menu->Screen()->Loaded().Get()) return;
    _toldOfRefusal = refused;
    _menu->Screen()->Say(refused ? "saving-fails" : "saving-works");
}

// While the menu is at rest it loads what a run needs, a little in each frame: "Start" finds it there.
void GameCtx::LoadAhead() {
    constexpr float Rest = 0.5f;  // seconds
    constexpr int LoadsInFrame = 3;
    if (!_menu || !_menu->Screen() || engine::UiSystem::Get().Untouched() < Rest) return;
    if (!_aheadOfRuns) _aheadOfRuns = ListFightAssets(*this);
    // Takes the loads from the back of the list: ten of them need four frames, 3 + 3 + 3 + 1. The
    // emptied list is kept, so it isn't made again.
    for (int i = 0; i < LoadsInFrame && !_aheadOfRuns->empty(); ++i) {
        _aheadOfRuns->back()();
        _aheadOfRuns->pop_back();
    }
}

framework::Promise<> GameCtx::LoadProfile() {
    const auto self = framework::Self(this);
    return ReadProfile()
        .Then([self](const std::string& userId) {
            self->_analytics->SetUserId(userId);
            self->_analytics->TrackLoadTimings(self->_root.ApplicationLoadedTime(),
                                               self->_root.ConfigurationLoadedTime(), SecondsSinceStart());
            return Unit();
        })
        .Catch([](const std::exception_ptr& failure) {
            // An exception_ptr can't be looked into directly; rethrowing it gives Guard the
            // original exception.
            engine::Guard("loading of the profile", [&] { std::rethrow_exception(failure); });
            return Unit();
        })
        .Finally([self] {
            // Runs whether the profile was loaded or not, but not before that is settled, because
            // the facts are taken from _meta.
            self->_notifications->Start(
                NotificationFactsOf(*self->_meta, self->_root.PauseService().ApplicationPause()));
        });
}

// A profile that is there but can't be read must neither be lost nor start afresh.
framework::Promise<std::string> GameCtx::ReadProfile() {
    try {
        return _meta->Load();
    } catch (const engine::StorageError& error) {
        engine::Log::Error(error.what());
        // Closing the dialog reads the profile again, and the promise returned here follows that
        // new attempt, so LoadProfile keeps waiting through repeated failures. This covers a
        // StorageError thrown by the call itself; a promise that fails later goes to the Catch in
        // LoadProfile.
        return Make<DialogNoInternet>(_root, START_PROFILE_UNREADABLE)
            ->Open(*this)
            .Then([self = framework::Self(this)](Unit) { return self->ReadProfile(); });
    }
}

// ---- timers ----

IGameCtx::Timer<> GameCtx::StartWaitAct(Action onComplete, float timeout, bool guarantee) {
    return _gameTimers->StartWaitActivity(std::move(onComplete), timeout, guarantee);
}
IGameCtx::Timer<float> GameCtx::StartWaitAct(framework::Callback<void(float)> onComplete, float timeout) {
    return _gameTimers->StartWaitActivity(std::move(onComplete), timeout);
}
IGameCtx::Timer<> GameCtx::StartPulseAct(Action onPulse, float period) {
    return _gameTimers->StartPulseActivity(std::move(onPulse), period);
}
IGameCtx::Timer<float> GameCtx::StartPulseAct(framework::Callback<void(float)> onPulse, float period) {
    return _gameTimers->StartPulseActivity(std::move(onPulse), period);
}
IGameCtx::Timer<> GameCtx::StartRealtimeWaitAct(Action onComplete, float timeout) {
    return _realTimers->StartWaitActivity(std::move(onComplete), timeout, false);
}
IGameCtx::Timer<> GameCtx::StartRealtimePulseAct(Action onPulse, float period) {
    return _realTimers->StartPulseActivity(std::move(onPulse), period);
}

// ---- ads and ratings ----

void GameCtx::ShowAd(framework::Callback<void(bool)> onComplete, const std::string& placement) {
    // The three outcomes below share this ending, so the view is tracked before the caller hears
    // of it. BattlePass counts as success although no ad was shown.
    const auto finish = [self = framework::Self(this), onComplete, placement](AdViewStatus status) {
        self->_analytics->TrackAd(status, placement);
        if (onComplete) onComplete(status == AdViewStatus::Ok || status == AdViewStatus::BattlePass);
    };
    // Asked before _ads is looked at, so a player with ads disabled gets true even when no ad
    // service was made.
    if (_meta->State().BattlePass().AdsDisabled().Get()) {
        finish(AdViewStatus::BattlePass);
    } else if (_ads) {
        _ads->Show(finish);
    } else {
        finish(AdViewStatus::InitializationFailed);
    }
}

bool GameCtx::CanShowRateUs() const {
    const auto& constants = _configuration->Logic().Constants;
    const auto& profile = _meta->State();
    // Both comparisons are strict. Shown at 1000 with a cooldown of 500, the dialog may return
    // from 1501 on, not at 1500; with UnlockRateUsAfterRaid at 2, the highest completed raid index
    // has to be 3.
    return !profile.Rate().GoodRate().Get() &&
           profile.Rate().ShownDialogTimestamp().Get() + constants.RateUsCooldown <
               _meta->Time().Get().Timestamp() &&
           profile.ChaptersProgression().MaximumCompletedRaidIndex().Get() > constants.UnlockRateUsAfterRaid;
}

void GameCtx::UpdateRateUsTimestamp() {
    _meta->Common().SetRateUsLastShowTime(_meta->Time().Get().Timestamp());
}

void GameCtx::OpenRateUsWindow() {
    // Written before the request, so the cooldown begins even if no answer ever comes.
    UpdateRateUsTimestamp();
    engine::Platform::Current().Reviews->Request(framework::Bound(this, [this](bool) {
        engine::Platform::Current().Reviews->Launch([] {});
        _meta->Common().MarkGoodRate();
    }));
}

// ---- the states of the game ----

std::shared_ptr<framework::FsmNode> GameCtx::CreateCtxFsmNode() {
    const auto machine = AFsmNodeCtx::CreateCtxFsmNode();
    _machine = machine;
    return machine;
}

void GameCtx::Load(framework::Action openMainMenu) {
    _profileLoaded.Then([openMainMenu](Unit) { openMainMenu(); });
}

void GameCtx::LoadMainMenu(framework::Callback<void(const MakeMenu&)> onComplete,
                           framework::Callback<void(JourneyStart)> startChapter, framework::Action reload) {
    // Asked again while the scene is still loading, it goes to whoever asked last.
    const bool loading = static_cast<bool>(_openMenu);
    // `onComplete` gets a function that makes the menu and decides whether to call it. That
    // function refers to `view` and `scene` on this stack frame, so it has to be called before
    // `onComplete` returns and must not be stored.
    _openMenu = [this, onComplete, startChapter, reload](MenuView view, MenuScene scene) {
        try {
            onComplete([&] {
                const auto menu = Make<MainMenuCtx>(*this, view, scene, startChapter, reload);
                _menu = menu;
                return menu;
            });
        } catch (const std::exception& error) {
            OfferAgain(std::string("The main menu can't be opened: ") + error.what(), reload);
        }
    };
    if (loading) return;
    for (const char* layout : PageLayouts) engine::Resources::Current().Load<engine::Template>(layout);
    const auto opening =
        _sceneLoader->LoadScene<MainMenuSceneView>(MENU_SCENE_NAME, [this](MenuView view, MenuScene scene) {
            // _openMenu is emptied before the call: a reload asked for during it then starts a new
            // load instead of being taken for one under way. The function taken out lives until
            // the call is over.
            std::exchange(_openMenu, nullptr)(view, std::move(scene));
        });
    if (opening) return;
    // No scene will come to empty it, and left set it would make the next LoadMainMenu return
    // early as if one were loading.
    _openMenu = nullptr;
    OfferAgain("The main menu's scene is missing", reload);
}

void GameCtx::OfferAgain(const std::string& failure, framework::Action again) {
    engine::Log::Error(failure);
    Make<DialogNoInternet>(_root, START_MENU_FAILED)->Open(*this).Then(*this, [again](Unit) { again(); });
}

std::shared_ptr<framework::INodeContext> GameCtx::CreateJourneyCtx(JourneyStart start,
                                                                   framework::Action openMainMenu,
                                                                   JourneyCtx::StartJourney startJourney) {
    auto journey =
        Make<JourneyCtx>(*this, std::move(start), std::move(openMainMenu), std::move(startJourney));
    _journey = journey;
    return journey;
}

}  // namespace game
