#include "meta/EagerPlayer.h"

#include "abilities/PlayerAbilitiesComp.h"
#include "app/GameCtx.h"
#include "app/Root.h"
#include "app/RootCtx.h"
#include "engine/audio/SilentAudioDevice.h"
#include "engine/storage/AppFolder.h"
#include "meta/analytics/IAnalyticsController.h"
#include "meta/common/IMetaCommonController.h"
#include "meta/journey/CompletedJourney.h"
#include "meta/journey/IIRaidAbilityModController.h"
#include "meta/journey/JourneyCompletionResults.h"
#include "meta/operations/MetaOperations.h"
#include "profile/IMetaState.h"
#include "profile/chapters/IChaptersProgressionState.h"
#include "profile/chests/IChestsState.h"
#include "profile/currency/ICurrencyState.h"
#include "profile/idle/IIdleState.h"
#include "profile/items/IEquipmentState.h"
#include "profile/items/IInventoryState.h"

namespace game {
namespace {

constexpr std::int64_t Start = 1767607200;  // Monday 2026-01-05, 10:00 UTC
constexpr int Hour = 3600;

class SharedClock final : public engine::IClock {
public:
    explicit SharedClock(const engine::IClock& clock) : _clock(clock) {}
    std::int64_t UnixTime() const override { return _clock.UnixTime(); }
    double Monotonic() const override { return _clock.Monotonic(); }

private:
    const engine::IClock& _clock;
};

}  // namespace

// Adds up what analytics are told.
class EagerPlayer::Ledger final : public engine::IAnalytics {
public:
    explicit Ledger(EagerPlayer& player) : _player(player) {}

