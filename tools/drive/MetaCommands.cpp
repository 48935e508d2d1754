/*
 * Builds the table of script commands that act on the game's meta context, either through the
 * operations of the menu or through cheats. `do` and `refuse` go through Answer, which steps the
 * session until the operation has its answer, and then judge it by how it begins. The cheat
 * commands call straight into the context and step no frame themselves. They reach it through
 * Meta, which needs a loaded game.
 */
#include "Arguments.h"
#include "Command.h"
#include "Session.h"
#include "app/GameCtx.h"
#include "app/Root.h"
#include "app/RootCtx.h"
#include "meta/IMetaContext.h"
#include "meta/debug/CheatsController.h"
#include "meta/operations/MetaOperations.h"

namespace {

// Asks the session anew at each call, since there is no context while the game loads; a command
// given too early fails here with a message and not on a null pointer.
game::IMetaContext& Meta(Session& session) {
    const auto game = session.Context();
    if (!game) throw engine::GameError("the game is still loading");
    return game->MetaContext();
}

// Lets the game run until films and the store have answered.
std::string Answer(Session& session, const std::string& operation) {
    const auto answer = game::RunMetaOperation(Meta(session), operation);
    constexpr int patience = 600;  // frames
    // An operation that is answered at once costs no frame; one that waits gets at most 600, ten
    // seconds at 60 frames a second.
    for (int i = 0; i < patience && answer.IsPending(); ++i) session.Step();
    // Without a result there is nothing to judge, so neither `do` nor `refuse` can pass on
    // silence.
    if (!answer.Result()) throw engine::GameError("\"" + operation + "\" is never answered");
    std::printf("%s: %s\n", operation.c_str(), answer.Result()->c_str());
    return *answer.Result();
}

}  // namespace

std::vector<Command> MetaCommands() {
    return {
        {"do", "OPERATION …", "an operation of the menu, such as: buy-chest golden",
         [](Session& session, Arguments& words) {
             const std::string answer = Answer(session, words.Text());
             // An answer that begins with neither "ok" nor "refused" fails this command and
             // `refuse` alike.
             if (!answer.starts_with("ok")) throw engine::GameError(answer);
         }},
        {"refuse", "OPERATION …", "the same, when it has to be refused",
         [](Session& session, Arguments& words) {
             if (!Answer(session, words.Text()).starts_with("refused"))
                 throw engine::GameError("it wasn't refused");
         }},
        {"operations", "", "lists them, with what they can be called for now",
         [](Session& session, Arguments&) {
             for (const auto& operation : game::MetaOperations()) {
                 std::printf("%s %s", operation.name.c_str(), operation.arguments.c_str());
                 for (const auto& choice : operation.choices(Meta(session)))
                     std::printf(" [%s]", choice.c_str());
                 std::printf("\n");
             }
         }},
        {"give", "AWARD", "an award text of the rules, such as: soft_5000",
         [](Session& session, Arguments& words) { Meta(session).Cheats().Give(words.Word()); }},
        {"hunt", "COUNT", "so many more kills count for the season",
         [](Session& session, Arguments& words) {
             Meta(session).Cheats().AddMobsKilled(words.Number<std::int32_t>());
         }},
        {"complete", "COUNT", "so many more chapters count as completed",
         [](Session& session, Arguments& words) {
             // Each round completes one more chapter; a count of zero or less does nothing.
             for (int left = words.Number<std::int32_t>(); left > 0; --left)
                 Meta(session).Cheats().CompleteNextRaid();
         }},
        {"complete-hard", "COUNT", "so many more chapters count as completed on Hard, too",
         [](Session& session, Arguments& words) {
             for (int left = words.Number<std::int32_t>(); left > 0; --left)
                 Meta(session).Cheats().OpenNextHardModeInCurrentRaid();
         }},
        {"quest-points", "COUNT", "so many more points for the quest of the day",
         [](Session& session, Arguments& words) {
             Meta(session).Cheats().AddDailyQuestsScores(words.Number<std::int32_t>());
         }},
        {"skip-first-finds", "",
         "the player finds what everybody does, no longer the gifts of the first runs",
         [](Session& session, Arguments&) { Meta(session).Cheats().SkipStartingDrop(); }},
    };
}
