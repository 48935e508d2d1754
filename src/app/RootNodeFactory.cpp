/*
 * Builds the state machine that brings the program from its start to the running game, and does
 * the work of the Boot state. One attempt is a promise chain on the root context, and its outcome
 * comes back as an event: StartGame on success, Error on failure. From Error a further Boot event
 * runs the same attempt again.
 */
#include "app/RootNodeFactory.h"

#include "app/GameCtx.h"
#include "app/RootCtx.h"
#include "framework/nodes/CtxNodeScope.h"

namespace game {

using framework::IFsmEventDispatcher;
using framework::Unit;

// The lambdas may use _root although it is set after the base class, because they run only on
// later events.
RootNodeFactory::RootNodeFactory(RootCtx& root)
    : AFsmNodeFactory(
          root,
          framework::FsmBuilder(RootStateId::Init)
              .On<Boot>(RootStateId::Init, RootStateId::Boot, [this](auto& fsm) { RunBoot(fsm); })
              .On<StartGame>(RootStateId::Boot, RootStateId::Game,
                             [this] { return framework::Make<framework::CtxNodeScope>(_root.TakeGame()); })
              .On<Error>(RootStateId::Boot, RootStateId::Error,
                         [this](auto& fsm) { _root.ShowNoInternetWindow(Boot::DefaultDispatcher(fsm)); })
              .On<Boot>(RootStateId::Error, RootStateId::Boot, [this](auto& fsm) { RunBoot(fsm); })
              .ToFsm()),
      _root(root) {}

void RootNodeFactory::RunBoot(IFsmEventDispatcher& fsm) {
    constexpr int FramesBeforeGame = 5;
    const auto root = framework::Self(&_root);
    root->SetLoader(0);
    root->SetLoaderTarget(0.95f);
    root->LogIn();
    root->Setup()
        .Then([root](Unit) {
            root->SetLoader(1);
            root->SetLoaderTarget(1);
            return root->SkipFrames(FramesBeforeGame);
        })
        .Then([root, start = StartGame::DefaultDispatcher(fsm)](Unit) {
            // Has to come before start(): on entering Game the machine takes the context made here
            // with TakeGame. If this throws, Catch turns it into Error.
            root->MakeGame();
            start();
        })
        .Catch([failed = Error::DefaultDispatcher(fsm)](const std::exception_ptr& failure) mutable {
            engine::Guard("start of the game", [&] { std::rethrow_exception(failure); });
            failed();
        });
}

}  // namespace game
