/*
 * Builds the game's state between runs and keeps it consistent. The constructor makes the clock,
 * the profile keeper, the door and then the controllers, which reach each other through this
 * object. Load restores the profile, and OnLoaded then starts the features that depend on it, one
 * after another. A change made through the door ends in Refresh, which works out the derived
 * values again before the keeper writes the profile. Awards that nobody waits for collect in one
 * reactive list until TakeArrived empties it.
 */
#include "meta/MetaContext.h"

#include <algorithm>

#include "configuration/GameConfiguration.h"
#include "configuration/application/PauseService.h"
#include "engine/services/Platform.h"
#include "meta/ProfileKeeper.h"
#include "meta/ReactiveTransforms.h"
#include "meta/achievements/AchievementStorageController.h"
#include "meta/achievements/AchievementsController.h"
#include "meta/achievements/AchievementsCounterService.h"
#include "meta/analytics/AnalyticsController.h"
#include "meta/awards/AwardParserService.h"
#include "meta/battlepass/BattlePassController.h"
#include "meta/common/MetaCommonController.h"
#include "meta/debug/CheatsController.h"
#include "meta/debug/MetaContextVersionMigrator.h"
#include "meta/events/EventsController.h"
#include "meta/expeditions/ExpeditionsController.h"
#include "meta/heroes/MetaHeroesController.h"
#include "meta/items/ItemGeneratorService.h"
#include "meta/items/MetaEquipmentController.h"
#include "meta/journey/MetaCoreController.h"
#include "meta/journey/RaidAbilityModController.h"
#include "meta/leagues/LeaderboardsController.h"
#include "meta/player/PlayerComputeState.h"
#include "meta/quests/DailyQuestsController.h"
#include "meta/shop/DailyPacksController.h"
#include "meta/shop/LadderPacksController.h"
#include "meta/shop/MetaShopController.h"
#include "meta/shop/PromotionsController.h"
#include "meta/shop/StorePurchases.h"
#include "meta/shop/WanderingVendorController.h"
#include "meta/shop/WishRewardsController.h"
#include "meta/statistics/MetaStatisticsProvider.h"
#include "meta/tavern/InnkeeperController.h"
#include "meta/tavern/WitchController.h"
#include "meta/tutorial/TutorialController.h"
#include "profile/MetaState.h"
#include "profile/items/EquipmentState.h"
#include "profile/items/InventoryState.h"
#include "profile/progress/JourneysState.h"
#include "services/IGameCtx.h"
#include "services/IRootCtx.h"
#include "services/IShopService.h"

namespace game {
namespace {

engine::Platform& Device() { return engine::Platform::Current(); }

}  // namespace

// One for each feature. They find each other through the meta context.
struct MetaContext::Controllers {
    // The profile, the door and the player exist already, but _controllers is still unset while
    // this runs: a controller may keep the meta context here but must not ask it for another
    // controller. Members are initialised in the order of their declaration below, whatever the
    // order of this list.
    explicit Controllers(MetaContext& meta)
        : Purchases(meta.Add(framework::Make<StorePurchases>(meta))),
          Common(meta),
          MetaStatisticsProvider(meta),
          AchievementCounters(meta.Profile()),
          Core(meta),
          Equipment(meta),
          Shop(meta, *Purchases),
          Events(meta),
          Tutorial(meta),
          Heroes(meta, *Purchases),
          Analytics(meta),
          Cheats(meta),
          BattlePass(meta, *Purchases),
          WanderingVendor(meta, *Purchases),
          DailyPacks(meta, *Purchases),
          LadderPacks(meta, *Purchases),
          WishRewards(meta),
          RaidAbilityMod(meta),
          VersionMigrator(meta),
          DailyQuests(meta),
          Promotions(meta, *Purchases),
          Innkeeper(meta),
          Witch(meta),
          Leaderboards(meta),
          Expeditions(meta),
          Achievements(meta),
          AchievementStorage(meta) {}

