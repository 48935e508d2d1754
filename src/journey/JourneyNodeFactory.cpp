#include "journey/JourneyNodeFactory.h"

#include "journey/JourneyCtx.h"

namespace game {

using framework::Make;
using framework::NodeScope;
using State = JourneyNodeFactory::StateId;

JourneyNodeFactory::JourneyNodeFactory(JourneyCtx& journey)
    : AFsmNodeFactory(journey,
                      [this] {
                          const auto level = [this](Machine& fsm, const LoadLevel& event) {
                              return LevelScope(fsm, event);
                          };
                          const auto next = [](Machine& fsm, const LevelDone& event) {
                              fsm.Dispatch(LoadLevel(event.LevelIdx + 1));
                          };
                          const auto again = [this](Machine& fsm, const ResetToLevel& event) {
                              if (event.Reset) {
                                  _journey.Reset(false);
                              } else {
                                  _journey.ResetCharacter(true);
                              }
                              fsm.Dispatch(LoadLevel(event.LevelIdx, event.Layout));
                          };
                          return framework::FsmBuilder(State::Init)
                              .On<LoadLevel>(State::Init, State::Level, level)
                              .On<ResetToLevel>(State::Level, State::ResetToLevel, again)
                              .On<LevelDone>(State::Level, State::LevelDone, next)
                              .On<LoadLevel>(State::LevelDone, State::Level, level)
                              .On<LoadLevel>(State::ResetToLevel, State::Level, level)
                              .ToFsm();
                      }()),
      _journey(journey) {}

framework::ANodeScope::Ptr JourneyNodeFactory::LevelScope(Machine& fsm, const LoadLevel& event) {
    const auto scope = Make<NodeScope>();
    _journey.LoadLevel(
        event.LevelIdx, event.Layout,
        framework::Bound(&fsm, [&fsm](std::int32_t levelIdx) { fsm.Dispatch(LevelDone(levelIdx)); }),
        [open = framework::Ref<NodeScope>(scope)](const JourneyCtx::MakeLevel& makeLevel) {
            // The player may have left the run while the scene was loading.
            if (open && !open->IsDisposed()) open->AddCtxNode(makeLevel());
        });
    return scope;
}

}  // namespace game
