#pragma once

namespace game {

class IAdsState;
class IChaptersProgressionState;
class IChestsState;
class ICurrencyState;
class IEquipmentState;
class IExperienceState;
class IHeroesState;
class IIdleState;
class IInventoryState;
class IRateState;
class ITalentsState;
class ITutorialState;
class IBattlePassState;
class IAnalyticsState;
class IShopState;
class IEventsState;
class IDailyPacksState;
class ILadderPacksState;
class IWishRewardState;
class IPlayerStatsState;
class IPromotionsState;
class IInnkeeperState;
class IWitchState;
class IDailyQuestsState;
class IExpeditionsState;
class IWanderingVendorStateNew;
class ILeaderboardsState;
class IAchievementsState;
class IAchievementStorageState;

// The player's profile as everybody but the controllers of the meta game sees it.
class IMetaState {
public:
    virtual ~IMetaState() = default;

    virtual ICurrencyState& Currency() const = 0;
    virtual IEquipmentState& Equipment() const = 0;
    virtual IInventoryState& Inventory() const = 0;
    virtual IChaptersProgressionState& ChaptersProgression() const = 0;
    virtual IIdleState& Idle() const = 0;
    virtual ITalentsState& Talents() const = 0;
    virtual IChestsState& Chests() const = 0;
    virtual IExperienceState& Experience() const = 0;
    virtual IAdsState& Ads() const = 0;
    virtual ITutorialState& Tutorial() const = 0;
    virtual IHeroesState& Heroes() const = 0;
    virtual IRateState& Rate() const = 0;
    virtual IBattlePassState& BattlePass() const = 0;
    virtual IAnalyticsState& Analytics() const = 0;
    virtual IShopState& Shop() const = 0;
    virtual IEventsState& Events() const = 0;
    virtual IDailyPacksState& DailyPacks() const = 0;
    virtual ILadderPacksState& LadderPacks() const = 0;
    virtual IWishRewardState& WishRewards() const = 0;
    virtual IPlayerStatsState& PlayerStats() const = 0;
    virtual IPromotionsState& Promotions() const = 0;
    virtual IInnkeeperState& Innkeeper() const = 0;
    virtual IWitchState& Witch() const = 0;
    virtual IDailyQuestsState& DailyQuests() const = 0;
    virtual IExpeditionsState& Expeditions() const = 0;
    virtual IWanderingVendorStateNew& WanderingVendorNew() const = 0;
    virtual ILeaderboardsState& Leaderboards() const = 0;
    virtual IAchievementsState& Achievements() const = 0;
    virtual IAchievementStorageState& AchievementStorage() const = 0;
};

}  // namespace game
