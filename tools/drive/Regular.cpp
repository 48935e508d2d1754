/*
 * Plays the game as somebody who touches at random. LiveEvening opens it, steps it for a while,
 * perhaps finds the way back to the menu, closes or kills it and moves the clock on. Step hands a
 * run in progress to Fight and otherwise lets Touch act every 15 frames. _books hears of every
 * opening and ending, and of payments still owed. The choices are drawn from one seeded generator,
 * so an added or dropped draw changes all that follows.
 */
#include "Regular.h"

#include "Fingers.h"
#include "Life.h"
#include "Runs.h"
#include "Session.h"
#include "app/Root.h"
#include "app/RootCtx.h"
#include "engine/core/SecondsPerDay.h"
#include "engine/scene/SceneSystem.h"
#include "engine/ui/Button.h"
#include "engine/ui/Inspection.h"
#include "engine/ui/Toggle.h"
#include "engine/ui/UiSystem.h"
#include "meta/IMetaContext.h"
#include "profile/IMetaState.h"
#include "profile/chapters/ChaptersProgressionState.h"
#include "profile/currency/CurrencyState.h"
#include "profile/currency/ExperienceState.h"
#include "ui/menu/MainMenuCtx.h"
#include "ui/menu/MainScreenCtx.h"
#include "ui/window/NamedWindow.h"
#include "ui/window/Windows.h"

using engine::SecondsPerDay;

namespace {

constexpr int Second = 60, Minute = 60 * Second;  // frames

// Up to four names joined by slashes, the object's own last; unnamed parents are skipped and don't
// count. Objects with the same path share one count in _touches.
std::string PathOf(const engine::SceneObject& object) {
    std::string path = object.Name();
    int names = 1;
    for (const auto* above = object.Parent(); above && names < 4; above = above->Parent()) {
        if (above->Name().empty()) continue;
        path = above->Name() + "/" + path;
        ++names;
    }
    return path;
}

// What a finger reaches now, from back to front.
std::vector<engine::SceneObject*> Touchable() {
    // Touch points depend on where things lie, so the layout is brought up to date before they are
    // asked for.
    engine::UiSystem::Get().Layout();
    const auto& root = engine::SceneSystem::Get().Root();
    std::vector<engine::Button*> buttons;
    std::vector<engine::Toggle*> toggles;
    root.GetComponentsInChildren(buttons);
    root.GetComponentsInChildren(toggles);
    std::vector<engine::SceneObject*> found;
    const auto add = [&](const auto& widgets) {
        for (auto* widget : widgets) {
            if (widget->CanClick() && engine::TouchPoint(widget->Owner())) found.push_back(&widget->Owner());
        }
    };
    add(toggles);
    add(buttons);
    return found;
}

}  // namespace

Regular::Regular(Session& session, std::uint64_t seed) : _session(session), _random(seed), _books(session) {
    session.SetSeed(seed);
    // What the log says of films and payments that fail, and of payments that take their time.
    for (const auto* text : {"UserCancelled", "ExistingPurchasePending", "Unhandled purchase detected!",
                             "NoAnswer", "Failed to watch ad", "gave no answer"}) {
        session.Errors.Allow(text);
    }
}

void Regular::LiveEvening() {
    Open();
    // Some evenings he goes back to the menu before he leaves, on others he leaves on the spot, and on some
    // the game is killed.
    _storeIsSlow = Chance(20);
    if (_storeIsSlow) _isOwed = true;
    // A killed evening draws no second number. He leaves without going to the menu on 25% + 75% ×
    // 30% = 47.5% of the evenings.
    const bool isKilled = Chance(25), leaves = isKilled || Chance(30);
    for (int frame = _random.Range(20, 120) * Second; frame > 0; --frame) Step();
    if (!leaves) ReachRest();
    if (_session.Context()) _summary = Describe();
    End(isKilled);
    // What a slow store owes stays owed until an evening with a quick store ends without a kill,
    // so Open may tell _books of it several evenings in a row.
    if (!_storeIsSlow && !isKilled) _isOwed = false;
    PassTime();
}

void Regular::Open() {
    _session.Game();
    for (int frame = 0; !_session.Context(); ++frame) {
        if (frame > Minute) throw engine::GameError("the game never loads");
        _session.Step();
    }
    _books.Open(_isOwed);
}

