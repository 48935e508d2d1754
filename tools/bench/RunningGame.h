#pragma once
#include "app/Program.h"
#include "engine/render/NullRenderer.h"
#include "engine/storage/TemporaryFolder.h"
#include "journey/JourneyCtx.h"
#include "run/JourneyStart.h"

namespace game {

class GameCtx;

// The real game of a player who has done with the tutorial, in its main menu.
class RunningGame {
public:
    // Without a renderer nothing is drawn; one that is given stays the caller's.
    explicit RunningGame(engine::IRenderer* renderer = nullptr);
    ~RunningGame();
    RunningGame(const RunningGame&) = delete;
    RunningGame& operator=(const RunningGame&) = delete;

    // As a new start of the program finds it: the same player, and no picture unpacked.
    void Reopen(engine::IRenderer& renderer);
    void Step(int frames = 1);
    void StartRun(const JourneyStart& start);
    GameCtx& Game() const;
    JourneyCtx& Run() const;

private:
    void Open(engine::IRenderer& renderer);
    void WaitForMenu();
    void WaitFor(const engine::Callback<bool()>& holds);

    engine::TemporaryFolder _folder;
    engine::NullRenderer _nothing;
    std::optional<Program> _program;
};

}  // namespace game
