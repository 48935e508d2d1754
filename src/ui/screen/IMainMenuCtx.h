#pragma once
#include "framework/nodes/IContext.h"
#include "services/IGameCtx.h"

namespace game {

class MainMenuSceneView;
struct JourneyStart;

// The main menu: what its scene shows, and the ways out of it.
class IMainMenuCtx : public virtual framework::IContext {
public:
    virtual IGameCtx& GameCtx() const = 0;
    virtual game::MainMenuSceneView& MainMenuSceneView() const = 0;

    // At the end of the frame a run or a new menu takes the menu's place.
    virtual void StartJourney(JourneyStart start) = 0;
    virtual void Reload() = 0;
};

}  // namespace game