void Regular::End(bool killed) {
    _session.SetBot(false);
    _runEnds = {};
    _run = nullptr;
    if (killed) {
        _books.CloseAfterKill();
        _session.Kill();
    } else {
        // Counted while the game is still open and handed over once it has closed. A killed game
        // gets no such count.
        const Counts owned = _books.Owned();
        _session.Close();
        _books.Close(owned);
    }
    if (const long left = framework::IDisposable::LiveCount(); left > 0)
        throw engine::GameError(std::to_string(left) + " things of the game are left when it has ended");
}

// Mostly until the next evening.
void Regular::PassTime() {
    // Each chance applies to what the ones before it left: 3% jump 5 to 59 days ahead, 2.9% go 1
    // to 9 days back, 9.4% return after ten minutes, and the other 85% after a day, at most four
    // hours early or three late.
    _session.SetClock(_session.Clock() + (Chance(3)    ? _random.Range(5, 60) * SecondsPerDay
                                          : Chance(3)  ? -_random.Range(1, 10) * SecondsPerDay
                                          : Chance(10) ? 600
                                                       : SecondsPerDay + _random.Range(-4, 4) * 3600));
}

void Regular::ChooseAnswers() {
    using engine::AdAnswer;
    using engine::StoreAnswer;
    auto& answers = _session.Game().Platform.Desktop;
    // Taken in turn, the chances come to 80% watched, 8% skipped, 6% failed, 3% late and 3% never.
    answers.Ad = Chance(80)   ? AdAnswer::Watched
                 : Chance(40) ? AdAnswer::Skipped
                 : Chance(50) ? AdAnswer::Failed
                 : Chance(50) ? AdAnswer::Late
                              : AdAnswer::Never;
    // Of the 20% that aren't refused, a quick store accepts all; a slow one leaves 10% pending, 5%
    // late and 5% without an answer.
    answers.Store = Chance(80)      ? StoreAnswer::Refused
                    : !_storeIsSlow ? StoreAnswer::Ok
                    : Chance(50)    ? StoreAnswer::Pending
                    : Chance(50)    ? StoreAnswer::Late
                                    : StoreAnswer::Never;
}

void Regular::Step() {
    const auto game = _session.Context();
    const auto run = game ? game->Journey() : nullptr;
    // A run that has ended but is still the journey is touched, not fought.
    if (run && !(run.Get() == _run && _runEnded)) {
        Fight(*run);
    } else {
        _session.SetBot(false);
        // Forgotten once it is gone, so that a later run at the same address counts as new.
        if (!run) _run = nullptr;
        if (_session.Game().Frame.Count() % 15 == 0) Touch();
    }
    _session.Step();
}

// This is no test of skill: nobody has to win a long fight.
void Regular::Fight(game::JourneyCtx& run) {
    if (std::exchange(_run, &run) != &run) {
        _framesInRun = 0;
        _runEnded = false;
        _weak = Chance(15);
        _session.SetGod(!_weak);
        _runEnds = run.OnJourneyCompleted.Subscribe([this](bool) { _runEnded = true; });
    }
    if (++_framesInRun > 15 * Minute) throw engine::GameError("the run never ends");
    // Every ten seconds there is a 10% chance that a random touch takes the bot's place for one
    // frame.
    const bool isOdd = _framesInRun % (10 * Second) == 0 && Chance(10);
    _session.SetBot(!isOdd);
    if (isOdd) TouchAnything();
    if (_framesInRun % Second == 0) run.KillEnemies.Raise();
    if (_weak && run.CurrentLevelIndex() > 3 && !run.PlayerHp()->Dead()) run.PlayerHp()->SetHp(1);
}

