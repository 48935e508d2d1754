/*
 * Drives the whole game without a window as a simulated player and gathers whatever goes wrong as
 * text in Faults. LiveDay moves the clock on session by session; in each one the player grows
 * stronger, picks roads, plays runs and tries out operations. Nearly all of that goes through Try,
 * which runs one operation from a line of text, sorts the answer into done, refused or fault, and
 * then compares the diary with the profile. Close destroys the program and Open builds a new one
 * on the same folder, so references into the game last only from one to the other, while clock,
 * luck and diary belong to the player and carry on.
 */
#include "meta/EagerPlayer.h"

#include <unistd.h>

#include <algorithm>
#include <cmath>
#include <set>
#include <sstream>

#include "app/GameCtx.h"
#include "app/Root.h"
#include "app/RootCtx.h"
#include "configuration/ConfigurationExtensions.h"
#include "configuration/GameConfiguration.h"
#include "configuration/constants/Constants.h"
#include "configuration/rules/GoalKinds.h"
#include "configuration/rules/LogicalConfiguration.h"
#include "engine/audio/SilentAudioDevice.h"
#include "engine/core/GameError.h"
#include "engine/core/Log.h"
#include "engine/core/SecondsPerDay.h"
#include "engine/core/SharedClock.h"
#include "engine/storage/AppFolder.h"
#include "journey/JourneyCtx.h"
#include "meta/analytics/AnalyticsController.h"
#include "meta/common/MetaCommonController.h"
#include "meta/items/MetaEquipmentController.h"
#include "meta/journey/CompletedJourney.h"
#include "meta/journey/JourneyCompletionResults.h"
#include "meta/journey/RaidAbilityModController.h"
#include "meta/journey/SimulatedRun.h"
#include "meta/operations/MetaOperations.h"
#include "meta/player/PlayerComputeState.h"
#include "meta/quests/DailyQuestsController.h"
#include "meta/tutorial/TutorialController.h"
#include "profile/IMetaState.h"
#include "profile/chapters/ChaptersProgressionState.h"
#include "profile/currency/CurrencyState.h"
#include "profile/currency/ExperienceState.h"
#include "profile/heroes/HeroesState.h"
#include "profile/idle/IdleState.h"
#include "profile/items/EquipmentState.h"
#include "profile/items/InventoryState.h"
#include "profile/talents/TalentsState.h"

namespace game {
namespace {

constexpr std::int64_t FirstDay = 1767607200;  // Monday 2026-01-05, 10:00 UTC

using configuration::GameDifficulty;
using Quest = configuration::DQParameterAmount;

// What makes nobody stronger who has done with GrowStronger.
const std::set<std::string> Whims{"equip",     "unequip", "upgrade", "select-hero", "upgrade-hero",
                                  "buy-coins", "convert", "tickets", "buy-potion"};

// TidyBag dismantles until no more than this many are left. Act takes half of it, 60, as the least
// number of choices at which it dismantles or forges.
constexpr std::size_t BagSize = 120;  // items that he keeps for fusing

// Pairs compare by their first part, so a higher rarity outranks any characteristic value, and the
// value decides only between items of equal rarity.
auto Worth(IItemState& item) { return std::pair(item.Rarity().Get(), item.CharacteristicValue().Get()); }

// What the log says of films and payments that fail, and of payments that take their time.
bool IsHisDoing(const std::string& error) {
    // The first three must match exactly, the film's text only by its beginning, so whatever
    // reason follows makes no difference. Other entries at error level become faults.
    return error == "UserCancelled" || error == "ExistingPurchasePending" ||
           error == "Unhandled purchase detected!" || error.starts_with("Failed to watch ad");
}

// Each program owns a pen of its own as its analytics, while the diary behind it belongs to the
// player. That is how counts and balances go on across restarts.
class Pen final : public engine::IAnalytics {
public:
    explicit Pen(Diary& diary) : _diary(diary) {}

