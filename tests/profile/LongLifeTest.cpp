// A player of many months who closes the game at any moment.
#include <gmock/gmock.h>

#include <set>

#include "configuration/rules/GoalKinds.h"
#include "engine/core/Json.h"
#include "profile/TestProfile.h"
#include "profile/achievements/AchievementStorageState.h"
#include "profile/achievements/AchievementsState.h"
#include "profile/battlepass/BattlePassState.h"
#include "profile/chapters/ChaptersProgressionState.h"
#include "profile/chests/ChestsState.h"
#include "profile/currency/CurrencyState.h"
#include "profile/currency/ExperienceState.h"
#include "profile/events/EventsState.h"
#include "profile/expeditions/ExpeditionsState.h"
#include "profile/heroes/HeroesState.h"
#include "profile/idle/IdleState.h"
#include "profile/items/EquipmentState.h"
#include "profile/items/InventoryState.h"
#include "profile/leagues/LeaderboardsState.h"
#include "profile/packs/DailyPacksState.h"
#include "profile/packs/LadderPacksState.h"
#include "profile/progress/AdsState.h"
#include "profile/progress/RaidAbilityModState.h"
#include "profile/progress/TutorialState.h"
#include "profile/promotions/PromotionsState.h"
#include "profile/quests/DailyQuestsState.h"
#include "profile/shop/ShopState.h"
#include "profile/statistics/AnalyticsState.h"
#include "profile/talents/TalentsState.h"
#include "profile/tavern/InnkeeperState.h"
#include "profile/vendor/WanderingVendorStateNew.h"
#include "profile/wishes/WishRewardState.h"

namespace game {
namespace {

using configuration::DQParameterAmount;
using configuration::GameDifficulty;
using configuration::ItemRarity;

// A simulated player that keeps its own books beside the real profile: _coins, _items and
// FreePacks follow what each action should have changed, and the profile must agree with them.
// Every choice comes from _random, so one seed gives one sequence of choices and a failure can be
// repeated.
class Life {
public:
    explicit Life(uint64_t seed) : _random(seed) {}

    // Plays until the profile's clock has passed the given days. The loop also stops at the first
    // failed expectation, because every later restart would probably report the same damage again.
    void Live(int64_t days) {
        const int64_t end = _profile.Now() + days * Day;
        while (_profile.Now() < end && !testing::Test::HasFailure()) {
            // About half the pauses are under ten minutes, the others under twelve hours, so a
            // step takes some three hours on average. That makes about eight steps a day, and no
            // local day passes without one.
            _profile.Advance(Pick(2) ? Pick(600) : Pick(12 * 3600));
            Act();
            TakeFreePacks();
            if (Pick(10) == 0) Restart();
        }
        // The totals below are read after one more restart, so they test what was saved and
        // loaded, not only what was in memory.
        Restart();
        EXPECT_EQ(_profile->Currency->Soft().Get(), _coins);
        // Equip moves items between inventory and equipment, so only the sum of the two is fixed.
        EXPECT_EQ(_profile->Inventory->Items().Count() + _profile->Equipment->Items().size(), _items);
    }

    // The clock is wrong for a while.
    void SetClockWrong() {
        // The first flag covers only the wrong days and is cleared below. The second stays set for
        // the rest of this player's life, since Restart must go on allowing for what the wrong
        // days left behind.
        _clockIsWrong = _clockWasWrong = true;
        const int64_t right = _profile.Now();
        // Up to 1094 days, forward or back. Zero is possible too and then means no error at all.
        const int64_t wrong = (Pick(2) ? 1 : -1) * Pick(3 * 365) * Day;
        _profile.Advance(wrong);
        for (int i = 0; i < 5; ++i) {
            Act();
            TakeFreePacks();
            _profile.Advance(Pick(Day));
            if (Pick(2)) Restart();
        }
        // Returns to the exact moment before the error, so the five wrong visits use up no real
        // time. After an error forward the clock runs backward here.
        _profile.AdvanceTo(right);
        _clockIsWrong = false;
    }

