#pragma once
#include "framework/promises/Promise.h"
#include "framework/reactive/ReactiveProperty.h"
#include "profile/Award.h"

namespace game {

class AchievementStorageController;
class AchievementsController;
class AnalyticsController;
class BattlePassController;
class CheatsController;
class DailyPacksController;
class DailyQuestsController;
class EventsController;
class ExpeditionsController;
class IMetaState;
class InnkeeperController;
class LadderPacksController;
class LeaderboardsController;
class MetaCommonController;
class MetaContextVersionMigrator;
class MetaCoreController;
class MetaEquipmentController;
class MetaHeroesController;
class MetaShopController;
class MetaStatisticsProvider;
class PlayerComputeState;
class PromotionsController;
class RaidAbilityModController;
class ReactiveTransforms;
class TimeInfo;
class TutorialController;
class WanderingVendorController;
class WishRewardsController;
class WitchController;

// The game between runs: the player's profile, what follows from it, and the operations that change it, by
// feature. See the README.
class IMetaContext : public virtual framework::IDisposable {
public:
    virtual const framework::ReadOnlyProperty<TimeInfo>& Time() const = 0;
    virtual IMetaState& State() const = 0;
    virtual const PlayerComputeState& Player() const = 0;
    virtual ReactiveTransforms& Transforms() const = 0;

    virtual MetaCommonController& Common() const = 0;
    virtual MetaCoreController& Core() const = 0;
    virtual MetaEquipmentController& Equipment() const = 0;
    virtual MetaShopController& Shop() const = 0;
    virtual EventsController& Events() const = 0;
    virtual TutorialController& Tutorial() const = 0;
    virtual MetaHeroesController& Heroes() const = 0;
    virtual AnalyticsController& Analytics() const = 0;
    virtual CheatsController& Cheats() const = 0;
    virtual BattlePassController& BattlePass() const = 0;
    virtual WanderingVendorController& WanderingVendor() const = 0;
    virtual DailyPacksController& DailyPacks() const = 0;
    virtual LadderPacksController& LadderPacks() const = 0;
    virtual WishRewardsController& WishRewards() const = 0;
    virtual RaidAbilityModController& RaidAbilityMod() const = 0;
    virtual MetaContextVersionMigrator& VersionMigrator() const = 0;
    virtual DailyQuestsController& DailyQuests() const = 0;
    virtual PromotionsController& Promotions() const = 0;
    virtual InnkeeperController& Innkeeper() const = 0;
    virtual WitchController& Witch() const = 0;
    virtual LeaderboardsController& Leaderboards() const = 0;
    virtual ExpeditionsController& Expeditions() const = 0;
    virtual AchievementsController& Achievements() const = 0;
    virtual AchievementStorageController& AchievementStorage() const = 0;
    virtual game::MetaStatisticsProvider& MetaStatisticsProvider() const = 0;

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
    // late, or it lay there when a season or a day's quests ended.
    virtual const framework::ReadOnlyProperty<Awards>& Arrived() const = 0;
    virtual void Arrive(const Awards& awards) = 0;
    virtual Awards TakeArrived() = 0;
};

}  // namespace game
