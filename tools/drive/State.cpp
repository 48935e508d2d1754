#include "State.h"

#include "app/Program.h"
#include "engine/core/Describe.h"
#include "engine/core/Json.h"

namespace {

struct State {
    std::int64_t frame = 0;
    bool paused = false;
};
DESCRIBE(State, frame, paused)

}  // namespace

std::string DescribeState(game::Program& game) {
    State state;
    state.frame = game.Frame.Count();
    state.paused = game.Frame.TimeScale() == 0;
    return engine::WriteJson(state);
}