    // Somebody or something has changed the file: one number or text in it is any other.
    void DamageFile() {
        // Negative, zero, both ends of 32 bits, a number that only 64 bits can hold, and no number
        // at all.
        static const std::string numbers[] = {
            "-1", "0", "1", "2147483647", "-2147483648", "9000000000000000000", "null"};
        std::string file = _profile.Saved();
        const auto isNumber = [](char c) { return std::isdigit(c) || c == '-'; };
        // Starts at a random character and walks back to the first character of a number. In
        // "a":-12 a start at the 2 passes the 1 and stops at the minus, which follows the colon.
        // The test for the beginning comes first, so at[-1] is not read there.
        auto at = file.begin() + Pick(static_cast<int64_t>(file.size()));
        while (at != file.begin() && !(isNumber(*at) && std::string(":,[").find(at[-1]) != std::string::npos))
            --at;
        // Takes in only digits and minus signs: of 1.5 just the 1 is replaced, and the rest stays
        // behind the new number.
        const auto end = std::find_if_not(at, file.end(), isNumber);
        file.replace(at, end, numbers[Pick(std::size(numbers))]);
        MetaSnapshot damaged;
        try {
            engine::ReadJson(file, damaged, [](auto&) {});
        } catch (const engine::GameError&) {
            return;  // unreadable as a whole
        }
        // No totals are compared from here on, because the changed number may be the coins
        // themselves. The damaged profile only has to bear five more actions without an exception.
        _profile.Restart(damaged);
        for (int i = 0; i < 5; ++i) {
            _profile.Advance(Pick(Day));
            Act();
        }
    }

    // Appears in the failure message and shows the test that the player really did restart often.
    int Restarts = 0;
    std::set<std::string> FreePacks;  // with the period for which each was taken

private:
    // Gives 0 to count - 1, so it can serve as an index. The count must be positive and fit into
    // 32 bits.
    int32_t Pick(int64_t count) { return _random.Range(0, static_cast<int32_t>(count)); }
    template <class T>
    auto& Any(const std::vector<T>& list) {
        // The lists hold pointers, and the result is the object behind one of them. An empty list
        // has nothing to pick, so callers look first where a list can be empty.
        return *list[static_cast<std::size_t>(Pick(static_cast<int64_t>(list.size())))];
    }

    // Storing, starting again and storing once more must give the same data. What a start may
    // rightly change, such as the season, is settled by an extra start before the first of the two
    // snapshots is taken.
    void Restart() {
        ++Restarts;
        // Only a start notices that another season has begun.
        if (_clockWasWrong || _profile->BattlePass->EndsIn().Get() == 0) _profile.Restart();
        const MetaSnapshot before = _profile->Store();
        _profile.Restart();
        const MetaSnapshot after = _profile->Store();
        // Goes through the members by their type description, so a part added to MetaSnapshot is
        // compared without a change here. Comparing part by part as text lets the message name the
        // one that differs.
        for (const auto& part : engine::TypeOf<MetaSnapshot>().As<engine::RecordInfo>().members) {
            const auto text = [&part](const MetaSnapshot& of) {
                return engine::ToText(part.In(&of), part.type());
            };
            EXPECT_EQ(text(after), text(before)) << part.name << " changed by restart " << Restarts << ", at "
                                                 << _profile.Calendar.ToText(_profile.Now());
        }
    }

    // Takes whatever is free in the daily and weekly packs and buys every open step of the ladder.
    // Each free pack is noted with the end of its period, so a second one in the same period shows
    // up as a duplicate.
    void TakeFreePacks() {
        const auto take = [this](const std::string& name, int64_t end) {
            // The same pack in a later period has another end and so another key. On wrong days
            // the condition is true before insert is reached, so those packs leave no trace in
            // FreePacks.
            const std::string once = name + " until " + _profile.Calendar.ToText(end);
            // On wrong days the game remembers only the latest.
            EXPECT_TRUE(_clockIsWrong || FreePacks.insert(once).second) << once;
        };
        for (const auto* packs : {&_profile->DailyPacks->Daily(), &_profile->DailyPacks->Weekly()}) {
            for (const auto& pack : packs->Current().Items()) {
                if (!pack->IsFree() || pack->Purchased().Get()) continue;
                const std::string name = pack->Configuration().Name;
                // ResetsIn of a rotation is used as the moment of the change itself. The one of
                // the ladder counts the seconds left, which is why the current time is added to it
                // further down.
                take(name, packs->ResetsIn().Get());
                _profile->DailyPacks->SetPurchasedStatus(name, true);
            }
        }
        // Goes over a copy, so the loop holds even if a purchase changes the list.
        for (const auto& pack : std::vector(_profile->LadderPacks->Packs().Items())) {
            if (!pack->Available().Get() || pack->Locked().Get() || pack->Purchased().Get()) continue;
            const std::string name = pack->Configuration().Name;
            // Paid steps are bought as well, since the steps behind them stay locked otherwise,
            // but only free ones must be unique within their period.
            if (pack->Configuration().IsFree)
                take(name, _profile.Now() + _profile->LadderPacks->ResetsIn().Get());
            _profile->LadderPacks->SetPurchasedStatus(name, true);
        }
    }