    // Stands first because the shop, the heroes, the battle pass, the vendor, the packs and the
    // promotions are handed a reference to it when they are made.
    framework::Ref<StorePurchases> Purchases;
    MetaCommonController Common;
    // The member has the same name as its type and hides it in this struct, hence the namespace in
    // front.
    game::MetaStatisticsProvider MetaStatisticsProvider;
    // Works on the profile itself, not on the meta context, so the profile must be there before
    // the controllers are made.
    AchievementsCounterService AchievementCounters;
    MetaCoreController Core;
    MetaEquipmentController Equipment;
    MetaShopController Shop;
    EventsController Events;
    TutorialController Tutorial;
    MetaHeroesController Heroes;
    AnalyticsController Analytics;
    CheatsController Cheats;
    BattlePassController BattlePass;
    WanderingVendorController WanderingVendor;
    DailyPacksController DailyPacks;
    LadderPacksController LadderPacks;
    WishRewardsController WishRewards;
    RaidAbilityModController RaidAbilityMod;
    MetaContextVersionMigrator VersionMigrator;
    DailyQuestsController DailyQuests;
    PromotionsController Promotions;
    InnkeeperController Innkeeper;
    WitchController Witch;
    LeaderboardsController Leaderboards;
    ExpeditionsController Expeditions;
    AchievementsController Achievements;
    AchievementStorageController AchievementStorage;
};

// Members start in the order of the header: the services need the clocks, the keeper needs the
// services, the controllers need the keeper. The door's two actions look up what they use when
// they are called, so the door can be made before the player and the controllers that Refresh
// reads.
MetaContext::MetaContext(IGameCtx& game, ICloudSaveService& cloudSave)
    : _game(game),
      _clock(*Device().Clock, Device().Calendar, Device().Memory),
      _clockHistory(_clock.Time()),
      _away(game.RootCtx().PauseService().ApplicationPause()),
      _services(MakeServices()),
      _profile(Add(framework::Make<ProfileKeeper>(_services, cloudSave))),
      _door([this] { Refresh(); }, [this] { _profile->Save(); }),
      _player(std::make_unique<PlayerComputeState>()),
      _controllers(std::make_unique<Controllers>(*this)),
      _transforms(std::make_unique<ReactiveTransforms>(*this)) {
    // The keeper has put its own Save here, and this replaces it. A save wanted within an
    // operation now waits for the end of that operation and doesn't write a half-made change.
    _services.Save = [this] { _door.Save(); };
    // Saves at once when the player looks away, since the system may end a program in the
    // background without asking. On the way back it saves again only if the disk refused the last
    // time.
    _away.SubscribeChanges(*this, [this](bool away) {
        if (away || _profile->IsRefused()) _profile->Save();
    });
}

// Defined here, where Controllers, PlayerComputeState and ReactiveTransforms are complete types:
// the unique_ptrs in the header couldn't delete them otherwise.
MetaContext::~MetaContext() = default;

// While everything is still there: what was bought is confirmed when it is saved.
void MetaContext::Dispose() {
    // Not needed on a second call, nor while the player is away, because going away has saved
    // already. It must come before the base class disposes of the keeper.
    if (!IsDisposed() && !_away.Get()) _profile->Save();
    ADisposable::Dispose();
}

// What the parts of the profile ask for, they ask when everything is made.
ProfileServices MetaContext::MakeServices() {
    // Runs before the keeper and the controllers exist. The lambdas therefore look up their
    // controller when they are called, and none of them may be called before the constructor has
    // made the controllers. Loaded and Save get their real values later, from the keeper and from
    // the constructor.
    return {
        .Rules = _game.GameConfig().Logic(),
        .Device = *Device().Clock,
        .Calendar = Device().Calendar,
        .Random = *Device().Random,
        .Memory = Device().Memory,
        .Clock = _clockHistory,
        .Time = _clock.Time(),
        .Today = _clock.Today(),
        .AdsAvailable = _game.AdsAvailable(),
        .Loaded = framework::Pending<>(),
        .Save = {},
        .CountQuestAction = [this](auto action, auto count) { DailyQuests().AddToParam(action, count); },
        .GenerateMaterial = [this] { return _game.ItemGeneratorService().GenerateMaterial(); },
        .MigrateToTalentsV2 =
            [this](auto levels) { _controllers->VersionMigrator.MigrateToTalentsV2(levels); },
        .GenerateItem = [this](auto& request) -> std::optional<ItemAward> {
            const auto item = _game.ItemGeneratorService().GenerateItem(request);
            // Having no item to give is an ordinary answer; the caller gets an empty optional and
            // must check for it.
            if (!item) return std::nullopt;
            return ItemAward{item->Configuration().Name, item->Rarity().Get()};
        },
        .GetAward = [this](auto& text) { return Common().GetAward(text); },
        .TakeQuestReward =
            [this](auto& reward) {
                // Nobody waits for this reward, so it joins the list of what has arrived. If
                // TakeReward gives nothing, the list stays as it is.
                if (const auto taken = DailyQuests().TakeReward(reward.Name)) Arrive(*taken);
            },
        .GetCondition = [this](auto& condition) { return MetaStatisticsProvider().GetCondition(condition); },
        .GetCurrentCohortInApp =
            [this](auto& product) { return _game.ShopService().GetCurrentCohortInApp(product); },
        .GetRequired = [](auto& achievement,
                          auto& step) { return AchievementsCounterService::Required(achievement, step); },
        .GetHave = [this](auto& achievement,
                          auto& step) { return _controllers->AchievementCounters.Have(achievement, step); },
    };
}

// ---- loading and saving

framework::Promise<std::string> MetaContext::Load() {
    // If the cloud answers at once, restoring and starting both happen inside this operation and
    // share its refresh and its save. If it answers later, this operation has ended, and the inner
    // DoUnsaved holds together what OnLoaded changes.
    return _door.DoUnsaved([this] {  // whatever it changes is saved once
        _profile->Load();
        return _profile->Loaded().Then([self = framework::Self(this)](auto&) {
            self->_door.DoUnsaved([&] { self->OnLoaded(); });
            return self->_profile->State().UserId();
        });
    });
}

// Each for itself: a bad row of the rules that stops one must not keep from the player what he has paid for.
void MetaContext::OnLoaded() {
    using engine::Guard;
    // Refresh returned early as long as the profile was not loaded, so this is the first one that
    // has an effect.
    Guard("start", [this] { Refresh(); });  // how much energy fits is known before it fills up
    // What ended while the game was closed has ended from the first frame on.
    Guard("start of the clock", [this] { _clock.Tell(); });
    // The door refreshes only when the outermost operation ends. Without this call the steps below
    // would work with values derived before the clock told of the time that has passed.
    Guard("start", [this] { Refresh(); });
    Guard("start of the statistics", [this] { _controllers->MetaStatisticsProvider.Reset(); });
    Guard("start of the store", [this] { _controllers->Purchases->Start(); });
    Guard("start of the season", [this] { _controllers->BattlePass.Start(); });
    Guard("quests that have left", [this] { DailyQuests().HandOver(); });
    // The program ended before the player had taken what he earned.
    Guard("loot that waits", [this] { Core().ProcessJourneyRewards(false); });
    // A level reward that is still due is reported by the next CheckLevelUpAfterCore, as if the
    // journey had just ended.
    _levelIncreased = Profile().Journeys->IsLevelRewardDue();
}

// Asks the keeper and not the door: the action waits only while the last save stands refused, not
// for the end of a running operation.
void MetaContext::WhenSaved(framework::Action action) { _profile->WhenSaved(std::move(action)); }

// Goes past the door, so even within an operation it writes at once. The promise is already
// resolved when the caller gets it.
framework::Promise<bool> MetaContext::Save() { return framework::Promise<bool>::Resolved(_profile->Save()); }

// ---- what follows from the profile

void MetaContext::Refresh() {
    // Until then the profile holds the defaults of a new player, and nothing is derived from them.
    if (_profile->Loaded().IsPending()) return;
    MetaState& profile = Profile();
    _player->Update(profile, Rules(), _game.AbilitiesService());

    const auto& equipment = _controllers->Equipment;
    // True as soon as one equipped item passes both checks, false when there are none. One item
    // that passes only the first check and another that passes only the second leave it false.
    profile.Equipment->SetCanAnyItemBeUpgraded(
        std::ranges::any_of(profile.Equipment->Items(), [&](auto& item) {
            return equipment.CanUpgradeItem(*item) && equipment.HaveResourcesToUpgradeItem(*item);
        }));
    // Goes through the items in the inventory but asks the equipment whether it has a place for
    // the type of each.
    profile.Equipment->SetCanAnyItemBeEquipped(std::ranges::any_of(
        profile.Inventory->Items(),
        [&](auto& item) { return profile.Equipment->HasPlaceFor(item->Configuration().Type); }));
    profile.Equipment->SetAnyItemCanBeFused(equipment.CanAnyItemBeFused());
}

void MetaContext::StoreAwardsAfterCore(const Awards& awards) {
    // An empty list is ignored, so a journey without awards doesn't wipe out those not shown yet.
    // Any other list replaces the stored one: after two awards and then a list of one, only that
    // one is left.
    if (!awards.empty()) _awardsAfterCore = awards;
}

// Builds the whole list in a copy and sets it once, so listeners hear of one change and not of one
// for each award. New awards go to the end and equal ones are not merged: two waiting and three
// new make five. An empty list changes nothing.
void MetaContext::Arrive(const Awards& awards) {
    if (awards.empty()) return;
    Awards all = _arrived.Get();
    all.insert(all.end(), awards.begin(), awards.end());
    _arrived.Set(std::move(all));
}

// The list is empty afterwards and a second call gives nothing, so the caller must show or keep
// what it gets.
Awards MetaContext::TakeArrived() {
    Awards all = _arrived.Get();
    _arrived.Set({});
    return all;
}

// ---- the parts

IMetaState& MetaContext::State() const { return _profile->State().View(); }
// The profile that operations change, while State gives out its view.
MetaState& MetaContext::Profile() const { return _profile->State(); }
// Follows the profile only at a refresh: within an operation it still shows the values from before
// the change.
const PlayerComputeState& MetaContext::Player() const { return *_player; }

// This and the getters below hand out members of _controllers. The references stay valid as long
// as the meta context exists, and none may be asked for while the controllers are still being
// made.
MetaCommonController& MetaContext::Common() const { return _controllers->Common; }
MetaCoreController& MetaContext::Core() const { return _controllers->Core; }
MetaEquipmentController& MetaContext::Equipment() const { return _controllers->Equipment; }
MetaShopController& MetaContext::Shop() const { return _controllers->Shop; }
EventsController& MetaContext::Events() const { return _controllers->Events; }
TutorialController& MetaContext::Tutorial() const { return _controllers->Tutorial; }
MetaHeroesController& MetaContext::Heroes() const { return _controllers->Heroes; }
AnalyticsController& MetaContext::Analytics() const { return _controllers->Analytics; }
CheatsController& MetaContext::Cheats() const { return _controllers->Cheats; }
BattlePassController& MetaContext::BattlePass() const { return _controllers->BattlePass; }
WanderingVendorController& MetaContext::WanderingVendor() const { return _controllers->WanderingVendor; }
DailyPacksController& MetaContext::DailyPacks() const { return _controllers->DailyPacks; }
LadderPacksController& MetaContext::LadderPacks() const { return _controllers->LadderPacks; }
WishRewardsController& MetaContext::WishRewards() const { return _controllers->WishRewards; }
RaidAbilityModController& MetaContext::RaidAbilityMod() const { return _controllers->RaidAbilityMod; }
MetaContextVersionMigrator& MetaContext::VersionMigrator() const { return _controllers->VersionMigrator; }
DailyQuestsController& MetaContext::DailyQuests() const { return _controllers->DailyQuests; }
PromotionsController& MetaContext::Promotions() const { return _controllers->Promotions; }
InnkeeperController& MetaContext::Innkeeper() const { return _controllers->Innkeeper; }
WitchController& MetaContext::Witch() const { return _controllers->Witch; }
LeaderboardsController& MetaContext::Leaderboards() const { return _controllers->Leaderboards; }
ExpeditionsController& MetaContext::Expeditions() const { return _controllers->Expeditions; }
AchievementsController& MetaContext::Achievements() const { return _controllers->Achievements; }
AchievementStorageController& MetaContext::AchievementStorage() const {
    return _controllers->AchievementStorage;
}
game::MetaStatisticsProvider& MetaContext::MetaStatisticsProvider() const {
    return _controllers->MetaStatisticsProvider;
}

}  // namespace game