void Regular::Touch() {
    ChooseAnswers();
    const auto game = _session.Context();
    const auto menu = game ? game->Menu() : nullptr;
    if (const auto screen = menu ? menu->Screen() : nullptr) {
        for (const auto* window : screen->Windows().Open()) _windows.insert(window->Name());
        if (IsMenuAtRest(*game) && Chance(5)) {
            auto window = game::NamedWindow::All().begin();
            // Counts on Range leaving out its upper end: an index equal to the size would give
            // end().
            std::advance(window, _random.Range(0, static_cast<int>(game::NamedWindow::All().size())));
            _lastTouches.push_back("open " + window->first);
            window->second(*screen, *screen);
            return;
        }
    }
    if (TouchAnything()) {
        _framesHelpless = 0;
    } else if ((_framesHelpless += 15) > 2 * Minute) {
        // Touch adds 15 frames for each failure, so 480 of them make 7200 and the 481st since the
        // last success ends here.
        throw engine::GameError("nothing can be touched for two minutes");
    }
}

// False when there is nothing.
bool Regular::TouchAnything() {
    auto& input = _session.Game().Input;
    const auto found = Touchable();
    if (found.empty()) return false;
    if (Chance(5)) {
        input.Back.Raise();
        return true;
    }
    if (Chance(10)) {  // what lists and pages hide
        const glm::vec2 from(_random.Range(200.0f, 880.0f), _random.Range(500.0f, 1400.0f));
        const glm::vec2 way = Chance(80) ? glm::vec2(0, _random.Range(-600.0f, 400.0f))
                                         : glm::vec2(_random.Range(-800.0f, 800.0f), 0);
        input.Press(Finger, from);
        // The drag steps the session itself, eight frames within one Step of the player. The last
        // move ends at from + way, where the finger is then lifted.
        for (int i = 1; i <= 8; ++i) {
            _session.Step();
            input.Move(Finger, from + way * (static_cast<float>(i) / 8));
        }
        input.Release(Finger, from + way);
        return true;
    }
    // Rather something new.
    auto* chosen = _random.Pick(found);
    // In 70% of cases three rivals are drawn and the least touched wins, the earlier one on a tie:
    // counts of 4, 1, 0 and 2 end at the 0. A path not touched before counts as 0.
    for (int i = Chance(70) ? 3 : 0; i > 0; --i) {
        auto* other = _random.Pick(found);
        if (_touches[PathOf(*other)] < _touches[PathOf(*chosen)]) chosen = other;
    }
    const std::string path = PathOf(*chosen);
    ++_touches[path];
    _lastTouches.push_back(path);
    while (_lastTouches.size() > 30) _lastTouches.pop_front();
    Bot::Tap(_session.Game(), *chosen);
    if (Chance(5)) Bot::Tap(_session.Game(), *chosen);  // a finger that taps twice
    return true;
}

// From wherever he is there is a way back to the menu.
void Regular::ReachRest() {
    int calm = 0;
    for (int frame = 0; calm < 2 * Second; ++frame) {
        if (frame > 5 * Minute) throw engine::GameError("there is no way back to the menu");
        const auto game = _session.Context();
        // Only an unbroken rest will do: one frame without it sets calm back to 0, and 120 in a
        // row are needed.
        calm = game && IsMenuAtRest(*game) ? calm + 1 : 0;
        if (game && game->Journey()) {
            Step();
            // Undoes the loop's ++frame, so that a run doesn't use up the five minutes; Fight has
            // a limit of its own.
            --frame;
            continue;
        }
        if (calm == 0 && frame % 20 == 0) {
            _lastTouches.push_back("(wants to the menu)");
            if (frame < Minute) {
                _session.Game().Input.Back.Raise();
                AnswerWindow(_session.Game());
            } else {
                TouchAnything();
            }
        }
        _session.Step();
    }
    _books.CompareWithShown();
}

std::string Regular::LastTouches() const {
    std::string text;
    for (const auto& touch : _lastTouches) text += "  " + touch + "\n";
    return text;
}

std::string Regular::Describe() {
    const auto& profile = _session.Context()->MetaContext().State();
    const auto& chapters = profile.ChaptersProgression().Chapters();
    const auto done =
        std::ranges::count_if(chapters, [](const auto& entry) { return entry.second->Completed().Get(); });
    return std::to_string(done) + " chapters, level " + std::to_string(profile.Experience().Level().Get()) +
           ", " + std::to_string(profile.Currency().Soft().Get()) + " coins, " +
           std::to_string(profile.Currency().Hard().Get()) + " gems, " + std::to_string(_windows.size()) +
           " windows seen";
}
