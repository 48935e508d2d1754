/*
 * Declares the object that owns the clock, the profile and the controllers, and fixes the order in
 * which they are made. It has two sides: the methods of IMetaContext for the rest of the game, and
 * a second group that gives controllers the door, the changeable profile, the keeper and the
 * rules. Load must come before the profile's values mean anything, OnUpdate then moves the clock
 * on, and Dispose makes the last save. Controllers are only declared here, so a change in one of
 * them doesn't recompile everyone who includes this header.
 */
#pragma once
#include <string>

#include "framework/lifetime/ADisposable.h"
#include "meta/GameClock.h"
#include "meta/IMetaContext.h"
#include "meta/ProfileDoor.h"
#include "profile/ProfileServices.h"

namespace game {

class ICloudSaveService;
class IGameCtx;
class MetaState;
class PlayerComputeState;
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
    const PlayerComputeState& Player() const override;
    ReactiveTransforms& Transforms() const override { return *_transforms; }

    MetaCommonController& Common() const override;
    MetaCoreController& Core() const override;
    MetaEquipmentController& Equipment() const override;
    MetaShopController& Shop() const override;
    EventsController& Events() const override;
    TutorialController& Tutorial() const override;
    MetaHeroesController& Heroes() const override;
    AnalyticsController& Analytics() const override;
    CheatsController& Cheats() const override;
    BattlePassController& BattlePass() const override;
    WanderingVendorController& WanderingVendor() const override;
    DailyPacksController& DailyPacks() const override;
    LadderPacksController& LadderPacks() const override;
    WishRewardsController& WishRewards() const override;
    RaidAbilityModController& RaidAbilityMod() const override;
    MetaContextVersionMigrator& VersionMigrator() const override;
    DailyQuestsController& DailyQuests() const override;
    PromotionsController& Promotions() const override;
    InnkeeperController& Innkeeper() const override;
    WitchController& Witch() const override;
    LeaderboardsController& Leaderboards() const override;
    ExpeditionsController& Expeditions() const override;
    AchievementsController& Achievements() const override;
    AchievementStorageController& AchievementStorage() const override;
    // Needs the namespace because the method has the name of the class it returns.
    game::MetaStatisticsProvider& MetaStatisticsProvider() const override;

    framework::Promise<bool> Save() override;
    void WhenSaved(framework::Action action) override;
    void AddTimeOffset(std::int64_t seconds) override { _clock.AddOffset(seconds); }

    void StoreLevelUpAfterCore(bool increased) override { _levelIncreased = increased; }
    // Reads and clears in one step, so a level up is reported once.
    bool CheckLevelUpAfterCore() override { return std::exchange(_levelIncreased, false); }
    void StoreAwardsAfterCore(const Awards& awards) override;
    // Leaves an empty list behind, so the same awards are not shown twice.
    Awards CheckAwardsAfterCore() override { return std::exchange(_awardsAfterCore, {}); }

    const framework::ReadOnlyProperty<Awards>& Arrived() const override { return _arrived; }
    void Arrive(const Awards& awards) override;
    Awards TakeArrived() override;

    // Gives the player's id.
    framework::Promise<std::string> Load();
    void OnUpdate() { _clock.Update(); }

    void Dispose() override;

    // ---- for the controllers
    ProfileDoor& Door() { return _door; }
    // Change it within an operation of the door: outside one, nothing refreshes the derived values
    // or asks for a save.
    MetaState& Profile() const;
    ProfileKeeper& Keeper() const { return *_profile; }
    const configuration::LogicalConfiguration& Rules() const { return _services.Rules; }
    IGameCtx& Game() const { return _game; }

private:
    struct Controllers;

    ProfileServices MakeServices();
    // Does nothing until the profile is loaded.
    void Refresh();
    void OnLoaded();

    // The order of these members matters: each is initialised after those above it, and several
    // are built from them.
    IGameCtx& _game;
    GameClock _clock;
    ClockHistory _clockHistory;
    framework::ReadOnlyProperty<bool> _away;  // the player looks elsewhere; the profile has been saved then
    // The keeper writes into this while it is being made, so it must stand before _profile.
    ProfileServices _services;
    framework::Ref<ProfileKeeper> _profile;
    ProfileDoor _door;
    std::unique_ptr<PlayerComputeState> _player;
    std::unique_ptr<Controllers> _controllers;
    std::unique_ptr<ReactiveTransforms> _transforms;
    bool _levelIncreased = false;
    // Holds the last list that wasn't empty, not a sum of several.
    Awards _awardsAfterCore;
    // Not part of the MetaState, so a save doesn't store this list.
    framework::ReactiveProperty<Awards> _arrived;
};

}  // namespace game
