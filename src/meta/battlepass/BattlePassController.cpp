/*
 * Sells the battle pass and hands out what it brings. A purchase has two halves: a Buy method
 * checks the status and passes the product to StorePurchases under an operation name, and the
 * handler that the constructor registered under the same name changes the pass. Rewards and steps
 * for gems need no store and run within Do, which refuses first and changes the profile
 * afterwards. Start adds a subscription to the current pass, through which the leftovers of a
 * season are given.
 */
#include "meta/battlepass/BattlePassController.h"

#include <algorithm>

#include "configuration/constants/Constants.h"
#include "meta/MetaContext.h"
#include "meta/common/MetaCommonController.h"
#include "meta/shop/MetaShopController.h"
#include "meta/shop/StorePurchases.h"
#include "profile/MetaState.h"
#include "profile/battlepass/BattlePassState.h"
#include "services/analytics/WrapperAnalyticsService.h"

namespace game {

using namespace configuration::Constants;

BattlePassController::BattlePassController(MetaContext& meta, StorePurchases& purchases)
    : AMetaController(meta), _purchases(purchases) {
    // Registers what a purchase gives and what analytics hear of it. Both get the season from the
    // note, so they don't depend on which pass is current when the handler runs. The handler keeps
    // its own copies of `give` and `tell`, because it outlives this constructor; it also keeps
    // `this`, so the controller has to live as long as the handler can be called.
    const auto sell = [&](const char* operation, auto give, auto tell) {
        purchases.Register(operation, [this, give, tell](const PurchaseNote& note, const Awards&) {
            Tell([tell, season = note.Row](WrapperAnalyticsService& to) { tell(to, season); });
            return give(*Profile.BattlePass, note.Row);
        });
    };
    // Shared by the direct purchase and the upgrade, which differ just in what analytics are told.
    // OnAdvancedBuy makes the change; the PassAward describes it, and AwardGiver adds nothing for
    // one.
    const auto giveAdvanced = [](BattlePassState& pass, const std::string&) {
        pass.OnAdvancedBuy();
        return Awards{PassAward{true}};
    };
    using To = WrapperAnalyticsService;
    const auto bought = [](To& to, const std::string& season) { to.TrackBattlePassPurchased(season, true); };
    sell(
        "battle-pass",
        [](BattlePassState& pass, const std::string&) {
            pass.OnBuy();
            return Awards{PassAward{}};
        },
        bought);
    sell("battle-pass-advanced", giveAdvanced, bought);
    sell("battle-pass-upgrade", giveAdvanced,
         [](To& to, const std::string& season) { to.TrackBattlePassUpgraded(season); });
    sell(
        "battle-pass-seasons",
        [this](BattlePassState& pass, const std::string& season) {
            pass.OnNextAdvancedBuy(season);
            return OpenChests();
        },
        [](To& to, const std::string& season) { to.TrackBattlePassNextSeasonsPurchased(season); });
}

void BattlePassController::Start() {
    Profile.BattlePass->CurrentBattlePass().Subscribe(Meta, [this](auto*) { HandOver(); });
}

// As an operation also when there is nothing: what the pass gives elsewhere has changed.
void BattlePassController::HandOver() {
    // Taking and giving stand in one Do, so the same operation covers both: what is taken from the
    // old season can't be separated from what the player gets for it.
    Meta.Arrive(Do([&] {
        const Awards left = AddUp(Meta.Common().GetAwards(Profile.BattlePass->TakeLeftBehind()));
        return left.empty() ? left : Meta.Common().ProcessAwards(left, AssetSource::BATTLE_PASS);
    }));
}

// A refusal turns into an empty list. The seasons have been credited by then, so their handler
// goes on without chest items.
Awards BattlePassController::OpenChests() {
    const auto chests = Meta.Shop().OpenObsidianChestsPack(true);
    return chests ? *chests : Awards();
}

// Empty when there is no current pass. Purchases and analytics both use this name.
std::string BattlePassController::Season() const {
    const auto* season = Profile.BattlePass->CurrentBattlePass().Get();
    return season ? season->Name : "";
}

// ---- for money

Later<Awards> BattlePassController::Buy(const char* operation, const std::string& product) {
    // The operation must be one of the names registered in the constructor, since it ties the
    // purchase to its handler.
    return _purchases.Buy({product, operation, Season(), {}});
}

// Takes a pointer to a field instead of the product itself, so the current pass is read after the
// checks. This relies on a status being there whenever a current pass is. A status other than
// Default means that the player has a pass already.
Later<Awards> BattlePassController::BuyFirst(const char* operation, std::string Pass::*product) {
    const auto status = Profile.BattlePass->Status().Get();
    if (!status) return Now<Awards>(Refusal::Unavailable);
    if (*status != BattlePassStatus::Default) return Now<Awards>(Refusal::AlreadyDone);
    return Buy(operation, Profile.BattlePass->CurrentBattlePass().Get()->*product);
}

Later<Awards> BattlePassController::BuyBattlePass() { return BuyFirst("battle-pass", &Pass::InnAppForOpen); }

Later<Awards> BattlePassController::BuyAdvancedBattlePass() {
    return BuyFirst("battle-pass-advanced", &Pass::InnAppForAdvanced);
}

Later<Awards> BattlePassController::UpgradeToAdvanced() {
    const auto status = Profile.BattlePass->Status().Get();
    // An empty status equals neither value, so without a season this falls through to Unavailable,
    // as it does for a player who has no pass to upgrade.
    if (status == BattlePassStatus::Advanced) return Now<Awards>(Refusal::AlreadyDone);
    if (status != BattlePassStatus::Normal) return Now<Awards>(Refusal::Unavailable);
    return Buy("battle-pass-upgrade", Profile.BattlePass->CurrentBattlePass().Get()->InnAppForUpgrade);
}

Later<Awards> BattlePassController::BuyNextSeasons() {
    const auto status = Profile.BattlePass->Status().Get();
    // Later seasons are sold to owners of a pass, Normal or Advanced alike.
    if (!status || *status == BattlePassStatus::Default) return Now<Awards>(Refusal::Unavailable);
    if (Profile.BattlePass->HasNextSeasons()) return Now<Awards>(Refusal::AlreadyDone);
    return Buy("battle-pass-seasons", Profile.BattlePass->CurrentBattlePass().Get()->InnAppForNextSeasons);
}

// ---- rewards

Result<Awards> BattlePassController::TakeReward(BattlePassReward& reward) {
    return Do([&]() -> Result<Awards> {
        auto& pass = *Profile.BattlePass;
        // Compares addresses, not contents: the reward has to be one of the objects held by the
        // current steps. An equal one from elsewhere is refused as Unknown before its state is
        // read.
        const bool isKnown = std::ranges::any_of(
            pass.Steps(), [&](auto& step) { return &step->Free() == &reward || &step->Paid() == &reward; });
        if (!isKnown) return Refusal::Unknown;
        if (!pass.Available().Get() || !reward.Available().Get()) return Refusal::Unavailable;
        // Marks the reward as taken before anything is given; the false of a second attempt ends
        // here, so it can't be paid out twice.
        if (!pass.Take(reward)) return Refusal::AlreadyDone;
        TellOfReward(reward.Index());
        return Meta.Common().ProcessAwards({Meta.Common().GetAward(reward.Award())},
                                           AssetSource::BATTLE_PASS);
    });
}

void BattlePassController::TellOfReward(int32_t level) {
    // Starts from the level itself, so `last` is never below it and the share sent stays at 1 or
    // less for positive levels. With steps up to 40, level 30 sends 0.75, and level 40 sends 1 and
    // the completion too.
    int32_t last = level;
    for (const auto& step : Profile.BattlePass->Steps()) last = std::max(last, step->Level());
    Tell([=, season = Season(), bought = Profile.BattlePass->Purchased().Get()](auto& to) {
        to.TrackBattlePassReward(season, bought, level, last,
                                 static_cast<float>(level) / static_cast<float>(last), level == last);
        if (level == last) to.TrackBattlePassCompleted(season, bought);
    });
}

Result<Awards> BattlePassController::TakeInfiniteStep() {
    return Do([&]() -> Result<Awards> {
        auto& pass = *Profile.BattlePass;
        if (!pass.Available().Get() || pass.InfiniteStepsAvailable().Get() < 1) return Refusal::Unavailable;
        // Uses up one step for each award: with three available, it takes three calls to get them
        // all.
        pass.OnInfiniteStepTaken();
        const Award award = Meta.Common().GetAward(pass.CurrentBattlePass().Get()->InfiniteStepReward);
        return Meta.Common().ProcessAwards({award}, AssetSource::BATTLE_PASS);
    });
}

Result<> BattlePassController::BuyCurrentStep() {
    return Do([&]() -> Result<> {
        auto& pass = *Profile.BattlePass;
        if (!pass.Available().Get()) return Refusal::Unavailable;
        const auto next =
            std::ranges::find_if(pass.Steps(), [](auto& step) { return step->NextToUnlock().Get(); });
        if (next == pass.Steps().end()) return Refusal::AlreadyDone;
        const int32_t cost = (*next)->UnlockCost();
        // The payment comes before any change to the pass, so when there isn't enough the refusal
        // can be returned as it is, with nothing to undo.
        const auto paid = Meta.Common().WithdrawHard(cost, HardCurrencyConsumers::BATTLE_PASS_STEP);
        if (!paid) return paid;
        const auto level = pass.LevelInformation().Get();
        Tell([=, season = Season(), bought = pass.Purchased().Get()](auto& to) {
            to.TrackBattlePassBuyStep(season, bought, level.Level, cost);
        });
        // The step isn't unlocked directly: the missing kills are credited, and the pass moves on
        // as if they had been made. With 50 required and 20 made, it adds 30. `level` was read
        // before this, so analytics get the level at which the player paid.
        pass.AddMobsKilled(level.MobsRequired - level.MobsKilled);
        return {};
    });
}

}  // namespace game
