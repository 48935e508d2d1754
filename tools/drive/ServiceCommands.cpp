/*
 * Commands for the services around the game: ads, purchases, reminders and reports. The ad and
 * store commands start nothing; they set how the desktop platform will answer later requests. The
 * check of reports works the other way round, by searching the calls which that platform has
 * noted. Unknown answers and wrong counts throw, which makes these commands usable as tests in a
 * script.
 */
#include <algorithm>

#include "Arguments.h"
#include "Command.h"
#include "Runs.h"
#include "Session.h"
#include "services/NotificationSystemService.h"

namespace {

// Returns the value paired with the next word, or throws when no pair has it, so a misspelt word
// can't leave the former answer quietly in force. Callers name the type themselves, as it can't be
// deduced from nested braces.
template <class Answer>
Answer Choose(Arguments& words, std::initializer_list<std::pair<const char*, Answer>> answers) {
    const std::string word = words.Word();
    for (const auto& [name, answer] : answers) {
        if (word == name) return answer;
    }
    throw engine::GameError("\"" + word + "\" is none of the answers");
}

// How often the makers of the game were told of this since it started.
std::int32_t CountReports(Session& session, const std::string& event) {
    const auto& calls = session.Game().Platform.Desktop.Calls();
    // The space after the event keeps longer names out: "level" doesn't count a call that starts
    // with "analytics level_up ".
    return static_cast<std::int32_t>(std::ranges::count_if(
        calls, [&](const std::string& call) { return call.starts_with("analytics " + event + " "); }));
}

void ExpectReports(Session& session, Arguments& words) {
    const std::string event = words.Word();
    // The calls are noted by the program that is open now, so closing and opening the game starts
    // the count from zero.
    const auto wanted = words.Number<std::int32_t>(), count = CountReports(session, event);
    if (count != wanted) throw engine::GameError(event + " was reported " + std::to_string(count) + " times");
}

}  // namespace

std::vector<Command> ServiceCommands() {
    using engine::AdAnswer;
    using engine::StoreAnswer;
    return {
        {"ad", "watched|skipped|failed|late|twice|never", "how the films that follow will end",
         [](Session& session, Arguments& words) {
             // Kept in the running program only: a game that is opened anew has to be told again.
             session.Game().Platform.Desktop.Ad = Choose<AdAnswer>(words, {{"watched", AdAnswer::Watched},
                                                                           {"skipped", AdAnswer::Skipped},
                                                                           {"failed", AdAnswer::Failed},
                                                                           {"late", AdAnswer::Late},
                                                                           {"twice", AdAnswer::Twice},
                                                                           {"never", AdAnswer::Never}});
         }},
        {"store", "ok|refused|pending|late|twice|never",
         "what the store will say to the purchases that follow; there is none without a server",
         [](Session& session, Arguments& words) {
             session.Game().Platform.Desktop.Store =
                 Choose<StoreAnswer>(words, {{"ok", StoreAnswer::Ok},
                                             {"refused", StoreAnswer::Refused},
                                             {"pending", StoreAnswer::Pending},
                                             {"late", StoreAnswer::Late},
                                             {"twice", StoreAnswer::Twice},
                                             {"never", StoreAnswer::Never}});
         }},
        {"remind", "KIND", "a reminder comes in a minute, such as: silver-chest",
         [](Session& session, Arguments& words) {
             // GameOf opens a closed game and waits for the menu, since the service is reached
             // through it. The command below goes without that wait, because the tap may be what
             // starts the game.
             GameOf(session)->NotificationSystemService().QueueDebugNotification(words.Word());
         }},
        {"open-reminder", "KIND", "the player taps such a reminder; a closed game starts through it",
         [](Session& session, Arguments& words) { session.OpenReminder(words.Word()); }},
        {"reported", "EVENT COUNT", "fails unless the game has sent this so often since it started",
         &ExpectReports},
    };
}
