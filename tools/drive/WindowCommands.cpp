#include <iterator>

#include "Arguments.h"
#include "Command.h"
#include "Runs.h"
#include "Session.h"
#include "app/menu/MainMenuCtx.h"
#include "app/menu/MainScreenCtx.h"
#include "app/menu/OpenByName.h"
#include "level/LevelCtx.h"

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
    {"event-way", [](game::LevelCtx& level) { level.JourneyCtx().OnEventTilesetChange.Raise([] {}); }},
    {"revive", [](game::LevelCtx& level) { level.JourneyCtx().Dialogs().OpenPlayerDead(level); }},
    {"won", [](game::LevelCtx& level) { level.JourneyCtx().OnJourneyCompleted.Raise(true); }},
    {"lost", [](game::LevelCtx& level) { level.JourneyCtx().OnJourneyCompleted.Raise(false); }},
};

template <class Windows>
auto Find(const Windows& windows, const std::string& name) {
    const auto found = std::find_if(std::begin(windows), std::end(windows),
                                    [&](const auto& window) { return window.name == name; });
    if (found == std::end(windows)) throw engine::GameError("there is no such window now: " + name);
    return *found;
}

void OpenWindow(Session& session, Arguments& words) {
    const std::string name = words.Word();
    if (name == "?") {
        for (const auto& window : game::NamedWindows()) std::printf("%s\n", window.name);
        for (const auto& window : RunWindows) std::printf("%s (in a run)\n", window.name);
        return;
    }
    const auto game = GameOf(session);
    if (const auto run = game->Journey(); run && run->Level()) {
        return Find(RunWindows, name).open(dynamic_cast<game::LevelCtx&>(*run->Level()));
    }
    const auto menu = game->Menu();
    if (!menu || !menu->Screen()) throw engine::GameError("neither the main menu nor a room is there");
    if (!Find(game::NamedWindows(), name).open(*menu->Screen(), *menu->Screen())) {
        throw engine::GameError("the game doesn't have it yet");
    }
}

}  // namespace

std::vector<Command> WindowCommands() {
    return {{"open", "WINDOW",
             "a window of the main menu or of the run, with what there is to show; \"open ?\" lists them",
             &OpenWindow}};
}
