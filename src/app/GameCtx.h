/*
 * Declares the object through which the rest of the game reaches its services, timers, ads and
 * rating dialog, and through which the state machine opens the menu and starts runs. The services
 * exist once the constructor has returned, while the profile may still be loading; Load is the way
 * to wait for it. Accessors return references to what this object holds, so callers must not keep
 * them beyond its life. The menu and the run are created later, on demand, and are null until
 * then.
 */
#pragma once
#include "abilities/AbilitiesService.h"
#include "app/FPSCounterService.h"
#include "app/GameNodeFactory.h"
#include "app/WaitSys.h"
#include "app/sdk/SocialService.h"
#include "configuration/view/LoadAssets.h"
#include "framework/fsm/AFsmNodeCtx.h"
#include "framework/services/ResourceLoaderSrv.h"
#include "journey/JourneyCtx.h"
#include "meta/awards/AwardParserService.h"
#include "meta/items/ItemGeneratorService.h"
#include "meta/items/ItemsComparerService.h"
#include "services/GameProgressSaveService.h"
#include "services/ICloudSaveService.h"
#include "services/IGameCtx.h"

namespace game {

// Named without their headers, so code that includes this one doesn't depend on them. Anything
// that needs their members belongs in the .cpp file.
class AdsSys;
class InAppService;
class MainMenuCtx;
class MainMenuSceneView;
class MetaContext;
class ShopService;

// The running game: makes its services, in the order in which they need each other, loads the player's
// profile and opens the main menu. The root context's Game state owns it.
class GameCtx final : public framework::AFsmNodeCtx, public virtual IGameCtx {
public:
    using Configuration = std::shared_ptr<const configuration::GameConfiguration>;
    using Texts = std::shared_ptr<framework::ILocalizationService>;

    // Throws if a service can't be built. `root` is kept as a reference and has to outlive this
    // object.
    GameCtx(IRootCtx& root, Configuration configuration, Texts localization);

    std::int32_t FPS() const override { return _fps.AverageFPS(); }
    IRootCtx& RootCtx() const override { return _root; }
    const configuration::GameConfiguration& GameConfig() const override { return *_configuration; }
    // This and the other accessors that dereference a pointer directly don't check it: they may be
    // used once Build has set the member.
    AudioSystem& Audio() const override { return *_audio; }
    framework::ILocalizationService& LocalizationService() const override { return *_localization; }
    // Defined in the .cpp file, as is ShopService: turning the class into its interface needs the
    // full definition, which isn't known here.
    IMetaContext& MetaContext() const override;
    framework::SceneLoaderSrv& SceneLoaderSrv() const override { return *_sceneLoader; }
    framework::TemplateSpawnerSrv& TemplateSpawnerSrv() const override { return *_templateSpawner; }
    const framework::ResourceLoaderSrv& ResourceLoaderSrv() const override { return _resourceLoader; }
    // Goes through Made, like the other services held by unique_ptr, and throws if it is asked for
    // too early.
    game::AbilitiesService& AbilitiesService() const override { return Made(_abilities); }
    game::ItemGeneratorService& ItemGeneratorService() const override { return Made(_itemGenerator); }
    IShopService& ShopService() const override;
    game::ItemsComparerService& ItemsComparerService() const override { return Made(_itemsComparer); }
    game::AwardParserService& AwardParserService() const override { return Made(_awardParser); }
    WrapperAnalyticsService& Analytics() const override { return *_analytics; }
    game::NotificationSystemService& NotificationSystemService() const override { return *_notifications; }
    const game::GameProgressSaveService& GameProgressSaveService() const override { return _progressSave; }

    Timer<> StartWaitAct(Action onComplete, float timeout, bool guarantee) override;
    Timer<float> StartWaitAct(framework::Callback<void(float)> onComplete, float timeout) override;
    Timer<> StartPulseAct(Action onPulse, float period) override;
    Timer<float> StartPulseAct(framework::Callback<void(float)> onPulse, float period) override;
    // Has no `guarantee` to choose: the realtime wait passes false for it.
    Timer<> StartRealtimeWaitAct(Action onComplete, float timeout) override;
    Timer<> StartRealtimePulseAct(Action onPulse, float period) override;

    // Ask for it after construction: StartAds replaces the property behind this reference when it
    // makes the ad service.
    const framework::ReadOnlyProperty<bool>& AdsAvailable() const override { return _adsAvailable; }
    void ShowAd(framework::Callback<void(bool)> onComplete, const std::string& placement) override;

    bool CanShowRateUs() const override;
    void OpenRateUsWindow() override;
    void UpdateRateUsTimestamp() override;

