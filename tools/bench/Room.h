#pragma once
#include <optional>

#include "app/GameCtx.h"
#include "app/Program.h"
#include "app/Root.h"
#include "app/RootCtx.h"
#include "engine/audio/SilentAudioDevice.h"
#include "engine/render/NullRenderer.h"
#include "engine/storage/AppFolder.h"
#include "engine/storage/TemporaryFolder.h"
#include "journey/JourneyCtx.h"

namespace game {

// A room of the real game.
class Room {
public:
    static constexpr float Step = 1 / 60.0f;

    Room() {
        engine::AppFolder::Choose(_folder.Path());
        _program.emplace(_nothing, std::make_unique<engine::SilentAudioDevice>());
        _program->Platform.Random = std::make_unique<engine::Random>(1);
        _program->Start();
        RunUntil([this] {
            return Game() && Game()->Machine().FsmState() == int(GameNodeFactory::StateId::MainMenu);
        });
        Game()->Machine().Dispatch(
            GameNodeFactory::StartJourney(JourneyStart{.Raid = "buttercup", .LevelIdx = 2}));
        RunUntil([this] { return Game()->Journey() && Game()->Journey()->Level(); });
    }
    ~Room() {
        _program.reset();
        engine::AppFolder::Choose({});
    }
    void Run(int frames) {
        while (frames-- > 0) _program->Step(Step);
    }
    JourneyCtx& Journey() { return *Game()->Journey(); }

private:
    template <class F>
    void RunUntil(F until) {
        for (int i = 0; i < 2000 && !until(); ++i) _program->Step(Step);
    }
    framework::Ref<GameCtx> Game() { return _program->GetRoot().Context()->Game(); }

    engine::TemporaryFolder _folder;
    engine::NullRenderer _nothing;
    std::optional<Program> _program;
};

}  // namespace game