    void SetUserId(const std::string&) override {}
    void SetProperty(const std::string&, const std::string&) override {}
    void Send(const std::string& event, std::span<const engine::AnalyticsParameter> parameters) override {
        ++_player.Events[event];
        const auto find = [&](const char* name) -> std::string {
            for (const auto& [key, value] : parameters) {
                if (key != name) continue;
                if (const auto* number = std::get_if<std::int64_t>(&value)) return std::to_string(*number);
                if (const auto* text = std::get_if<std::string>(&value)) return *text;
            }
            return {};
        };
        const auto book = [&](const char* ending, int sign) {
            if (!event.ends_with(ending)) return;
            const std::string what = event.substr(0, event.size() - std::string_view(ending).size());
            const std::string amount = find("amount").empty() ? find("cost") : find("amount");
            std::string which;
            for (const char* key : {"name", "material", "hide", "potion", "type"}) {
                if (which.empty() && event != "item_received") which = find(key);
            }
            _player._balances[what + (which.empty() ? "" : " " + which)] +=
                sign * (amount.empty() ? 1 : std::stoll(amount));
        };
        book("_received", 1);
        book("_spend", -1);
    }

private:
    EagerPlayer& _player;
};

EagerPlayer::EagerPlayer(std::uint64_t seed) : _clock(Start), _random(seed) {
    engine::AppFolder::Choose(_folder.Path());
    Open();
    const auto& profile = Meta().State();
    _balances["soft"] = profile.Currency().Soft().Get();
    _balances["hard"] = profile.Currency().Hard().Get();
}

EagerPlayer::~EagerPlayer() {
    _game = nullptr;
    engine::AppFolder::Choose({});
}

void EagerPlayer::Open() {
    _game = std::make_unique<Program>(_nothing, std::make_unique<engine::SilentAudioDevice>());
    auto& platform = _game->Platform;
    platform.Clock = std::make_unique<SharedClock>(_clock);
    platform.Random = std::make_unique<engine::Random>(_random.Range(0, 1 << 30));
    platform.Calendar = engine::LocalCalendar("Europe/Berlin");
    platform.Analytics = std::make_unique<Ledger>(*this);
    _game->Start();
    platform.Desktop.SetPresenter(nullptr);
    for (int i = 0; i < 200 && !_game->GetRoot().Context()->Game(); ++i) Step();
    Step(10);
}

// Looks away first, as every player does; what happened is saved by then.
void EagerPlayer::Close() {
    ++Restarts;
    _game->SetFocus(false);
    Step();
    _game = nullptr;
}

void EagerPlayer::Step(int frames) {
    while (frames-- > 0) {
        _game->Step(1 / 60.0f);
        _clock.Advance(1 / 60.0f);
    }
}

IMetaContext& EagerPlayer::Meta() { return _game->GetRoot().Context()->Game()->MetaContext(); }

// ---- a day

void EagerPlayer::LiveDay() {
    _doneToday = 0;
    ++_today;
    for (int session = 0; session < 3; ++session) {
        _clock.SetUnixTime(_clock.UnixTime() + 8 * Hour);
        if (Chance(30)) {
            Close();
            Open();
        }
        Step();
        while (Chance(90) &&
               RunMetaOperation(
                   Meta(), "start-journey " + Meta().State().ChaptersProgression().SelectedChapter().Get())
                   .Result()
                   ->starts_with("ok")) {
            ++Operations["start-journey"].done;
            Play();
        }
        Act();
    }
    if (_doneToday == 0) Faults.push_back("Nothing to do on day " + std::to_string(_today));
}

// A run of a player who is about as good as the chapter is hard.
void EagerPlayer::Play() {
    ++Runs;
    const auto& chapters = Meta().State().ChaptersProgression();
    const auto& chapter = *chapters.Chapters().at(chapters.SelectedChapter().Get());
    const auto& raid = chapter.Configuration();
    CompletedJourney run;
    run.RunId = engine::NewUuid(_random);
    run.Chapter = raid.Name;
    run.Completed = Chance(10);
    run.LevelIndex = run.Completed ? chapter.LevelsTotal() : _random.Range(1, chapter.LevelsTotal() + 1);
    run.MobsKilled = run.LevelIndex * 8;
    run.CurrentLevelMobsKilled = run.Completed ? 0 : 3;
    run.Duration = static_cast<float>(run.LevelIndex) * 30;
    run.AchievementCounters = {{CoreAchievementCounter::Ground, run.MobsKilled}};
    const std::size_t stages = std::min(raid.StagesNormal.size(), static_cast<std::size_t>(run.LevelIndex));
    for (std::size_t i = 0; i < stages; ++i) run.Rewards.SoftCurrency += raid.StagesNormal[i].Score;
    run.Rewards.Tablets = run.LevelIndex / 5;
    for (const auto& [material, pocket] : Meta().State().Inventory().Materials()) {
        if (material != "tablet" && Chance(30)) run.Rewards.Materials.push_back({material, 2});
    }
    for (const auto& [hide, pocket] : Meta().State().Inventory().Hides()) {
        if (Chance(30)) run.Rewards.Hides.push_back({hide, 2});
    }
    Meta().Analytics().OnRaidStarted(raid.Index, run.Difficulty);
    Meta().Analytics().OnRaidEnded(raid.Index, run.Difficulty, run.LevelIndex, run.Completed, {},
                                   run.Duration);
    Meta().RaidAbilityMod().OnRaidEnded(raid.Index, run.Completed);
    Meta().Common().CommitCompletedJourney(run);
    if (Meta().Common().CommitCompletedJourney(run)) Faults.push_back("A run counted twice");
    if (Chance(20)) {  // he never sees the result
        Close();
        Open();
    } else {
        Try("take-loot", Chance(50) ? "ad" : "");
    }
    CheckBalances("a run");
}

// Who has just seen one waits for the next.
void EagerPlayer::WaitForFilm() {
    const auto& available = _game->GetRoot().Context()->Game()->AdsAvailable();
    for (int i = 0; i < 100 && !available.Get(); ++i) {
        _game->Step(1);
        _clock.Advance(1);
    }
}

void EagerPlayer::Act() {
    using engine::AdAnswer;
    using engine::StoreAnswer;
    auto& answers = _game->Platform.Desktop;
    for (const auto& operation : MetaOperations()) {
        if (operation.name == "start-journey" || (operation.name == "recall-hero" && !Chance(5))) continue;
        answers.Ad = Chance(80) ? AdAnswer::Watched : Chance(50) ? AdAnswer::Skipped : AdAnswer::Failed;
        // He rarely pays with money, and when he does, the store often takes its time.
        answers.Store = !Chance(3)   ? StoreAnswer::Refused
                        : Chance(70) ? StoreAnswer::Ok
                                     : StoreAnswer::Pending;
        const bool isSpending = operation.name == "dismantle" || operation.name == "forge";
        for (int i = 0; i < (isSpending ? 1 : 3); ++i) {
            WaitForFilm();
            const auto choices = operation.choices(Meta());
            if (choices.empty()) break;
            if (isSpending && choices.size() < 20) break;
            Try(operation.name, _random.Pick(choices));
        }
    }
}

void EagerPlayer::Try(const std::string& name, const std::string& arguments) {
    const std::string line = name + " " + arguments;
    std::string answer;
    try {
        const auto result = RunMetaOperation(Meta(), line);
        for (int i = 0; i < 300 && result.IsPending(); ++i) Step();
        answer = result.Result() ? *result.Result() : "never answered";
    } catch (const std::exception& error) {
        answer = error.what();
    }
    if (answer.starts_with("ok")) {
        ++Operations[name].done;
        ++_doneToday;
    } else if (answer.starts_with("refused")) {
        ++Operations[name].refused[answer.substr(8)];
    } else {
        Faults.push_back(line + ": " + answer);
    }
    CheckBalances(line);
}

void EagerPlayer::CheckBalances(const std::string& after) {
    const auto& profile = Meta().State();
    const auto check = [&](const std::string& what, std::int64_t has) {
        std::int64_t& expected = _balances[what];
        if (expected == has) return;
        Faults.push_back("After " + after + ": " + std::to_string(has) + " " + what + " in place of " +
                         std::to_string(expected));
        expected = has;
    };
    check("soft", profile.Currency().Soft().Get());
    check("hard", profile.Currency().Hard().Get());
    for (const auto& [name, pocket] : profile.Inventory().Materials()) {
        if (name != "tablet") check("materials " + name, pocket->Count().Get());
    }
    for (const auto& [name, pocket] : profile.Inventory().Hides())
        check("hides " + name, pocket->Count().Get());
}

std::string EagerPlayer::Describe() {
    const auto& profile = Meta().State();
    return "day " + std::to_string(_today) + ": " + std::to_string(Runs) + " runs, " +
           std::to_string(Restarts) + " restarts, chapter " +
           std::to_string(profile.ChaptersProgression().MaximumAvailableRaidIndex().Get()) + ", " +
           std::to_string(profile.Currency().Soft().Get()) + " coins, " +
           std::to_string(profile.Currency().Hard().Get()) + " gems, " +
           std::to_string(profile.Inventory().Items().Count()) + " items";
}

}  // namespace game
