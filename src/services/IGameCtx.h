#pragma once
#include <string>

#include "framework/lifetime/Lent.h"
#include "framework/nodes/IContext.h"
#include "framework/operations/IOperation.h"
#include "framework/reactive/ReactiveProperty.h"

namespace configuration {
class GameConfiguration;
}
namespace framework {
class ILocalizationService;
class ResourceLoaderSrv;
class SceneLoaderSrv;
class TemplateSpawnerSrv;
}  // namespace framework

namespace game {

class AbilitiesService;
class AudioSystem;
class AwardParserService;
class GameProgressSaveService;
class IMetaContext;
class IRootCtx;
class IShopService;
class ItemGeneratorService;
class ItemsComparerService;
class NotificationSystemService;
class WrapperAnalyticsService;

// The services of the running game, for every context below it: main menu, journey, level, dialogs. See
// GameCtx. A service that is asked for while the game context is still being built, before its turn, throws a
// GameError.
class IGameCtx : public virtual framework::IContext {
public:
    using Action = framework::Action;
    template <class... Args>
    using Timer = framework::Lent<framework::IOperation<Args...>>;

    virtual std::int32_t FPS() const = 0;  // average of the last frames
    virtual IRootCtx& RootCtx() const = 0;
    virtual const configuration::GameConfiguration& GameConfig() const = 0;
    virtual AudioSystem& Audio() const = 0;
    virtual framework::ILocalizationService& LocalizationService() const = 0;
    virtual IMetaContext& MetaContext() const = 0;
    virtual framework::SceneLoaderSrv& SceneLoaderSrv() const = 0;
    virtual framework::TemplateSpawnerSrv& TemplateSpawnerSrv() const = 0;
    virtual const framework::ResourceLoaderSrv& ResourceLoaderSrv() const = 0;
    virtual game::AbilitiesService& AbilitiesService() const = 0;
    virtual game::ItemGeneratorService& ItemGeneratorService() const = 0;
    virtual IShopService& ShopService() const = 0;
    virtual game::ItemsComparerService& ItemsComparerService() const = 0;
    virtual game::AwardParserService& AwardParserService() const = 0;
    virtual WrapperAnalyticsService& Analytics() const = 0;
    virtual game::NotificationSystemService& NotificationSystemService() const = 0;
    virtual const game::GameProgressSaveService& GameProgressSaveService() const = 0;

    // Timers in seconds; disposing the handle ends one. Those with a number are told the time left when they
    // fire: 0 or below, how late it is. Game time stands still while paused. With `guarantee` a wait that is
    // ended early calls back at that moment.
    virtual Timer<> StartWaitAct(Action onComplete, float timeout, bool guarantee = false) = 0;
    virtual Timer<float> StartWaitAct(framework::Callback<void(float)> onComplete, float timeout) = 0;
    virtual Timer<> StartPulseAct(Action onPulse, float period) = 0;
    virtual Timer<float> StartPulseAct(framework::Callback<void(float)> onPulse, float period) = 0;
    virtual Timer<> StartRealtimeWaitAct(Action onComplete, float timeout) = 0;
    virtual Timer<> StartRealtimePulseAct(Action onPulse, float period) = 0;

    // Whether a film is ready to be watched for a reward.
    virtual const framework::ReadOnlyProperty<bool>& AdsAvailable() const = 0;
    // `onComplete` is told whether the reward is due. A film that gives no answer brings none; should it have
    // been watched all the same, `onComplete` is called once more. Placements: Constants::AdPlacements.
    virtual void ShowAd(framework::Callback<void(bool)> onComplete, const std::string& placement) = 0;

    // Whether the player may be asked to rate the game now.
    virtual bool CanShowRateUs() const = 0;
    virtual void OpenRateUsWindow() = 0;
    // The player has been asked now.
    virtual void UpdateRateUsTimestamp() = 0;
};

}  // namespace game
