/*
 * Gives rewards, takes payments, and starts and commits runs, wrapping changes to the profile in
 * Do or DoUnsaved. Operations with conditions check them first, so a refusal comes before anything
 * is given. Gifts go through an AwardGiver that carries the source, offer and film flag; payments
 * check the cost, take it from the currency or inventory state and report it through Tell.
 * Operations nest: buying a talent calls WithdrawSoft inside its own Do, and the inner DoUnsaved
 * leaves the saving to the outer one. Rewards for films are checked once the film is over, as the
 * state may have changed meanwhile.
 */
#include "meta/common/MetaCommonController.h"

#include "configuration/ConfigurationExtensions.h"
#include "configuration/constants/Constants.h"
#include "configuration/rules/GoalKinds.h"
#include "configuration/rules/LogicalConfiguration.h"
#include "configuration/rules/RowKey.h"
#include "engine/core/Numbers.h"
#include "meta/MetaContext.h"
#include "meta/achievements/AchievementStorageController.h"
#include "meta/analytics/AnalyticsController.h"
#include "meta/awards/AwardParserService.h"
#include "meta/common/AwardGiver.h"
#include "meta/journey/JourneyCommit.h"
#include "meta/quests/DailyQuestsController.h"
#include "profile/MetaState.h"
#include "profile/chapters/ChaptersProgressionState.h"
#include "profile/currency/CurrencyState.h"
#include "profile/currency/ExperienceState.h"
#include "profile/idle/IdleState.h"
#include "profile/items/InventoryState.h"
#include "profile/progress/AdsState.h"
#include "profile/progress/JourneysState.h"
#include "profile/progress/RateState.h"
#include "profile/progress/TutorialState.h"
#include "profile/talents/TalentsState.h"
#include "services/IGameCtx.h"
#include "services/NotificationSystemService.h"
#include "services/analytics/WrapperAnalyticsService.h"

