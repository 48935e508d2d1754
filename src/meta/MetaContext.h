#pragma once
#include <string>

#include "framework/lifetime/ADisposable.h"
#include "meta/GameClock.h"
#include "meta/IMetaContext.h"
#include "meta/StandInControllers.h"
#include "profile/ProfileServices.h"

namespace game {

class ICloudSaveService;
class IGameCtx;
class ProfileKeeper;

// Makes the clock, the profile and the controllers that change it. The game context owns it, loads it once
// and updates it every frame. The profile is saved when the player looks away and when the game ends.
class MetaContext final : public framework::ADisposable, public virtual IMetaContext {
public:
    // Both must outlive it.
    MetaContext(IGameCtx& game, ICloudSaveService& cloudSave);
    ~MetaContext() override;

    const framework::ReadOnlyProperty<TimeInfo>& Time() const override { return _clock.Time(); }
    IMetaState& State() const override;
    IMetaCommonController& Common() const override { return *_common; }
    IDailyQuestsController& DailyQuests() const override { return *_dailyQuests; }
    IAnalyticsController& Analytics() const override { return *_analytics; }
    ReactiveTransforms& Transforms() const override { return *_transforms; }
    const IPlayerComputeState& Player() const override { Missing(); }
    IMetaCoreController& Core() const override { Missing(); }
    IMetaEquipmentController& Equipment() const override { Missing(); }
    IMetaShopController& Shop() const override { Missing(); }
    IEventsController& Events() const override { Missing(); }
    ITutorialController& Tutorial() const override { Missing(); }
    IMetaHeroesController& Heroes() const override { Missing(); }
    IMetaCheatsController& Cheats() const override { Missing(); }
    IBattlePassController& BattlePass() const override { Missing(); }
    IWanderingVendorController& WanderingVendor() const override { Missing(); }
    IDailyPacksController& DailyPacks() const override { Missing(); }
    ILadderPacksController& LadderPacks() const override { Missing(); }
    IWishRewardsController& WishRewards() const override { Missing(); }
    IIRaidAbilityModController& RaidAbilityMod() const override { Missing(); }
    IMetaContextVersionMigrator& VersionMigrator() const override { Missing(); }
    IPromotionsController& Promotions() const override { Missing(); }
    IInnkeeperController& Innkeeper() const override { Missing(); }
    IWitchController& Witch() const override { Missing(); }
    ILeaderboardsController& Leaderboards() const override { Missing(); }
    IExpeditionsController& Expeditions() const override { Missing(); }
    IAchievementsController& Achievements() const override { Missing(); }
    IAchievementStorageController& AchievementStorage() const override { Missing(); }
    IMetaStatisticsProvider& MetaStatisticsProvider() const override { Missing(); }

    framework::Promise<bool> Save() override;
    void AddTimeOffset(std::int64_t seconds) override { _clock.AddOffset(seconds); }

    void StoreLevelUpAfterCore(bool increased) override { _levelIncreased = increased; }
    bool CheckLevelUpAfterCore() override { return std::exchange(_levelIncreased, false); }
    void StoreAwardsAfterCore(const Awards& awards) override;
    Awards CheckAwardsAfterCore() override { return std::exchange(_awardsAfterCore, {}); }

    // Gives the player's id.
    framework::Promise<std::string> Load();
    void OnUpdate() { _clock.Update(); }

    void Dispose() override;

private:
    ProfileServices MakeServices();
    void PayForTalents(std::int32_t levels);

    IGameCtx& _game;
    GameClock _clock;
    framework::ReadOnlyProperty<bool> _away;  // the player looks elsewhere; the profile has been saved then
    ProfileServices _services;
    framework::Ref<ProfileKeeper> _profile;
    std::unique_ptr<IMetaCommonController> _common;
    std::unique_ptr<IDailyQuestsController> _dailyQuests;
    std::unique_ptr<IAnalyticsController> _analytics;
    std::unique_ptr<ReactiveTransforms> _transforms;
    bool _levelIncreased = false;
    Awards _awardsAfterCore;
};

}  // namespace game