    // Does one of 28 things, mostly without asking whether it makes sense now: a hero may not be
    // owned, or an expedition may end that never began. The state has to cope with such calls.
    void Act() {
        // Fetched anew for each action, so no reference is carried over a restart.
        MetaState& state = *_profile.operator->();
        HeroState& hero = *state.Heroes->Find(Any(state.Heroes->Heroes()).Name());
        switch (Pick(28)) {
            case 0: return Earn(Pick(1000));
            case 1:
                // The books follow only a withdrawal that succeeded; a cost above the balance must
                // leave both sides alone.
                if (const int32_t cost = Pick(1000); state.Currency->WithdrawSoft(cost)) _coins -= cost;
                return;
            case 2: return PlaceItem();
            case 3: return Equip();
            case 4: return hero.SetOwned(true);
            case 5: return state.Heroes->IncreaseHeroLevel(hero);
            case 6:
                if (hero.Owned().Get()) state.Heroes->SelectHero(hero);
                return;
            case 7: state.Talents->IncreaseTalent(); return;
            case 8: return state.Experience->AddExperience(Pick(40));
            case 9: return Play();
            case 10:
                state.Chests->Golden().AddKeys(Pick(3));
                state.Chests->Golden().TakeKey();
                state.Chests->Golden().AddTry();
                return;
            case 11:
                if (state.Chests->Silver().Free().Get()) state.Chests->Silver().ResetLastFreeOpening();
                return;
            case 12: state.Idle->WithdrawEnergy(5); return;
            // The reward must be read and credited before it is reset, or the coins would be gone
            // from both.
            case 13: Earn(state.Idle->TimeReward().Soft().Get()); return state.Idle->ResetTimeReward();
            case 14: return state.Ads->CommitWatchAdsForSoft();
            case 15: return state.Ads->CommitEnergyPackGrantedForAd();
            // Steps come in random order, so a later one may be reached before an earlier one.
            case 16: return state.Tutorial->Reach(static_cast<TutorialStep>(Pick(13)));
            case 17: return state.Expeditions->StartExpedition(hero);
            case 18:
                state.Expeditions->CompleteExpedition(hero);
                state.Expeditions->FinishExpedition(hero);
                return state.Expeditions->ResetCommon();
            case 19: return state.Events->DecrementAttempt(Any(state.Events->Events()));
            case 20: return PlayQuests();
            case 21:
                // The first visit makes a wish, and a visit after the wait takes it. Choosing
                // again in between doesn't prolong the wait.
                state.WishRewards->UpdateIndex(0);
                if (state.WishRewards->CanBeTaken().Get()) state.WishRewards->OnRewardTaken();
                return;
            case 22: return VisitTavern();
            case 23:
                if (state.BattlePass->CurrentBattlePass().Get()) {
                    // One time in nine the advanced pass is bought, otherwise mobs are counted.
                    // The step taken next may not have been reached yet.
                    Pick(9) ? state.BattlePass->AddMobsKilled(Pick(100)) : state.BattlePass->OnAdvancedBuy();
                    state.BattlePass->Take(Any(state.BattlePass->Steps()).Free());
                }
                return;
            case 24: return state.Shop->PurchaseHardLot(Any(state.Shop->HardCurrencyLots()));
            case 25:
                if (const auto& promotion =
                        state.Promotions->Active(configuration::PromotionGroup::Gold).Get()) {
                    Pick(2) ? state.Promotions->MarkAsPoppedUp(*promotion)
                            : state.Promotions->MarkAsPurchased(*promotion);
                }
                return;
            case 26:
                state.Leaderboards->AddRaidsPoints(Pick(30));
                state.Leaderboards->CompleteRaidsLeague();
                return;
            // These two conditions steer the promotions: "open" lets the chain begin and "blocked"
            // ends what is running.
            case 27:
                for (const char* condition : {"open", "blocked"})
                    _profile.Conditions[condition].Set(Pick(2) == 0);
                return;
        }
    }

    // The way for coins into the profile; adding them elsewhere without _coins would break the
    // comparison at the end of Live.
    void Earn(int32_t coins) {
        _profile->Currency->AddSoft(coins);
        _coins += coins;
    }

    // Adds one item made from a random row of the rules, with a random rarity and a last argument
    // from 1 to 70. Hides are not items and don't count in _items.
    void PlaceItem() {
        const auto& rows = _profile.Rules.Items.Items;
        const auto& row = (rows.begin() + Pick(static_cast<int64_t>(rows.size())))->second;
        _profile->Inventory->PlaceItem(std::make_shared<Item>(
            row, _profile.Rules.Items, _profile->Tutorial->Reached(TutorialStep::TutorialItemUpgraded),
            static_cast<ItemRarity>(Pick(7)), 1 + Pick(70)));
        _profile->Inventory->AddHide("fur", Pick(4));
        _profile->Inventory->AddHide("claw", Pick(4));
        ++_items;
    }