namespace game {

using namespace configuration::Constants;
using configuration::DQParameterAmount;
using configuration::RowKey;
using Analytics = WrapperAnalyticsService;

namespace {

// The same things, as many as `count` makes of their number.
template <class F>
Awards Recounted(const Awards& awards, F count) {
    // Works on copies, so the list passed in stays as it was. Kinds of award without a Count keep
    // their value; those for which CountOf finds zero or less are left out of the result.
    Awards counted;
    for (Award award : awards) {
        const auto change = [&count](auto& one) {
            if constexpr (requires { one.Count; }) one.Count = count(one.Count);
        };
        std::visit(change, award);
        if (CountOf(award) > 0) counted.push_back(std::move(award));
    }
    return counted;
}

}  // namespace

// ---- rewards and energy

Later<Awards> MetaCommonController::CollectTimeReward(bool withAd) {
    if (!withAd) return Now(TakeTimeReward(false));
    // The reward hangs on this answer and not on the film's callback itself. `Then` is attached
    // before ShowAd is called, so the first answer takes the reward, multiplied or plain.
    const framework::Pending<bool> watched;
    const auto given = std::make_shared<Awards>();  // without the film's factor
    const auto answer = watched.Then([this, given](bool isWatched) {
        const auto taken = TakeTimeReward(isWatched);
        // Only a plain reward that was really given is remembered. After a refusal or a multiplied
        // reward `given` stays empty, and a late film finds nothing to add to.
        if (taken && !isWatched) *given = *taken;
        return taken;
    });
    ShowAd(AdPlacements::TIME_REWARD, [this, given, watched](bool isWatched) {
        // When this callback is the one that settles the answer, the reward has been handled
        // above. Going on takes both an answer settled earlier and a film watched to the end.
        if (watched.Resolve(isWatched) || !isWatched) return;
        // The film gave no answer in time, but was watched: the rest of what it brings is still due.
        const Awards rest =
            Recounted(std::exchange(*given, {}), [this](int32_t count) { return WithFilm(count) - count; });
        // The exchange has emptied `given`, so another late callback would add nothing. With a
        // factor of 3, 100 coins paid at first leave 300 - 100 = 200 to give here; with a factor
        // of 1 the rest is 0 and Recounted drops it.
        Meta.Arrive(Do([&] { return ProcessAwards(rest, AssetSource::TIME_REWARD, "", true); }));
    });
    return answer;
}

// The full reward and the late rest share this rounding, so the plain count plus the rest is
// exactly what a film watched in time brings. A factor of 1.5 turns 10 into 15, with a rest of 5.
int32_t MetaCommonController::WithFilm(int32_t count) const {
    return engine::Round(Rules.Constants.TimeRewardAdMultiplier * static_cast<float>(count));
}

Result<Awards> MetaCommonController::TakeTimeReward(bool watched) {
    return Do([&]() -> Result<Awards> {
        // Asked inside the operation, after any film, because the reward may no longer be
        // available when the film ends.
        if (!Profile.Idle->TimeRewardAvailable().Get()) return Refusal::Unavailable;
        return GiveTimeReward(watched);
    });
}

Awards MetaCommonController::GiveTimeReward(bool watched) {
    // `reward` refers to live state, so its counts are copied into `gathered` before
    // ResetTimeReward is called.
    const auto& reward = Profile.Idle->TimeReward();
    Awards gathered{SoftCurrencyAward{reward.Soft().Get()}};
    for (const auto& material : reward.Materials())
        gathered.push_back(MaterialAward{material->Material(), material->Count().Get()});
    const Awards given =
        Recounted(gathered, [&](int32_t count) { return watched ? WithFilm(count) : count; });
    // The counts are multiplied by now; `watched` only tags them as such for the giver.
    AwardGiver giver(Meta, {AssetSource::TIME_REWARD, "", watched});
    for (const Award& award : given) giver.Give(award);
    Profile.Idle->ResetTimeReward();
    Meta.DailyQuests().IncrementParameter(DQParameterAmount::TIMEREWARDS_TAKEN);
    Tell([this](auto&) { Meta.Game().NotificationSystemService().RefreshTimeReward(); });
    return given;
}

Result<> MetaCommonController::PurchaseEnergyPack() {
    return DoUnsaved([&]() -> Result<> {
        const auto paid =
            WithdrawHard(Rules.Constants.HardEnergyPackCost, HardCurrencyConsumers::ENERGY_PACK);
        // A refused payment is returned as it is, and no energy is added.
        if (paid) Profile.Idle->AddEnergy(Rules.Constants.HardEnergyPackSize);
        return paid;
    });
}

Later<> MetaCommonController::WatchAdForEnergyPack() {
    // Asked before the film, so that nobody watches it for nothing, and again after it, because
    // the last pack may have gone while it played.
    if (Profile.Ads->AvailableAdEnergyPacks() < 1) return Now(Refusal::NoneLeft);
    const auto given = AfterAd(AdPlacements::ENERGY_PACK, [this]() -> Result<Awards> {
        if (Profile.Ads->AvailableAdEnergyPacks() < 1) return Refusal::NoneLeft;
        Profile.Ads->CommitEnergyPackGrantedForAd();
        Profile.Idle->AddEnergy(Rules.Constants.AdEnergyPackSize);
        return Awards{EnergyAward{Rules.Constants.AdEnergyPackSize}};
    });
    // The caller learns only whether it worked; the list of awards ends here.
    return given.Then([](const Result<Awards>& energy) { return energy.Done(); });
}

Result<Awards> MetaCommonController::CollectStageReward(StageRewardState& reward) {
    return Do([&]() -> Result<Awards> {
        // Collected is asked first, so a reward taken before is refused as AlreadyDone, whatever
        // Available says.
        if (reward.Collected().Get()) return Refusal::AlreadyDone;
        if (!reward.Available().Get()) return Refusal::Unavailable;
        // Marking the reward and paying it out share one Do, so neither is an operation without
        // the other.
        Profile.ChaptersProgression->CollectSetReward(reward);
        return ProcessAwards(GetAwards(AwardTextsOf(reward.Configuration())), AssetSource::STAGE_REWARD);
    });
}

// ---- journeys

Result<> MetaCommonController::StartJourney(Text chapter, configuration::GameDifficulty difficulty) {
    return DoUnsaved([&]() -> Result<> {
        // No chapter has rooms for it.
        if (difficulty == configuration::GameDifficulty::Nightmare) return Refusal::Unavailable;
        const auto* raid = configuration::FindRaid(Rules, chapter);
        if (!raid) return Refusal::Unknown;
        // Energy is taken last, when nothing else can refuse: an unknown chapter or a refused
        // difficulty costs none.
        if (!Profile.Idle->WithdrawEnergy(raid->EnergyRequired)) return Refusal::NotEnoughEnergy;
        return {};
    });
}

// Gives back the figure that StartJourney takes, read from the rules again. It doesn't check that
// energy was taken, so call it once for a start that fell through. An unknown chapter changes
// nothing.
void MetaCommonController::ReturnEnergy(Text chapter) {
    const auto* raid = configuration::FindRaid(Rules, chapter);
    if (raid) Do([&] { Profile.Idle->ReturnEnergy(raid->EnergyRequired); });
}

Result<JourneyCompletionResults> MetaCommonController::CommitCompletedJourney(const CompletedJourney& run) {
    return Do([&] { return JourneyCommit(Meta, run).Commit(); });
}

bool MetaCommonController::IsCommitted(Text runId) const { return Profile.Journeys->IsCommitted(runId); }

void MetaCommonController::SelectRaid(Text name) {
    Do([&] { Profile.ChaptersProgression->SelectChapter(name); });
}

void MetaCommonController::SelectDifficulty(configuration::GameDifficulty difficulty) {
    Do([&] { Profile.ChaptersProgression->SelectDifficulty(difficulty); });
}

void MetaCommonController::WelcomeUnlocks(const Awards& gifts) {
    // With no unlock waiting, the gifts aren't given. Otherwise the gifts and the reset of the
    // fresh chapter form one operation.
    if (!Profile.ChaptersProgression->UnlockedRaids().Get()) return;
    Do([&] {
        ProcessAwards(gifts, configuration::Constants::AssetSource::EVENT);
        Profile.ChaptersProgression->ResetFreshlyAvailableChapter();
    });
}

// ---- talents

Result<configuration::Talent> MetaCommonController::GetNextTalent() const {
    const auto& talents = *Profile.Talents;
    const auto next = talents.PreviewNextTalent();
    // The order decides which refusal is told: a player short of both level and coins gets
    // LevelTooLow. AlreadyDone means that there is nothing left to raise.
    if (!next || !talents.IncreaseAvailable().Get()) return Refusal::AlreadyDone;
    if (Profile.Experience->Level().Get() < talents.LevelRequired().Get()) return Refusal::LevelTooLow;
    if (Profile.Currency->Soft().Get() < talents.Cost().Get()) return Refusal::NotEnoughCoins;
    return *next;
}

Result<configuration::Talent> MetaCommonController::BuyTalent() {
    return Do([&]() -> Result<configuration::Talent> {
        const auto next = GetNextTalent();
        if (!next) return next;
        // GetNextTalent has just compared the coins with this same cost, so the result isn't
        // looked at here. The cost is read before IncreaseTalent, which moves the talents on. New
        // conditions for buying belong in GetNextTalent, so that the preview and the purchase
        // agree.
        WithdrawSoft(Profile.Talents->Cost().Get(), SoftCurrencyConsumers::TALENT);
        Profile.Talents->IncreaseTalent();
        Profile.Tutorial->Reach(TutorialStep::TutorialTalentAcquired);
        Meta.DailyQuests().IncrementParameter(DQParameterAmount::TALENT_UPGRADE);
        Meta.Analytics().OnTalentReceived(*next);
        return next;
    });
}

void MetaCommonController::IncreaseTalentForce() {
    DoUnsaved([&] { Profile.Talents->IncreaseTalentForce(); });
}

int32_t MetaCommonController::AddTalentLevel(configuration::Talent talent) {
    return DoUnsaved([&] { return Profile.Talents->AddTalentLevel(talent); });
}

int32_t MetaCommonController::RemoveTalentLevel(configuration::Talent talent) {
    return DoUnsaved([&] { return Profile.Talents->RemoveTalentLevel(talent); });
}

// ---- rating

void MetaCommonController::SetRateUsLastShowTime(int64_t timestamp) {
    Do([&] { Profile.Rate->SetTimestamp(timestamp); });
}

void MetaCommonController::MarkGoodRate() {
    Do([&] { Profile.Rate->MarkGoodRate(); });
}

// ---- awards

Award MetaCommonController::GetAward(Text text) const { return Meta.Game().AwardParserService().Parse(text); }

Awards MetaCommonController::GetAwards(const std::vector<std::string>& texts) const {
    Awards awards;
    for (const auto& text : texts) awards.push_back(GetAward(text));
    return awards;
}

bool MetaCommonController::CanGive(const Awards& awards) const {
    // The tags are empty because this giver is only asked and gives nothing. For an empty list the
    // answer is true.
    const AwardGiver giver(Meta, {});
    return std::ranges::all_of(awards, [&](const Award& award) { return giver.CanGive(award); });
}

Awards MetaCommonController::ProcessAwards(const Awards& awards, Text source, Text offer, bool adMultiplier) {
    return Do([&] {
        AwardGiver giver(Meta, {source, offer, adMultiplier});
        Awards given;
        for (const Award& award : awards) {
            // One award can come back as several parts, so `given` may differ in length from
            // `awards`. Show the player this result and not the list passed in.
            for (auto& part : giver.Give(award)) given.push_back(std::move(part));
        }
        // Taken once after the whole list, so that it reflects all the awards together.
        Meta.Analytics().TrackSnapshot();
        return given;
    });
}

void MetaCommonController::AddHardCurrency(int32_t amount, Text source, Text offer) {
    // Goes straight to the giver: unlike ProcessAwards, this takes no analytics snapshot and
    // doesn't tell what was given.
    Do([&] { AwardGiver(Meta, {source, offer, false}).Give(HardCurrencyAward{amount}); });
}

void MetaCommonController::AddSoftCurrency(int32_t amount, Text source, Text offer, bool adMultiplier) {
    Do([&] { AwardGiver(Meta, {source, offer, adMultiplier}).Give(SoftCurrencyAward{amount}); });
}

void MetaCommonController::ReceiveItem(std::shared_ptr<Item> item, Text source, Text offer) {
    // Unlike the two currency methods above, this leaves saving to the operation that brings the
    // item.
    DoUnsaved([&] { AwardGiver(Meta, {source, offer, false}).Give(item); });
}

// ---- payments

Result<> MetaCommonController::WithdrawHard(int32_t cost, Text consumer) {
    return DoUnsaved([&]() -> Result<> {
        // A negative cost is refused before the currency state is asked, however much the player
        // has.
        if (cost < 0 || !Profile.Currency->WithdrawHard(cost)) return Refusal::NotEnoughGems;
        Meta.DailyQuests().AddToParam(DQParameterAmount::HARD_CURRRENCY, cost);
        // `balance` is read here, right after the payment, and `=` copies the text of `consumer`,
        // not the reference. The report thus holds its own values, whenever it is run.
        Tell([=, balance = Profile.Currency->Hard().Get()](Analytics& to) {
            to.TrackHardCurrencySpend(cost, balance, consumer);
        });
        return {};
    });
}

Result<> MetaCommonController::WithdrawSoft(int32_t cost, Text consumer) {
    return DoUnsaved([&]() -> Result<> {
        if (cost < 0 || !Profile.Currency->WithdrawSoft(cost)) return Refusal::NotEnoughCoins;
        // Coins spent count towards achievements, while gems spent count towards the daily quests.
        Meta.AchievementStorage().TrackSoftSpend(cost);
        Tell([=, balance = Profile.Currency->Soft().Get()](Analytics& to) {
            to.TrackSoftCurrencySpend(cost, balance, consumer);
        });
        return {};
    });
}

// Shared by materials, hides and potions. The caller passes the pockets, the method that takes and
// the method that reports; all three must be of the same kind, and the compiler can't tell a
// mix-up, since the method signatures are alike.
template <class TPocket>
Result<> MetaCommonController::WithdrawFrom(const Pockets<TPocket>& pockets, Text thing, int32_t cost,
                                            Text consumer, void (InventoryState::*take)(Text, int32_t),
                                            void (Analytics::*track)(Text, int32_t, int32_t, Text)) {
    return DoUnsaved([&]() -> Result<> {
        const std::string name = RowKey(thing);
        const auto* pocket = pockets.Find(name);
        // A thing without a pocket is refused even at a cost of 0. With 5 held, a cost of 5 passes
        // and 6 is refused.
        if (!pocket || cost < 0 || (*pocket)->Count().Get() < cost) return Refusal::NotEnoughMaterials;
        // Worked out before the withdrawal, so the pocket isn't read once the inventory has
        // changed: 5 held and 2 paid report 3 left.
        const int32_t left = (*pocket)->Count().Get() - cost;
        ((*Profile.Inventory).*take)(name, cost);
        Tell([=](Analytics& to) { (to.*track)(name, cost, left, consumer); });
        return {};
    });
}

Result<> MetaCommonController::WithdrawMaterials(Text material, int32_t cost, Text consumer) {
    return WithdrawFrom(Profile.Inventory->Materials(), material, cost, consumer,
                        &InventoryState::WithdrawMaterial, &Analytics::TrackMaterialsSpend);
}

Result<> MetaCommonController::WithdrawHides(Text hide, int32_t cost, Text consumer) {
    return WithdrawFrom(Profile.Inventory->Hides(), hide, cost, consumer, &InventoryState::WithdrawHide,
                        &Analytics::TrackHidesSpend);
}

Result<> MetaCommonController::WithdrawPotions(Text potion, int32_t cost, Text consumer) {
    return WithdrawFrom(Profile.Inventory->Potions(), potion, cost, consumer,
                        &InventoryState::WithdrawPotions, &Analytics::TrackPotionsSpend);
}

Result<> MetaCommonController::WithdrawTokens(int32_t cost, Text consumer) {
    return DoUnsaved([&]() -> Result<> {
        const int32_t left = Profile.Inventory->Tokens().Get() - cost;
        // RemoveTokens is called without looking at an outcome, so the balance must be checked
        // here. Paying 10 out of 10 leaves 0 and is allowed; paying 11 would leave -1.
        if (cost < 0 || left < 0) return Refusal::NotEnoughTokens;
        Profile.Inventory->RemoveTokens(cost);
        Tell([=](Analytics& to) { to.TrackTokenSpend(cost, left, consumer); });
        return {};
    });
}

}  // namespace game
