/*
 * Gathers what a script may ask about the running game into one plain structure and writes it as
 * JSON. DescribeState fills it from the outside in: program, root, game, then the run through
 * DescribeRun. Each layer is read only if it is there, and otherwise keeps its defaults.
 */
#include "State.h"

#include "app/GameCtx.h"
#include "app/Program.h"
#include "app/Root.h"
#include "app/RootCtx.h"
#include "configuration/application/GameSettings.h"
#include "engine/core/Describe.h"
#include "engine/core/Json.h"
#include "journey/JourneyCtx.h"
#include "meta/IMetaContext.h"
#include "profile/IMetaState.h"
#include "profile/chapters/ChaptersProgressionState.h"
#include "profile/currency/CurrencyState.h"
#include "run/level/ILevelCtx.h"

namespace game {

DESCRIBE_ENUM(RootStateId, Init, Boot, Game, Error)
using GameStateId = GameNodeFactory::StateId;
// The state machine's number is cast to this type in DescribeState, so that it can be written as a
// name.
DESCRIBE_ENUM(GameStateId, Init, Load, MainMenu, Journey)

struct Hero {
    // The position stays 0, 0 while the run has no level or the level no pivot for the player.
    std::int32_t health = 0, maximum = 0, level = 1;
    float x = 0, z = 0;
    std::vector<configuration::PlayerAbilityId> abilities;
};
DESCRIBE(Hero, health, maximum, level, x, z, abilities)

// The names of the members are what scripts ask for.
struct State {
    std::int64_t frame = 0;
    bool paused = false;
    std::string language;
    RootStateId root = RootStateId::Init;
    bool offline = false;
    // From here on only while the game runs.
    std::optional<GameStateId> game;
    // These stay 0 without a game, so a 0 alone doesn't tell an empty purse from a game that isn't
    // loaded; "game" does.
    std::int32_t soft = 0, hard = 0;
    std::int32_t kills = 0;  // of all runs that have ended
    // From here on only during a run.
    std::optional<std::string> run;  // the chapter or event
    std::optional<std::string> chapter;
    std::optional<std::int32_t> stage;
    // These need a level as well as a run, so they can be empty while the stage is set.
    std::optional<std::int32_t> enemies, wave;
    std::optional<Hero> hero;
};
// A new member has to be named here too, or it won't be in the JSON.
DESCRIBE(State, frame, paused, language, root, offline, game, soft, hard, kills, run, chapter, stage, enemies,
         wave, hero)

static void DescribeRun(JourneyCtx& run, State& state) {
    state.chapter = run.CurrentChapterConfig().Name;
    // Outside an event the run goes by its chapter, which is why the chapter is read first.
    state.run = run.Event().empty() ? *state.chapter : run.Event();
    state.stage = run.CurrentLevelIndex();
    state.hero = Hero{.health = run.PlayerHp()->Hp(),
                      .maximum = run.PlayerHp()->MaxHp(),
                      .level = run.PlayerLevel(),
                      .abilities = run.Abilities().GetAbilitiesList()};
    const auto level = run.Level();
    // The run is there but no room is: what is filled so far stands.
    if (!level) return;
    state.enemies = level->EnemiesCount();
    state.wave = level->CurrentWave();
    if (const auto pivot = level->PlayerPivotRefComp().Val) {
        state.hero->x = pivot->Position().x;
        state.hero->z = pivot->Position().z;
    }
}

}  // namespace game

std::string DescribeState(game::Program& program) {
    const auto& root = *program.GetRoot().Context();
    game::State state;
    state.frame = program.Frame.Count();
    // Only a full stop counts as paused; slowed time doesn't.
    state.paused = program.Frame.TimeScale() == 0;
    state.language = program.Settings.Language().Get();
    state.root = root.State();
    state.offline = root.OfflineConfiguration();
    if (const auto game = root.Game()) {
        state.game = static_cast<game::GameStateId>(game->Machine().FsmState());
        const auto& profile = game->MetaContext().State();
        state.soft = profile.Currency().Soft().Get();
        state.hard = profile.Currency().Hard().Get();
        state.kills = profile.ChaptersProgression().TotalMobsKilled().Get();
        if (const auto run = game->Journey()) DescribeRun(*run, state);
    }
    return engine::WriteJson(state);
}