    // Only events reach the diary; user and properties are dropped.
    void SetUserId(const std::string&) override {}
    void SetProperty(const std::string&, const std::string&) override {}
    void Send(const std::string& event, std::span<const engine::AnalyticsParameter> parameters) override {
        _diary.Write(event, parameters);
    }

private:
    // Refers to the player's Notes, which must outlive the program that owns this pen.
    Diary& _diary;
};

}  // namespace

// Opens the game twice: in the first one the tutorial is set as completed, Close lets that be
// saved, and the second starts from the saved profile. Restarts is therefore already 1 when the
// constructor returns.
EagerPlayer::EagerPlayer(std::uint64_t seed, Manner manner, int sessionsPerDay)
    : _clock(FirstDay), _random(seed), _manner(manner), _sessionsPerDay(sessionsPerDay) {
    // Connected before the first Open, so that errors logged while the game starts count as faults
    // too.
    _errors = engine::Log::Captured().Connect([this](const engine::LogEntry& entry) {
        if (entry.level >= engine::LogLevel::Error && !IsHisDoing(entry.text))
            Faults.push_back("Logged: " + entry.text);
    });
    // Has to come before Open, so that the program finds this player's own files.
    engine::AppFolder::Choose(_folder->Path());
    Open();
    Meta().Tutorial().Reach(TutorialStep::CoreTutorialCompleted);
    Close();
    Open();
}

// The program goes first, while its folder is still the chosen one and the clock and the diary
// that it uses still exist. Only then is the choice of the folder withdrawn.
EagerPlayer::~EagerPlayer() {
    _game = nullptr;
    engine::AppFolder::Choose({});
}

// Builds a program with no sound and nothing to draw on, and swaps parts of its platform before
// Start, so that the game begins with them and not with those of the machine.
void EagerPlayer::Open() {
    _game = std::make_unique<Program>(_nothing, std::make_unique<engine::SilentAudioDevice>());
    auto& platform = _game->Platform;
    // Shares the player's clock instead of copying it: Step and LiveDay move that one, and a new
    // program goes on at the time where the last one stopped.
    platform.Clock = std::make_unique<engine::SharedClock>(_clock);
    // Seeded from the player's own luck, so each program gets a different sequence, yet the same
    // player seed leads to the same ones.
    platform.Random = std::make_unique<engine::Random>(_random.Range(0, 1 << 30));
    platform.Calendar = engine::LocalCalendar("Europe/Berlin");
    platform.Analytics = std::make_unique<Pen>(Notes);
    _game->Start();
    platform.Desktop.SetPresenter(nullptr);
    // Waits up to 200 frames, a little over three seconds of game time, for the game's context to
    // appear. Game() dereferences it unasked, so nothing may use Game() or Meta() before this.
    for (int i = 0; i < 200 && !_game->GetRoot().Context()->Game(); ++i) Step();
    Step(10);
}

// Looks away first, as every player does; what happened is saved by then.
void EagerPlayer::Close() {
    ++Restarts;
    _game->SetFocus(false);
    Step();
    // From here until Open there is no game, and every reference taken from Game() or Meta()
    // dangles.
    _game = nullptr;
}

// Closes the game first, so that no program is running when the process doubles and the folder on
// disk holds the whole profile. The old process then opens its game again; the new one returns
// with it closed.
bool EagerPlayer::Split(std::uint64_t seed) {
    Close();
    auto copy = std::make_unique<engine::TemporaryFolder>();
    std::filesystem::copy(_folder->Path(), copy->Path(), std::filesystem::copy_options::recursive);
    // Both processes go on from here, each with its own copy of the memory: clock, diary and
    // counters are the same in both up to this point.
    const bool isNew = ::fork() == 0;
    if (isNew) {
        // After the swap, each process holds the other one's folder in copy. Releasing the pointer
        // below keeps the folder's destructor from running here while the other process still uses
        // it.
        std::swap(_folder, copy);
        engine::AppFolder::Choose(_folder->Path());
        // Without a seed of its own the new process would repeat the choices of the old one.
        _random = engine::Random(seed);
    }
    (void)copy.release();  // the other one's
    if (!isNew) Open();
    return isNew;
}

// Program and clock advance by the same 1/60 of a second, so 60 frames are one second for both.
void EagerPlayer::Step(int frames) {
    while (frames-- > 0) {
        _game->Step(FrameTime);
        _clock.Advance(FrameTime);
    }
}

IGameCtx& EagerPlayer::Game() { return *_game->GetRoot().Context()->Game(); }
IMetaContext& EagerPlayer::Meta() { return Game().MetaContext(); }

// ---- a day

void EagerPlayer::LiveDay() {
    // Counts what Try gets done, over all sessions of this day; the check at the end needs it to
    // begin at zero.
    _doneToday = 0;
    ++_today;
    for (int session = 0; session < _sessionsPerDay; ++session) {
        // With three sessions this jumps 28800 seconds, eight hours. The frames stepped in between
        // come on top, so a lived day is slightly longer than a real one.
        _clock.SetUnixTime(_clock.UnixTime() + engine::SecondsPerDay / _sessionsPerDay);
        // In about a third of the sessions the game is started anew after the jump; otherwise the
        // running one has to cope with the hours that passed.
        if (Chance(30)) {
            Close();
            Open();
        }
        Step();
        GrowStronger();
        if (_manner == Manner::Sensible) PlayEvents();
        // Would make nine runs a session on average (0.9 / 0.1), but the first refusal to start
        // ends the loop.
        while (Chance(90)) {
            // Chosen anew for each run, since the last one may have changed his energy, his
            // strength and the chapters still to win.
            const Road road = ChooseRoad(Meta().State().Idle().Energy().Get().Current);
            if (!Try("start-journey", road.chapter->Name)) break;
            Play(road);
            if (_manner == Manner::Sensible) GrowStronger();
        }
        Act();
    }
    // On a day without a single successful operation the player is stuck, which counts as a fault.
    if (_doneToday == 0) Faults.push_back("Nothing to do on day " + std::to_string(_today));
}

// ---- runs

// The next chapter that he hasn't won. When his energy is too low for it, and when he has won them all, the
// one that asks most of him among those that he can afford.
EagerPlayer::Road EagerPlayer::ChooseRoad(std::int32_t energy) {
    // Returns a reference to the chapter's own list; a plain auto would copy it at each call.
    const auto stagesOf = [](const Road& road) -> auto& {
        const bool isHard = road.difficulty == GameDifficulty::Hard;
        return isHard ? road.chapter->StagesHard : road.chapter->StagesNormal;
    };
    // A road is judged by its last stage, so its list of stages mustn't be empty.
    const auto target = [&](const Road& road) { return stagesOf(road).back().TargetDPS; };
    const auto isCheap = [&](const Road& road) { return road.chapter->EnergyRequired <= energy; };
    Road next{}, last{};
    for (const auto& [name, chapter] : Meta().State().ChaptersProgression().Chapters()) {
        for (const auto difficulty : {GameDifficulty::Normal, GameDifficulty::Hard}) {
            const Road road{&chapter->Configuration(), difficulty, !chapter->Completed(difficulty).Get(), 0};
            if (!chapter->Available(difficulty).Get() || target(road) <= 0) continue;
            // Of the roads not yet won, the lowest target is kept. Of the won ones, an affordable
            // one comes first, as true sorts above false, and then the higher target: with 5
            // energy, a road that costs 5 with target 40 beats one that costs 10 with target 90.
            if (road.isNew) {
                if (!next.chapter || target(road) < target(next)) next = road;
            } else if (!last.chapter ||
                       std::pair(isCheap(road), target(road)) > std::pair(isCheap(last), target(last))) {
                last = road;
            }
        }
    }
    // Falls back on a won road only when that one is affordable and the new one isn't. With
    // INT32_MAX as energy everything is affordable, so the new road is taken whenever there is
    // one.
    const bool isForNext = next.chapter && (isCheap(next) || !last.chapter || !isCheap(last));
    Road road = isForNext ? next : last;
    // Choosing also selects: start-journey is given only the chapter's name, so the difficulty
    // must be set in the game beforehand.
    Meta().Common().SelectRaid(road.chapter->Name);
    Meta().Common().SelectDifficulty(road.difficulty);
    constexpr float Enough = 0.76f;  // for the bot to win every other time
    // Strength 0.76 gives progress 1, which the formula turns into a win when luck is at least 1,
    // that is half the time. Strength 0.38 gives 0.5.
    road.progress = Strength(stagesOf(road)) / Enough;
    return road;
}

// The geometric mean of two ratios, damage per second and health, each against the last stage.
// Half the damage with twice the health still gives 1; twice of both gives 2.
float EagerPlayer::Strength(const std::vector<configuration::RaidsTable::Stage>& stages) {
    const auto& hero = Meta().Player();
    const auto weapon = Meta().State().Equipment().ActualWeapon();
    const float damage = hero.DamageWeaponModifier().Get() * static_cast<float>(hero.DamageCombined().Get()) /
                         weapon->WeaponShotReloadTime();
    return std::sqrt(damage / stages.back().TargetDPS * static_cast<float>(hero.HPMatched()) /
                     stages.back().TargetHP);
}

// Only a new chapter is fought by the frame, and only when Fight is set; events and won chapters
// go by formula.
void EagerPlayer::Play(const Road& road, const std::string& event) {
    ++Runs;
    if (Fight && road.isNew && event.empty()) {
        PlayByHand(road);
    } else {
        PlayByFormula(road, event);
    }
    // One time in five the game is closed before the loot is taken, so the next start has to hand
    // it over.
    if (Chance(20)) {  // he never sees the result
        Close();
        Open();
    } else {
        Try("take-loot", Chance(50) ? "ad" : "");
    }
    // Try compares balances itself, but after a restart nothing has done so yet; this covers what
    // the start gave.
    CheckBalances("a run");
}

void EagerPlayer::PlayByHand(const Road& road) {
    const auto game = _game->GetRoot().Context()->Game();
    // Asks before each step and gives up after 3600 frames, a minute of game time, so a run that
    // hangs ends in an error and not in an endless loop.
    const auto wait = [this](const engine::Callback<bool()>& holds) {
        for (int frame = 0; !holds(); ++frame) {
            if (frame > 3600) throw engine::GameError("waited in vain for a run to begin or end");
            Step();
        }
    };
    game->Machine().Dispatch(
        GameNodeFactory::StartJourney({.Raid = road.chapter->Name, .GameDifficulty = road.difficulty}));
    // The journey can be there before its level; Fight must get one that has both.
    wait([&] { return game->Journey() && game->Journey()->Level(); });
    Fight(*game->Journey());
    game->Journey()->OpenMainMenu();
    // Play goes on with menu operations, so the journey has to be gone first.
    wait([&] { return !game->Journey(); });
}

// Decides by strength and luck how many stages are won, and then commits a run with the loot that
// the game plans for them. As no journey is played, quests, analytics and ability mods are told by
// hand.
void EagerPlayer::PlayByFormula(const Road& road, const std::string& event) {
    const auto& raid = *road.chapter;
    const auto& stages = road.difficulty == GameDifficulty::Normal ? raid.StagesNormal : raid.StagesHard;
    const auto total = static_cast<std::int32_t>(stages.size());
    // Between 0.64 and 1.57, spread evenly in the exponent, so luck above 1 is as likely as luck
    // below it.
    const float luck = std::exp(_random.Range(-0.45f, 0.45f));  // as much as in fights
    const float progress = road.progress * luck;
    // Progress counts squared: 0.5 wins 5 stages of 20, and 1.2 would win 28, which is cut to 20.
    // One stage is won even by the weakest.
    const auto won =
        std::clamp(static_cast<std::int32_t>(progress * progress * static_cast<float>(total)), 1, total);

    const SimulatedRun loot = SimulateRun(Game(), raid.Name, road.difficulty, won);
    CompletedJourney run;
    // The id is how the game knows a run again; the second commit below relies on it.
    run.RunId = engine::NewUuid(_random);
    run.Chapter = raid.Name;
    run.Difficulty = road.difficulty;
    run.Completed = won == total;
    // Counted from zero, the number of stages won is the index of the one where he fell: 5 won of
    // 20 gives 5. A completed run stays at the last one, 19.
    run.LevelIndex = std::min(won, total - 1);
    run.Rewards = loot.Rewards;
    run.MobsKilled = loot.EnemiesKilled;
    run.Duration = static_cast<float>(won) * 28;
    run.AchievementCounters = {{CoreAchievementCounter::Ground, run.MobsKilled}};

    auto& quests = Meta().DailyQuests();
    auto& analytics = Meta().Analytics();
    quests.IncrementParameter(event.empty() ? Quest::RAIDS_START : Quest::EVENTS_START);
    if (road.difficulty == GameDifficulty::Hard) quests.IncrementParameter(Quest::HARD_MODE_START);
    // Counts bosses only among the stages that he got through.
    const auto bosses = std::count_if(stages.begin(), stages.begin() + won, [](const auto& stage) {
        return configuration::Constants::Level::IsBoss(stage.Type);
    });
    if (bosses > 0) quests.AddToParam(Quest::BOSS_KILLED, static_cast<std::int32_t>(bosses));
    const RunPlace place =
        event.empty() ? RunPlace{raid.Index, road.difficulty} : RunPlace{.Event = 1, .EventName = event};
    // Start and end are reported as a pair with the same place, before the run is committed.
    analytics.OnRunStarted(place);
    analytics.OnRunEnded(place, run.LevelIndex, run.Completed, {}, run.Duration);
    if (place.IsChapter()) Meta().RaidAbilityMod().OnRaidEnded(raid.Index, run.Completed);

    Meta().Common().CommitCompletedJourney(run);
    // Commits the same run again on purpose: the second time must be refused, or its rewards could
    // be had twice.
    if (Meta().Common().CommitCompletedJourney(run)) Faults.push_back("A run counted twice");
}

// When no chapter is left to win, as often as they let him.
void EagerPlayer::PlayEvents() {
    // Events wait until each chapter except the tutorial is won on hard.
    if (!HasFinished(GameDifficulty::Hard)) return;
    const auto& start = *std::ranges::find(MetaOperations(), "start-event", &MetaOperation::name);
    for (const auto& event : start.choices(Meta())) {
        while (Try("start-event", event)) PlayEvent(event);
    }
}

void EagerPlayer::PlayEvent(const std::string& event) {
    const auto& row = *Game().GameConfig().Logic().EventsRework.EventsRework.Find(event);
    // Its enemies are always a match for him.
    Play(
        {configuration::FindRaid(Game().GameConfig().Logic(), row.Raid), GameDifficulty::Normal, false, 0.9f},
        event);
}

// ---- what he has

// Puts all he has into what he wears, a step of each at a time.
void EagerPlayer::GrowStronger() {
    // Fusing first and dressing second means that the upgrades below go into the items that he
    // will really wear.
    TidyBag();
    WearBest();
    const auto& heroes = Meta().State().Heroes().Heroes();
    // An owned hero comes before one that isn't, then the higher level; among equals the first in
    // the list stays the favourite.
    const auto& favourite = **std::ranges::max_element(
        heroes, {}, [](const auto& hero) { return std::pair(hero->Owned().Get(), hero->Level().Get()); });
    Try("select-hero", favourite.Name());
    std::vector<std::pair<std::string, std::string>> wishes{{"buy-talent", ""}};
    for (const auto& hero : heroes) {
        // The other heroes get their turn only when the favourite can rise no further. This is
        // settled once per call, so if he reaches his maximum in the loop below, they join in the
        // next call.
        const bool isHisTurn =
            hero->Name() == favourite.Name() || favourite.Level().Get() == favourite.MaximumLevel();
        if (isHisTurn) wishes.emplace_back("upgrade-hero", hero->Name());
    }
    for (const EquipmentSlot slot : EquipmentSlots) {
        if (Meta().State().Equipment().In(slot).Get()) wishes.emplace_back("upgrade", engine::ToText(slot));
    }
    // Each pass tries every remaining wish once and drops those that weren't done, so coins are
    // spread in turns. The count from erase_if is ignored; the loop ends when no wish is left.
    while (std::erase_if(wishes, [this](const auto& wish) { return !Try(wish.first, wish.second); }),
           !wishes.empty()) {
    }
}

// Makes better items of those in his bag, and room for new ones.
void EagerPlayer::TidyBag() {
    // Fusing comes before dismantling, so that items which can still be combined aren't taken
    // apart. The choices are asked for again after each fuse, because it changes the bag.
    const auto& fuse = *std::ranges::find(MetaOperations(), "fuse", &MetaOperation::name);
    for (auto alike = fuse.choices(Meta()); !alike.empty(); alike = fuse.choices(Meta()))
        Try("fuse", alike.front());
    while (Meta().State().Inventory().Items().Count() > BagSize) Try("dismantle", WorstItem());
}

// Gives the position in the bag as text, the way operations take it. It is valid only until the
// bag changes; an empty bag gives "0".
std::string EagerPlayer::WorstItem() {
    const auto& items = Meta().State().Inventory().Items().Items();
    const auto worst = std::ranges::min_element(items, {}, [](auto& item) { return Worth(*item); });
    return std::to_string(worst - items.begin());
}

void EagerPlayer::WearBest() {
    const auto& equipment = Meta().State().Equipment();
    // Goes through a copy of the list, because equipping moves items in and out of the bag during
    // the loop.
    for (const auto& item : std::vector(Meta().State().Inventory().Items().Items())) {
        EquipmentSlot slot = Meta().Equipment().PickFreeEquipmentSlotForItem(*item);
        // A worse item of the same type that he wears is replaced even when a free slot was found.
        // Should two qualify, the later slot is taken.
        for (const EquipmentSlot other : EquipmentSlots) {
            const auto worn = equipment.In(other).Get();
            const bool isSame = worn && worn->Configuration().Type == item->Configuration().Type;
            if (isSame && Worth(*worn) < Worth(*item)) slot = other;
        }
        // Needs a strictly better item: one of equal worth stays in the bag, so equals aren't
        // swapped back and forth.
        const auto worn = slot == EquipmentSlot::None ? nullptr : equipment.In(slot).Get();
        if (slot == EquipmentSlot::None || (worn && Worth(*worn) >= Worth(*item))) continue;
        // Goes straight to the controller, past Try, so it counts neither in Operations nor as
        // something done today.
        Meta().Equipment().EquipItem(*item, slot);
    }
}

// Who has just seen one waits for the next.
void EagerPlayer::WaitForFilm() {
    // Steps whole seconds instead of sixtieths, so waiting up to 100 seconds costs 100 steps and
    // not 6000.
    const auto& available = _game->GetRoot().Context()->Game()->AdsAvailable();
    for (int i = 0; i < 100 && !available.Get(); ++i) {
        _game->Step(1);
        _clock.Advance(1);
    }
}

// Tries each operation up to three times with a random choice, and decides before each try how
// film and store will answer.
void EagerPlayer::Act() {
    using engine::AdAnswer;
    using engine::StoreAnswer;
    // Another one comes first each time, or else the last ones never see a gem.
    auto operations = MetaOperations();
    const auto first = operations.begin() + _random.Range(0, static_cast<int>(operations.size()));
    std::rotate(operations.begin(), first, operations.end());
    for (const auto& operation : operations) {
        const std::string& name = operation.name;
        if (_manner == Manner::Sensible && Whims.contains(name)) continue;
        // Runs are left to LiveDay, which picks a road and plays it after paying. Calling a hero
        // back is tried only one time in five, so that some expeditions last.
        if (name == "start-journey" || (name == "recall-hero" && !Chance(20))) continue;
        const bool takesApart = name == "dismantle" || name == "forge";
        for (int i = 0; i < 3; ++i) {
            auto& answers = _game->Platform.Desktop;
            // 80 percent are watched; the other 20 are split evenly, 10 skipped and 10 failed.
            answers.Ad = Chance(80) ? AdAnswer::Watched : Chance(50) ? AdAnswer::Skipped : AdAnswer::Failed;
            // He pays with money about once a week, and often the store takes its time.
            const bool pays = _manner == Manner::Curious && _random.Range(0, 300) == 0;
            // One try in 300 pays, of which 70 percent succeed at once and 30 stay pending.
            // Otherwise the store refuses.
            answers.Store = !pays        ? StoreAnswer::Refused
                            : Chance(70) ? StoreAnswer::Ok
                                         : StoreAnswer::Pending;
            WaitForFilm();
            // Asked after the wait and again for each try, since both the time and the last try
            // can change what is on offer.
            const auto choices = operation.choices(Meta());
            if (choices.empty() || (takesApart && choices.size() < BagSize / 2)) break;
            const std::string choice = takesApart ? WorstItem() : _random.Pick(choices);
            const bool done = Try(name, choice);
            // A started event is played at once, as the operation itself only begins it.
            if (done && name == "start-event") PlayEvent(choice);
            if (done && Chance(5)) Try(name, choice);  // a finger that taps twice
        }
    }
}

namespace {

// What an operation writes in the diary, once.
const std::map<std::string, std::string> Entries{{"buy-talent", "talent_obtained"},
                                                 {"upgrade", "item_upgraded"},
                                                 {"fuse", "item_fused"},
                                                 {"select-hero", "hero_changed"},
                                                 {"upgrade-hero", "hero"},
                                                 {"buy-hero", "hero"},
                                                 {"buy-hero-offer", "hero"},
                                                 {"send-hero", "expedition-hero-start"},
                                                 {"welcome-hero", "expedition-hero-finish"},
                                                 {"empty-pot", "expedition-common-reward-taken"},
                                                 {"buy-daily-pack", "daily_pack"},
                                                 {"take-pass-reward", "battle_pass_step_taken"},
                                                 {"buy-pass-level", "battle_pass_step_purchased"},
                                                 {"take-quest-reward", "daily_quest_reward_taken"},
                                                 {"end-league", "league_completed"},
                                                 {"wish", "wish_reward_selected"},
                                                 {"take-wish", "wish_reward_taken"}};

}  // namespace

// True when it took place.
bool EagerPlayer::Try(const std::string& name, const std::string& arguments) {
    // Runs one operation from its text and judges it three ways: by its answer, by the entries
    // that it made in the diary, and by the balances afterwards.
    const std::string line = name + " " + arguments;
    const auto entry = Entries.find(name);
    // Read before the operation runs, so that only its own entries are counted below, even where
    // several operations share a name such as "hero".
    const int before = entry == Entries.end() ? 0 : Notes.Events[entry->second];
    std::string answer;
    try {
        const auto result = RunMetaOperation(Meta(), line);
        // Allows 300 frames, five seconds of game time. An answer that hasn't come by then is
        // neither "ok" nor a refusal and so ends up among the faults.
        for (int i = 0; i < 300 && result.IsPending(); ++i) Step();
        answer = result.Result() ? *result.Result() : "never answered";
    } catch (const std::exception& error) {
        answer = error.what();
        // A choice that doesn't exist, such as the second tap on an item already gone, counts as a
        // refusal; other exceptions become faults.
        if (answer.starts_with("There is no")) answer = "refused NotThere";
    }
    const bool done = answer.starts_with("ok");
    if (done) {
        ++Operations[name].done;
        ++_doneToday;
    } else if (answer.starts_with("refused")) {
        // Cuts off "refused " with its eight characters: "refused StoreBusy" is counted under
        // "StoreBusy".
        ++Operations[name].refused[answer.substr(8)];
    } else {
        Faults.push_back(line + ": " + answer);
    }
    if (entry != Entries.end()) {
        const int told = Notes.Events[entry->second] - before;
        // Exactly one entry for an operation that took place, and none for one that was refused or
        // failed.
        if (told != (done ? 1 : 0))
            Faults.push_back(line + " (" + answer + ") told " + std::to_string(told) + " times");
    }
    CheckBalances(line);
    return done;
}

// Holds the sums in the diary against what the profile has, and turns each difference into a fault
// that names the last action.
void EagerPlayer::CheckBalances(const std::string& after) {
    const auto& profile = Meta().State();
    const auto check = [&](const std::string& what, std::int64_t has) {
        // A name seen for the first time takes the present amount as its start, so it can't
        // contradict yet.
        std::int64_t& expected = Notes.Balances.try_emplace(what, has).first->second;
        if (expected == has) return;
        Notes.Contradictions.push_back(std::to_string(has) + " " + what + " in place of " +
                                       std::to_string(expected));
        // Goes on from the real amount; otherwise one mistake would be reported again after each
        // later operation.
        expected = has;
    };
    check("soft", profile.Currency().Soft().Get());
    check("hard", profile.Currency().Hard().Get());
    const auto checkAll = [&](const std::string& kind, const auto& pockets) {
        for (const auto& [name, pocket] : pockets) {
            if (name != "tablet") check(kind + " " + name, pocket->Count().Get());
        }
    };
    checkAll("materials", profile.Inventory().Materials());
    checkAll("hides", profile.Inventory().Hides());
    // Takes the list and leaves it empty, so each contradiction, also those that the diary found
    // itself, is reported once.
    for (const auto& contradiction : std::exchange(Notes.Contradictions, {}))
        Faults.push_back("After " + after + ": " + contradiction);
}

// The tutorial counts as finished whatever its state, so it can't hold up the rest.
bool EagerPlayer::HasFinished(GameDifficulty difficulty) {
    const auto& chapters = Meta().State().ChaptersProgression().Chapters();
    return std::ranges::all_of(chapters, [&](const auto& entry) {
        return configuration::IsTutorial(entry.second->Configuration().Name) ||
               entry.second->Completed(difficulty).Get();
    });
}

std::string EagerPlayer::Describe() {
    const auto& profile = Meta().State();
    const auto& chapters = profile.ChaptersProgression().Chapters();
    // Unlike HasFinished, this leaves the tutorial out of the count altogether.
    const auto completed = [&](GameDifficulty difficulty) {
        return std::ranges::count_if(chapters, [&](auto& entry) {
            return !configuration::IsTutorial(entry.second->Configuration().Name) &&
                   entry.second->Completed(difficulty).Get();
        });
    };
    int levels = 0;
    for (const auto& item : profile.Equipment().Items()) levels += item->Level().Get();
    const auto sum = [](const auto& pockets) {
        int all = 0;
        for (const auto& [name, pocket] : pockets) all += name == "tablet" ? 0 : pocket->Count().Get();
        return all;
    };
    std::ostringstream text;
    text << "day " << _today << ": " << Runs << " runs, " << completed(GameDifficulty::Normal) << "+"
         << completed(GameDifficulty::Hard) << " chapters, level " << profile.Experience().Level().Get()
         << ", " << profile.Currency().Soft().Get() << " coins, " << profile.Currency().Hard().Get()
         << " gems, " << profile.Inventory().Tablets().Get() << " tablets, "
         << sum(profile.Inventory().Materials()) << " materials, " << sum(profile.Inventory().Hides())
         << " trophies, " << profile.Inventory().Tickets().Get() << " tickets, "
         << profile.Inventory().Items().Count() << " items; worn levels " << levels << ", hero "
         << profile.Heroes().SelectedHero().Get()->Level().Get() << ", talents "
         << profile.Talents().Obtained().Get();
    return text.str();
}

}  // namespace game
