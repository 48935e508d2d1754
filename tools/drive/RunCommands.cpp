/*
 * Commands with which a script starts, steers and ends runs, and the table that binds each word to
 * its handler. Handlers that need the game get it through GameOf, which first waits until it has
 * come as far as the menu; those that need the run use RunOf, which throws when there is none.
 * Handlers that must see a result step the session frame by frame until it is there, while the
 * others make their change and return at once. Unknown names are refused with a list of the known
 * ones.
 */
#include <cstdio>

#include "Arguments.h"
#include "Command.h"
#include "Life.h"
#include "Runs.h"
#include "Session.h"
#include "app/GameCtx.h"
#include "app/Root.h"
#include "app/RootCtx.h"
#include "configuration/GameConfiguration.h"
#include "configuration/rules/LogicalConfiguration.h"
#include "configuration/rules/RowKey.h"
#include "engine/core/Describe.h"
#include "framework/debug/DebugTools.h"
#include "journey/JourneyCtx.h"
#include "level/LevelCtx.h"
#include "level/layout/LevelEnemiesConfig.h"
#include "meta/IMetaContext.h"
#include "meta/common/MetaCommonController.h"
#include "meta/tutorial/TutorialController.h"
#include "profile/progress/TutorialState.h"
#include "services/GameProgressSaveService.h"
#include "ui/menu/MainMenuCtx.h"
#include "ui/menu/MainScreenCtx.h"

namespace {

using configuration::RowKey;

// Use the result at once: the reference keeps nothing alive, and a later step of the game may end
// the run.
game::JourneyCtx& RunOf(Session& session) {
    const auto journey = GameOf(session)->Journey();
    if (!journey) throw engine::GameError("no run is being played");
    return *journey;
}

template <class Names>
[[noreturn]] void Refuse(const std::string& name, const Names& allowed) {
    std::string text = "there is no \"" + name + "\"; there are:";
    for (const auto& each : allowed) text += " " + each;
    throw engine::GameError(text);
}

// Events are searched before raids, so a name that both have starts the event, in the raid that
// its row names. Both sides of the comparison go through RowKey, and so do the names listed on
// refusal, so whatever is listed can be typed back.
game::JourneyStart StartAt(const configuration::LogicalConfiguration& rules, const std::string& name) {
    std::vector<std::string> names;
    for (const auto& [event, row] : rules.EventsRework.EventsRework) {
        if (RowKey(event) == RowKey(name)) return {.Raid = row.Raid, .Event = event};
        names.push_back(RowKey(event));
    }
    for (const auto& [raid, row] : rules.Raids.RaidsLookup) {
        if (RowKey(raid) == RowKey(name)) return {.Raid = raid};
        names.push_back(RowKey(raid));
    }
    Refuse(name, names);
}

void StartRunAt(Session& session, Arguments& words) {
    const auto game = GameOf(session);
    auto start = StartAt(game->GameConfig().Logic(), words.Word());
    while (!words.IsEmpty()) {
        const auto word = words.Word();
        // A word that reads as a number is the stage, and any other must be a difficulty. Their
        // order is free and a later word replaces an earlier one of its kind: "3 hard 5" starts at
        // level index 5 on hard.
        if (const auto stage = engine::ParseNumber<std::int32_t>(word)) {
            start.LevelIdx = *stage;
        } else if (word == "normal" || word == "hard") {
            start.GameDifficulty =
                word == "hard" ? configuration::GameDifficulty::Hard : configuration::GameDifficulty::Normal;
        } else {
            Refuse(word, std::vector<std::string>{"normal", "hard"});
        }
    }
    StartRun(session, start);
}

// Whoever is new begins in the tutorial; this player has done with it.
void GoToMenu(Session& session, Arguments&) {
    const auto game = GameOf(session);
    game->MetaContext().Tutorial().Reach(game::TutorialStep::CoreTutorialCompleted);
    const auto inMenu = [&] { return game->Menu() && game->Menu()->Screen(); };
    // Either may turn up first, because a run can already be on its way when the tutorial is
    // marked as done. Waiting for the menu alone could then last until the patience ends.
    WaitFor(session, "the menu or a run", [&] { return inMenu() || game->Journey(); });
    if (game->Journey()) {
        game->GameProgressSaveService().Reset();  // given up: the menu doesn't ask whether to go on
        game->Machine().Dispatch(game::GameNodeFactory::OpenMainMenu());
    }
    WaitFor(session, "the main menu", inMenu);
}

void Learn(Session& session, Arguments& words) {
    const auto name = words.Word();
    if (const auto ability = engine::ParseEnum<configuration::PlayerAbilityId>(name)) {
        // The run is asked for only once the name is known, so a misspelt ability is refused as
        // such even when no run is being played.
        return RunOf(session).IncreaseAbility(*ability);
    }
    std::vector<std::string> names;
    // The names come from the description of the enum, so the list follows it when abilities are
    // added.
    for (const auto& value : engine::TypeOf<configuration::PlayerAbilityId>().As<engine::EnumInfo>().values) {
        names.emplace_back(value.name);
    }
    Refuse(name, names);
}

// In place of all others, above the middle of the room.
void LetEnemyCome(Session& session, Arguments& words) {
    const auto name = words.Word();
    const auto& rules = GameOf(session)->GameConfig().Logic().Enemies;
    if (!rules.Enemies.Find(RowKey(name))) {
        // Built only for the refusal, which shows each enemy with its tag beside the name.
        game::LevelEnemiesConfig all;
        all.Build(rules);
        std::vector<std::string> names;
        for (const auto& enemy : all.Enemies()) names.push_back(RowKey(enemy.Name) + " (" + enemy.Tag + ")");
        Refuse(name, names);
    }
    // Raised before the newcomer is there, so that it is meant for the others only.
    RunOf(session).KillEnemies.Raise();
    dynamic_cast<game::LevelCtx&>(*RunOf(session).Level()).Enemies().SpawnAtPosition(name, {0, 0, 1});
}

// A player who wants on taps away whatever the menu shows by itself; it is told in its order.
void ReachRest(Session& session, Arguments&) {
    const auto game = GameOf(session);
    // Rest has to last for 60 checks in a row. One restless frame sets the count back to 0, since
    // another window may open by itself shortly after the last has closed.
    int calm = 0;
    std::string told;
    WaitFor(session, "the menu to be at rest", [&, frame = 0]() mutable {
        const auto menu = game->Menu();
        const auto screen = menu ? menu->Screen() : nullptr;
        // Without a screen this is an empty list of the same type, so that the name below comes
        // out empty too.
        const auto open = screen ? screen->Windows().Open() : decltype(screen->Windows().Open()){};
        const std::string name = open.empty() ? "" : open.back()->Name();
        // The name of the last frame's top window is kept, so a window that stays for many frames
        // is printed once, and again only if it returns after another or after none.
        if (!name.empty() && name != told) std::printf("closes %s\n", name.c_str());
        told = name;
        const bool rests = IsMenuAtRest(*game);
        calm = rests ? calm + 1 : 0;
        // Only restless frames count here, and every 20th of them answers a window. That leaves a
        // window time to react before it is answered again.
        if (!rests && ++frame % 20 == 0) AnswerWindow(session.Game());
        return calm == 60;
    });
}

// This is no test of skill: nobody has to win a long fight.
void FinishRun(Session& session, Arguments& words) {
    // Patience is 72000 frames, counted in a loop of its own because WaitFor gives up after 3600,
    // too few for a whole run.
    constexpr int LongFight = 60, Patience = 20 * 60 * 60;  // frames
    const auto game = GameOf(session);
    WaitFor(session, "the run", [&] { return game->Journey() && game->Journey()->Level(); });
    session.SetGod(true);
    session.SetBot(true);
    for (int frame = 1; game->Journey(); ++frame) {
        if (frame > Patience) throw engine::GameError("the run never ends");
        // At frames 60, 120, 180 and so on all enemies are told to die, so no fight can hold the
        // bot up for longer than that.
        if (frame % LongFight == 0) game->Journey()->KillEnemies.Raise();
        session.Step();
    }
    // Both helpers are switched off before the menu is cleared; otherwise the session would go on
    // calling the bot in each frame there.
    session.SetBot(false);
    session.SetGod(false);
    ReachRest(session, words);
}

bool OnOff(Arguments& words) {
    const auto word = words.Word();
    // Anything else throws instead of passing for "off", so a misspelt script stops here.
    if (word != "on" && word != "off") throw engine::GameError("on or off");
    return word == "on";
}

}  // namespace