    // Where in the game the player is: see GameNodeFactory::StateId.
    framework::FsmNode& Machine() const { return *_machine; }
    // Null outside of it.
    const framework::Ref<MainMenuCtx>& Menu() const { return _menu; }
    // Null between runs.
    framework::Ref<JourneyCtx> Journey() const { return _journey; }

    // ---- for the state machine ----
    std::shared_ptr<framework::FsmNode> CreateCtxFsmNode() override;
    // Once the player's profile is there.
    void Load(framework::Action openMainMenu);
    using MakeMenu = framework::Callback<std::shared_ptr<framework::INodeContext>()>;
    // `onComplete` may make the menu when its scene has been loaded; if it doesn't, the scene goes again.
    void LoadMainMenu(framework::Callback<void(const MakeMenu&)> onComplete,
                      framework::Callback<void(JourneyStart)> startChapter, framework::Action reload);
    // Remembers the new run for Journey() and returns it to the caller, whose scope takes it in.
    // Exceptions from making the run pass through to JourneyScope, which handles them.
    std::shared_ptr<framework::INodeContext> CreateJourneyCtx(JourneyStart start,
                                                              framework::Action openMainMenu,
                                                              JourneyCtx::StartJourney startJourney);
    // Neither menu nor run may end under the splash: tells the player, who tries again.
    void OfferAgain(const std::string& failure, framework::Action again);

private:
    // During Build some services are handed functions or this object before others exist. The
    // check turns a call that comes too early into an error that can be caught. A const unique_ptr
    // still gives a mutable T, which is what the const accessors return.
    template <class T>
    static T& Made(const std::unique_ptr<T>& service) {
        if (!service) throw engine::GameError("A service of the game was used before its turn");
        return *service;
    }

    framework::AFsmNodeFactory& FsmNodeFactory() override { return _fsmNodeFactory; }
    void StartAds();
    void StartIncidentReports();
    void Build();
    framework::Promise<> LoadProfile();
    framework::Promise<std::string> ReadProfile();
    void FollowFrames();
    void LoadAhead();
    void TellWhetherItSaves();

    IRootCtx& _root;
    Configuration _configuration;
    Texts _localization;
    SocialService _social;
    FPSCounterService _fps;
    // MetaContext gets a reference to it. Being declared before _meta, it is destroyed after that
    // member.
    EmptyCloudSaveService _cloudSave;
    game::GameProgressSaveService _progressSave;
    framework::ResourceLoaderSrv _resourceLoader;

    std::shared_ptr<AudioSystem> _audio;
    framework::Ref<WrapperAnalyticsService> _analytics;
    framework::Ref<InAppService> _inApp;
    framework::Ref<game::ShopService> _shop;
    framework::Ref<game::NotificationSystemService> _notifications;
    std::unique_ptr<game::AwardParserService> _awardParser;
    framework::Ref<AdsSys> _ads;  // null when the rules don't say whose ads
    // Begins as a property of its own, so that AdsAvailable has something to return when no ad
    // service is made.
    framework::ReadOnlyProperty<bool> _adsAvailable = framework::ReactiveProperty<bool>();
    framework::Ref<game::MetaContext> _meta;
    std::unique_ptr<game::ItemsComparerService> _itemsComparer;
    std::unique_ptr<game::ItemGeneratorService> _itemGenerator;
    framework::Ref<framework::SceneLoaderSrv> _sceneLoader;
    framework::Ref<framework::TemplateSpawnerSrv> _templateSpawner;
    framework::Ref<WaitSys> _gameTimers, _realTimers;
    std::unique_ptr<game::AbilitiesService> _abilities;
    // Constructed with *this before Build has made a service, so its constructor may keep the
    // reference but must not use the services.
    GameNodeFactory _fsmNodeFactory;
    // Set by CreateCtxFsmNode. Machine() dereferences it unchecked, so it must not be called
    // earlier.
    framework::Ref<framework::FsmNode> _machine;
    // Set while the menu is being opened. The work of the frames tests it for null, since frames
    // may pass before there is a menu.
    framework::Ref<MainMenuCtx> _menu;
    using MenuView = engine::Handle<MainMenuSceneView>;
    using MenuScene = std::shared_ptr<framework::IDisposable>;
    // Being set is also the sign that a load is under way: LoadMainMenu then replaces the function
    // and doesn't load the scene a second time.
    framework::Callback<void(MenuView, MenuScene)> _openMenu;  // while its scene is loading
    framework::Ref<JourneyCtx> _journey;
    bool _toldOfRefusal = false;                            // the player knows that nothing can be saved
    // No value means that the list hasn't been made yet; an empty list means that nothing is left
    // to load.
    std::optional<configuration::AssetLoads> _aheadOfRuns;  // what is still to be loaded
    // Pending until the constructor puts the promise of LoadProfile in its place.
    framework::Promise<> _profileLoaded = framework::Pending<>();
};

}  // namespace game
