#pragma once
#include "framework/fsm/AFsmNodeFactory.h"
#include "framework/nodes/ANodeScope.h"
#include "run/JourneyStart.h"

namespace game {

class GameCtx;

// Makes the machine that takes the player from the loading of their profile to the main menu, and from there
// into runs and back.
class GameNodeFactory final : public framework::AFsmNodeFactory {
public:
    enum class StateId { Init, Load, MainMenu, Journey };

    struct Load : framework::AFsmEvent<Load> {};
    struct OpenMainMenu : framework::AFsmEvent<OpenMainMenu> {};
    struct StartJourney : framework::AFsmEvent<StartJourney> {
        explicit StartJourney(JourneyStart start) : Start(std::move(start)) {}
        JourneyStart Start;
    };

    explicit GameNodeFactory(GameCtx& game);

private:
    using Scope = framework::ANodeScope::Ptr;
    using Machine = framework::IFsmEventDispatcher;

    void OnCreateFsmNode(Machine& fsm) override { fsm.Dispatch(Load()); }
    Scope MainMenuScope(Machine& fsm);
    Scope JourneyScope(Machine& fsm, const StartJourney& event);

    GameCtx& _game;
};

}  // namespace game
