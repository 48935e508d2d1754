/*
 * Lets a Regular live one evening after another and reports how he fares. The first GameError ends
 * the command; it is thrown again with the evening's number, a picture of the screen and the last
 * touches. The windows he saw are listed only when all evenings went well.
 */
#include <cstdio>

#include "Arguments.h"
#include "Command.h"
#include "Regular.h"
#include "Session.h"
#include "engine/render/Png.h"

namespace {

std::string TakePicture(Session& session, std::int64_t seed) {
    const auto file = std::filesystem::temp_directory_path() / ("evenings-" + std::to_string(seed) + ".png");
    try {
        session.TakePictures(1, 1, [&](const auto& seen) { engine::WritePng(file, seen); });
    } catch (const engine::GameError&) {  // the error that is being reported
    }
    return file;
}

void LiveEvenings(Session& session, Arguments& words) {
    const auto count = words.Number<int>();
    // Without a seed it is 1. The seed also names the picture, so a second run with it overwrites
    // the first one's.
    const auto seed = words.IsEmpty() ? 1 : words.Number<std::int64_t>();
    Regular player(session, static_cast<std::uint64_t>(seed));
    for (int evening = 1; evening <= count; ++evening) {
        try {
            player.LiveEvening();
        } catch (const engine::GameError& error) {
            throw engine::GameError("evening " + std::to_string(evening) + ": " + error.what() + "; see " +
                                    TakePicture(session, seed) + "\nHe touched last:\n" +
                                    player.LastTouches());
        }
        // With 25 evenings this speaks after 10, 20 and 25.
        if (evening % 10 == 0 || evening == count)
            std::printf("evening %d: %s\n", evening, player.Summary().c_str());
        std::fflush(stdout);
    }
    std::printf("windows seen:");
    for (const auto& window : player.Windows()) std::printf(" %s", window.c_str());
    std::printf("\n");
}

}  // namespace

std::vector<Command> EveningsCommands() {
    return {
        {"evenings", "COUNT [SEED]",
         "somebody plays so many evenings and touches whatever there is; the game is killed now and then; "
         "says what goes wrong",
         &LiveEvenings}};
}
