#pragma once
#include "framework/fsm/AFsmNodeFactory.h"

namespace game {

class RootCtx;

enum class RootStateId { Init, Boot, Game, Error };

// Makes the machine that starts the game. Once the game runs, it stays there.
class RootNodeFactory final : public framework::AFsmNodeFactory {
public:
    struct Boot : framework::AFsmEvent<Boot> {};
    struct StartGame : framework::AFsmEvent<StartGame> {};
    struct Error : framework::AFsmEvent<Error> {};

    explicit RootNodeFactory(RootCtx& root);

private:
    void OnCreateFsmNode(framework::IFsmEventDispatcher& fsm) override { fsm.Dispatch(Boot()); }
    void RunBoot(framework::IFsmEventDispatcher& fsm);

    RootCtx& _root;
};

}  // namespace game
