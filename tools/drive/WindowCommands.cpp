#include <iterator>

#include "Arguments.h"
#include "Command.h"
#include "Runs.h"
#include "Session.h"
#include "configuration/GameConfiguration.h"
#include "configuration/rules/LogicalConfiguration.h"
#include "engine/services/Platform.h"
#include "journey/StageLayouts.h"
#include "journey/dialogs/PotionsWindow.h"
#include "level/LevelCtx.h"
#include "run/RunWindows.h"
#include "services/IGameCtx.h"
#include "ui/menu/MainMenuCtx.h"
#include "ui/menu/MainScreenCtx.h"
#include "ui/window/HomeWindows.h"
#include "ui/window/NamedWindow.h"

namespace {

struct RunWindow {
    const char* name;
    void (*open)(game::LevelCtx&);
};

constexpr RunWindow RunWindows[] = {
    {"angel", [](game::LevelCtx& level) { level.Visitors().MeetAngel(); }},
    {"devil", [](game::LevelCtx& level) { level.Visitors().MeetDevil(); }},
    {"merchant", [](game::LevelCtx& level) { level.Visitors().MeetMerchant(); }},
    {"ability", [](game::LevelCtx& level) { level.JourneyCtx().OnNewPlayerLevel.Raise(2); }},
    {"event-way",
     [](game::LevelCtx& level) {
         auto& journey = level.JourneyCtx();
         if (const auto* event = journey.EventConfig()) {
             journey.Tilesets().Ways =
                 game::DrawWays(journey.GameCtx().GameConfig().Logic().EventsRework, *event, level.LevelIdx(),
                                *engine::Platform::Current().Random);
         }
         journey.OnEventTilesetChange.Raise([] {});
     }},
    {"potions", [](game::LevelCtx& level) { PotionsWindow(level)->Open(level); }},
    {"road-lit",
     [](game::LevelCtx& level) {
         RoadLitWindow(level, level.GameCtx(), level.JourneyCtx().GameDifficulty())->Open(level);
     }},
    {"revive", [](game::LevelCtx& level) { PlayerDeadWindow(level)->Open(level); }},
    {"won", [](game::LevelCtx& level) { level.JourneyCtx().OnJourneyCompleted.Raise(true); }},
    {"lost", [](game::LevelCtx& level) { level.JourneyCtx().OnJourneyCompleted.Raise(false); }},
};

const RunWindow& Find(const std::string& name) {
    const auto found = std::find_if(std::begin(RunWindows), std::end(RunWindows),
                                    [&](const auto& window) { return window.name == name; });
    if (found == std::end(RunWindows)) throw engine::GameError("there is no such window now: " + name);
    return *found;
}

void OpenWindow(Session& session, Arguments& words) {
    const std::string name = words.Word();
    if (name == "?") {
        for (const auto& [known, open] : game::NamedWindow::All()) std::printf("%s\n", known.c_str());
        for (const auto& window : RunWindows) std::printf("%s (in a run)\n", window.name);
        return;
    }
    const auto game = GameOf(session);
    if (const auto run = game->Journey(); run && run->Level()) {
        return Find(name).open(dynamic_cast<game::LevelCtx&>(*run->Level()));
    }
    const auto menu = game->Menu();
    if (!menu || !menu->Screen()) throw engine::GameError("neither the main menu nor a room is there");
    const auto window = game::NamedWindow::All().find(name);
    if (window == game::NamedWindow::All().end()) throw engine::GameError("there is no such window: " + name);
    if (!window->second(*menu->Screen(), *menu->Screen()))
        throw engine::GameError("it has nothing to show now");
}

}  // namespace

std::vector<Command> WindowCommands() {
    return {{"open", "WINDOW",
             "a window of the main menu or of the run, with what there is to show; \"open ?\" lists them",
             &OpenWindow}};
}
