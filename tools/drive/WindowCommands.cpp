#include "Arguments.h"
#include "Command.h"
#include "Session.h"
#include "app/GameCtx.h"
#include "app/Root.h"
#include "app/RootCtx.h"
#include "app/menu/MainMenuCtx.h"
#include "app/menu/MainScreenCtx.h"
#include "app/menu/OpenByName.h"

std::vector<Command> WindowCommands() {
    return {
        {"open", "WINDOW",
         "a window of the main menu, with what the profile has to show; \"open ?\" lists them",
         [](Session& session, Arguments& words) {
             const std::string name = words.Word();
             if (name == "?") {
                 for (const auto& window : game::NamedWindows()) std::printf("%s\n", window.name);
                 return;
             }
             const auto game = session.Game().GetRoot().Context()->Game();
             const auto menu = game ? game->Menu() : nullptr;
             if (!menu || !menu->Screen()) throw engine::GameError("the main menu isn't there");
             for (const auto& window : game::NamedWindows()) {
                 if (window.name != name) continue;
                 if (!window.open(*menu->Screen(), *menu->Screen()))
                     throw engine::GameError("the game doesn't have it yet");
                 return;
             }
             throw engine::GameError("there is no window " + name);
         }},
    };
}