std::vector<Command> RunCommands() {
    return {
        {"run", "NAME [STAGE] [normal|hard]", "starts a run through a chapter or event", &StartRunAt},
        {"menu", "", "gives up the tutorial or run and goes to the main menu", &GoToMenu},
        {"finish", "", "the bot plays the run to its end, with help, and goes on to the menu", &FinishRun},
        {"rest", "", "closes all that the menu shows by itself, and says what", &ReachRest},
        {"learn", "ABILITY", "the hero takes this ability now", &Learn},
        {"enemy", "NAME", "this enemy fights the hero, in place of all others", &LetEnemyCome},
        {"bot", "on|off", "a simple player plays",
         [](Session& session, Arguments& words) { session.SetBot(OnOff(words)); }},
        {"damage", "on|off", "the hero's hits and abilities hurt",
         [](Session& session, Arguments& words) { RunOf(session).SwitchPlayerDamage(OnOff(words)); }},
        {"forget", "", "the hero forgets what he has learned in this run",
         [](Session& session, Arguments&) {
             RunOf(session).CheatResetAbilities();
             RunOf(session).ResetCharacter(true);
         }},
        {"experience", "", "the hero has all the experience of a run; no level is left to reach",
         [](Session& session, Arguments&) { RunOf(session).CheatMaximumExperience(); }},
        {"again", "", "the present room begins anew",
         [](Session& session, Arguments&) { RunOf(session).ReloadLevel(); }},
        {"hits", "on|off", "shows where shots and flames strike",
         [](Session&, Arguments& words) { framework::DebugTools::ShowsHits = OnOff(words); }},
        {"god", "on|off", "nothing hurts the hero",
         [](Session& session, Arguments& words) { session.SetGod(OnOff(words)); }},
    };
}
