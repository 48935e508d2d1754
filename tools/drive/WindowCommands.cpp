/*
 * Opens a window by name, in a room or in the main menu, whichever is there. In a room the
 * occasions in the table below are tried first, then the named windows of the run; in the menu
 * only its own named windows count. A name unknown to the present place throws, even if the other
 * place has it.
 */
#include <iterator>
#include <utility>

#include "Arguments.h"
#include "Command.h"
#include "Runs.h"
#include "Session.h"
#include "configuration/GameConfiguration.h"
#include "configuration/rules/LogicalConfiguration.h"
#include "engine/services/Platform.h"
#include "journey/StageLayouts.h"
#include "level/LevelCtx.h"
#include "services/IGameCtx.h"
#include "ui/menu/MainMenuCtx.h"
#include "ui/menu/MainScreenCtx.h"
#include "ui/screen/HomeWindows.h"
#include "ui/window/NamedWindow.h"

namespace {

// What a room brings up by itself, with all that follows from it.
constexpr std::pair<std::string_view, void (*)(game::LevelCtx&)> Occasions[] = {
    {"ability", [](game::LevelCtx& level) { level.JourneyCtx().OnNewPlayerLevel.Raise(2); }},
    {"angel", [](game::LevelCtx& level) { level.Visitors().MeetAngel(); }},
    {"devil", [](game::LevelCtx& level) { level.Visitors().MeetDevil(); }},
    {"event-way",
     [](game::LevelCtx& level) {
         // In an event the ways are drawn anew, by chance, before the change is announced, so that
         // listeners find the new ones. A run without an event only gets the announcement.
         auto& journey = level.JourneyCtx();
         if (const auto* event = journey.EventConfig()) {
             journey.Tilesets().Ways =
                 game::DrawWays(journey.GameCtx().GameConfig().Logic().EventsRework, *event, level.LevelIdx(),
                                *engine::Platform::Current().Random);
         }
         journey.OnEventTilesetChange.Raise([] {});
     }},
    {"merchant", [](game::LevelCtx& level) { level.Visitors().MeetMerchant(); }},
    {"road-lit",
     [](game::LevelCtx& level) {
         RoadLitWindow(level, level.GameCtx(), level.JourneyCtx().GameDifficulty())->Open(level);
     }},
};

// False when there is none of that name.
template <class TContext>
bool Open(const std::string& name, TContext& context) {
    // Three outcomes: false for an unknown name, so that the caller can report it, true when the
    // window opened, and a throw when it is known but has nothing to show.
    const auto& all = game::NamedWindowOf<TContext>::All();
    const auto window = all.find(name);
    if (window == all.end()) return false;
    if (!window->second(context, context)) throw engine::GameError("it has nothing to show now");
    return true;
}

// True means only that the name is known and its occasion was set off.
bool Bring(const std::string& name, game::LevelCtx& level) {
    const auto* found = std::ranges::find(Occasions, name, [](const auto& known) { return known.first; });
    if (found == std::end(Occasions)) return false;
    found->second(level);
    return true;
}

void List() {
    for (const auto& [name, open] : game::NamedWindow::All()) std::printf("%s\n", name.c_str());
    for (const auto& [name, open] : game::NamedRunWindow::All()) std::printf("%s (in a run)\n", name.c_str());
    // These names are views of string literals, which end in a null, so printf can take their data
    // directly.
    for (const auto& [name, bring] : Occasions) std::printf("%s (in a run)\n", name.data());
}

void OpenWindow(Session& session, Arguments& words) {
    const std::string name = words.Word();
    // Answered before GameOf is asked, so the list needs no loaded game.
    if (name == "?") return List();
    const auto game = GameOf(session);
    bool isKnown = false;
    // A run between rooms has no level and falls through to the test for the menu.
    if (const auto run = game->Journey(); run && run->Level()) {
        // The occasions need the concrete level. The cast is to a reference, so a level of another
        // type throws instead of giving null.
        auto& level = dynamic_cast<game::LevelCtx&>(*run->Level());
        // A name found among the occasions is not looked up again among the windows.
        isKnown = Bring(name, level) || Open<game::ILevelCtx>(name, level);
    } else if (const auto menu = game->Menu(); menu && menu->Screen()) {
        isKnown = Open<game::IMainScreenCtx>(name, *menu->Screen());
    } else {
        throw engine::GameError("neither the main menu nor a room is there");
    }
    if (!isKnown) throw engine::GameError("there is no such window here: " + name);
}

}  // namespace

std::vector<Command> WindowCommands() {
    return {{"open", "WINDOW",
             "a window of the main menu or of the run, with what there is to show; \"open ?\" lists them",
             &OpenWindow}};
}
