#include "Arguments.h"
#include "Command.h"
#include "Session.h"

namespace {

template <class Answer>
Answer Choose(Arguments& words, std::initializer_list<std::pair<const char*, Answer>> answers) {
    const std::string word = words.Word();
    for (const auto& [name, answer] : answers) {
        if (word == name) return answer;
    }
    throw engine::GameError("\"" + word + "\" is none of the answers");
}

}  // namespace

std::vector<Command> ServiceCommands() {
    using engine::AdAnswer;
    using engine::StoreAnswer;
    return {
        {"ad", "watched|skipped|failed|late|twice|never", "how the films that follow will end",
         [](Session& session, Arguments& words) {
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
    };
}
