#pragma once
#include "framework/promises/Promise.h"
#include "framework/reactive/ReactiveProperty.h"
#include "profile/Award.h"

namespace game {

class IAchievementStorageController;
class IAchievementsController;
class IAnalyticsController;
class IBattlePassController;
class IDailyPacksController;
class IDailyQuestsController;
class IEventsController;
class IExpeditionsController;
class IIRaidAbilityModController;
class IInnkeeperController;
class ILadderPacksController;
class ILeaderboardsController;
class IMetaCheatsController;
class IMetaCommonController;
class IMetaContextVersionMigrator;
class IMetaCoreController;
class IMetaEquipmentController;
class IMetaHeroesController;
class IMetaShopController;
class IMetaState;
class IMetaStatisticsProvider;
class IPlayerComputeState;
class IPromotionsController;
class ITutorialController;
class IWanderingVendorController;
class IWishRewardsController;
class IWitchController;
class ReactiveTransforms;
class TimeInfo;

// The game between runs: the player's profile, what follows from it, and the operations that change it, by
// feature. See the README.
class IMetaContext : public virtual framework::IDisposable {
public:
    virtual const framework::ReadOnlyProperty<TimeInfo>& Time() const = 0;
    virtual IMetaState& State() const = 0;
    virtual const IPlayerComputeState& Player() const = 0;
    virtual ReactiveTransforms& Transforms() const = 0;

    virtual IMetaCommonController& Common() const = 0;
    virtual IMetaCoreController& Core() const = 0;
    virtual IMetaEquipmentController& Equipment() const = 0;
    virtual IMetaShopController& Shop() const = 0;
    virtual IEventsController& Events() const = 0;
    virtual ITutorialController& Tutorial() const = 0;
    virtual IMetaHeroesController& Heroes() const = 0;
    virtual IAnalyticsController& Analytics() const = 0;
    virtual IMetaCheatsController& Cheats() const = 0;
    virtual IBattlePassController& BattlePass() const = 0;
    virtual IWanderingVendorController& WanderingVendor() const = 0;
    virtual IDailyPacksController& DailyPacks() const = 0;
    virtual ILadderPacksController& LadderPacks() const = 0;
    virtual IWishRewardsController& WishRewards() const = 0;
    virtual IIRaidAbilityModController& RaidAbilityMod() const = 0;
    virtual IMetaContextVersionMigrator& VersionMigrator() const = 0;
    virtual IDailyQuestsController& DailyQuests() const = 0;
    virtual IPromotionsController& Promotions() const = 0;
    virtual IInnkeeperController& Innkeeper() const = 0;
    virtual IWitchController& Witch() const = 0;
    virtual ILeaderboardsController& Leaderboards() const = 0;
    virtual IExpeditionsController& Expeditions() const = 0;
    virtual IAchievementsController& Achievements() const = 0;
    virtual IAchievementStorageController& AchievementStorage() const = 0;
    virtual IMetaStatisticsProvider& MetaStatisticsProvider() const = 0;

    // Done when it returns; false when the disk refused.
    virtual framework::Promise<bool> Save() = 0;
    // Runs it when all that operations have saved until now is on the disk: at once, or after the next save
    // that the disk doesn't refuse.
    virtual void WhenSaved(framework::Action action) = 0;
    // Moves the game's clock for good.
    virtual void AddTimeOffset(std::int64_t seconds) = 0;

    // What the end of a journey leaves for the main screen to show. Checking clears it.
    virtual void StoreLevelUpAfterCore(bool increased) = 0;
    virtual bool CheckLevelUpAfterCore() = 0;
    virtual void StoreAwardsAfterCore(const Awards& awards) = 0;
    virtual Awards CheckAwardsAfterCore() = 0;

    // What the player has got since the last TakeArrived without waiting for it: the store or a film was
    // late.
    virtual const framework::ReadOnlyProperty<Awards>& Arrived() const = 0;
    virtual Awards TakeArrived() = 0;
};

}  // namespace game
