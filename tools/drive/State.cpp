#include "State.h"

#include "app/GameCtx.h"
#include "app/Program.h"
#include "app/Root.h"
#include "app/RootCtx.h"
#include "configuration/application/GameSettings.h"
#include "engine/core/Describe.h"
#include "engine/core/Json.h"
#include "meta/IMetaContext.h"
#include "profile/IMetaState.h"
#include "profile/currency/ICurrencyState.h"

namespace game {

DESCRIBE_ENUM(RootStateId, Init, Boot, Game, Error)
using GameStateId = GameNodeFactory::StateId;
DESCRIBE_ENUM(GameStateId, Init, Load, MainMenu, Journey)

// The names of the members are what scripts ask for.
struct State {
    std::int64_t frame = 0;
    bool paused = false;
    std::string language;
    RootStateId root = RootStateId::Init;
    bool offline = false;
    // From here on only while the game runs.
    std::optional<GameStateId> game;
    std::int32_t soft = 0, hard = 0;
};
DESCRIBE(State, frame, paused, language, root, offline, game, soft, hard)

}  // namespace game

std::string DescribeState(game::Program& program) {
    const auto& root = *program.GetRoot().Context();
    game::State state;
    state.frame = program.Frame.Count();
    state.paused = program.Frame.TimeScale() == 0;
    state.language = program.Settings.Language().Get();
    state.root = root.State();
    state.offline = root.OfflineConfiguration();
    if (const auto game = root.Game()) {
        state.game = static_cast<game::GameStateId>(game->Machine().FsmState());
        const auto& profile = game->MetaContext().State();
        state.soft = profile.Currency().Soft().Get();
        state.hard = profile.Currency().Hard().Get();
    }
    return engine::WriteJson(state);
}