    // Whatever happens, no item is lost: without a free slot it goes back to the inventory, and so
    // does anything that EquipInSlot hands back.
    void Equip() {
        const auto& items = _profile->Inventory->Items();
        if (items.Count() == 0) return;
        auto item = _profile->TakeItem(Any(items.Items()));
        const EquipmentSlot slot = _profile->Equipment->GetFreeSlot(item->Configuration().Type);
        if (slot != EquipmentSlot::None) item = _profile->Equipment->EquipInSlot(slot, item);
        if (item) _profile->Inventory->PlaceItem(item);
    }

    // One raid from start to end, reported to analytics, ability choice, chapters and rewards. One
    // in three is hard and one in twenty is completed.
    void Play() {
        auto& chapters = *_profile->ChaptersProgression;
        const std::string chapter = chapters.SelectedChapter().Get();
        const int32_t index = chapters.Chapters().at(chapter)->Configuration().Index;
        const auto difficulty = Pick(3) ? GameDifficulty::Normal : GameDifficulty::Hard;
        const bool completed = Pick(20) == 0;  // so that the last chapters are reached after months
        _profile->Analytics->ResetRunId();
        _profile->Analytics->AddRaidStart(index);
        _profile->Analytics->AddRaidEnd(index, completed, Pick(4), difficulty);
        completed ? _profile->RaidAbilityMod->ClearRaidInfo(index)
                  : _profile->RaidAbilityMod->AddRaidTry(index);
        chapters.UpdateProgression(chapter, Pick(3), completed, difficulty);
        chapters.AddKilledMobs(Pick(100));
        // A copy again, because collecting may change the list that is being walked through.
        for (const auto& reward : std::vector(chapters.Rewards(difficulty))) {
            if (reward->Available().Get()) chapters.CollectSetReward(*reward);
        }
    }

    // Steps are finished before the rewards are read, since it is their points that open rewards.
    void PlayQuests() {
        auto& quests = *_profile->DailyQuests;
        for (auto action : {DQParameterAmount::FUSE, DQParameterAmount::ENERGY}) {
            quests.AddToParam(action, Pick(12));
            quests.CheckForComplete(action);
        }
        for (const auto& step : std::vector(quests.StepsFinished().Items())) quests.FinishStep(step);
        for (const auto& reward : std::vector(quests.RewardsCanBeTaken().Items())) quests.TakeReward(reward);
    }

    void VisitTavern() {
        auto& innkeeper = *_profile->Innkeeper;
        // A place may hold no order. One that is not ready is exchanged for the first on offer, if
        // there is one.
        const auto order = innkeeper.Orders()[static_cast<std::size_t>(Pick(5))].Get();
        if (!order) return;
        if (order->CanBeCollected().Get()) {
            innkeeper.Collect(*order);
        } else if (const auto other = innkeeper.PickOrdersToReroll().front()) {
            innkeeper.RerollOrder(*order, *other);
        }
    }

    engine::Random _random;
    bool _clockIsWrong = false;
    bool _clockWasWrong = false;
    TestProfile _profile;
    // Both totals start from the fresh profile, so they must stay declared below _profile: members
    // are initialized in the order of their declaration.
    int32_t _coins = _profile->Currency->Soft().Get();
    std::size_t _items = _profile->Equipment->Items().size();
};

// About 3200 steps with a restart at one in ten give some 300 restarts, well above 100. The free
// daily pack alone gives about one entry a day, and the weekly and ladder packs lift the number
// above 400.
TEST(LongLife, LosesNothingInFourHundredDaysOfRestarts) {
    Life life(1);
    life.Live(400);
    EXPECT_GT(life.Restarts, 100);
    EXPECT_GT(life.FreePacks.size(), 400u);
}

// Each Live after a repaired clock checks that coins and items came through. After a failure the
// inner loop no longer runs, for the remaining seeds either.
TEST(LongLife, SurvivesAClockThatIsWrongByYears) {
    for (uint64_t seed = 1; seed <= 4; ++seed) {
        Life life(seed);
        for (int i = 0; i < 10 && !HasFailure(); ++i) {
            life.Live(5);
            life.SetClockWrong();
        }
    }
}

// The first twenty days fill the file, so there is more in it to damage. The same player goes on
// through all 300 damages.
TEST(LongLife, SurvivesAnyNumberInTheFile) {
    Life life(3);
    life.Live(20);
    for (int i = 0; i < 300; ++i) life.DamageFile();
}

}  // namespace
}  // namespace game
