#include <benchmark/benchmark.h>

#include "Allocations.h"
#include "abilities/PlayerAbilitiesComp.h"
#include "app/GameCtx.h"
#include "app/Program.h"
#include "app/Root.h"
#include "app/RootCtx.h"
#include "combat/projectiles/InstancedProjectileRendererService.h"
#include "engine/audio/SilentAudioDevice.h"
#include "engine/render/NullRenderer.h"
#include "engine/storage/AppFolder.h"
#include "engine/storage/TemporaryFolder.h"
#include "hero/PlayerView.h"
#include "hero/shots/BulletAbilitiesSrv.h"
#include "hero/shots/PlayerBulletsSys.h"
#include "hero/shots/ShotEffects.h"
#include "journey/JourneyCtx.h"

using namespace game;

namespace {

constexpr float Step = 1 / 60.0f;

// A room of the real game.
class Room {
public:
    Room() {
        engine::AppFolder::Choose(_folder.Path());
        _program.emplace(_nothing, std::make_unique<engine::SilentAudioDevice>());
        _program->Platform.Random = std::make_unique<engine::Random>(1);
        _program->Start();
        Run([this] {
            return Game() && Game()->Machine().FsmState() == int(GameNodeFactory::StateId::MainMenu);
        });
        Game()->Machine().Dispatch(
            GameNodeFactory::StartJourney(JourneyStart{.Raid = "buttercup", .LevelIdx = 2}));
        Run([this] { return Game()->Journey() && Game()->Journey()->Level(); });
    }
    ~Room() {
        _program.reset();
        engine::AppFolder::Choose({});
    }
    JourneyCtx& Journey() { return *Game()->Journey(); }

private:
    template <class F>
    void Run(F until) {
        for (int i = 0; i < 2000 && !until(); ++i) _program->Step(Step);
    }
    framework::Ref<GameCtx> Game() { return _program->GetRoot().Context()->Game(); }

    engine::TemporaryFolder _folder;
    engine::NullRenderer _nothing;
    std::optional<Program> _program;
};

// A frame of the hero's shots, all of which bounce off walls, bend towards enemies and fly through them.
void HeroBullets(benchmark::State& state) {
    Room room;
    for (const auto ability :
         {configuration::PlayerAbilityId::WallRicochet, configuration::PlayerAbilityId::Penetration,
          configuration::PlayerAbilityId::Blaze}) {
        room.Journey().IncreaseAbility(ability);
    }
    ILevelCtx& level = *room.Journey().Level();
    const auto hero = level.PlayerPivotRefComp().Val;
    BulletAbilitiesSrv abilities(level, nullptr);
    ShotEffects effects(level, *hero->GetComponent<PlayerView>());
    PlayerBulletsSys bullets(level, abilities, effects);
    int turn = 0;
    const auto step = [&] {
        for (int missing = static_cast<int>(state.range(0)) - bullets.Count(); missing > 0; --missing) {
            BulletSpawnInfo shot;
            shot.Position = hero->Position() + glm::vec3(0, 0.5f, 0);
            shot.Direction = Turned({0, 0, 1}, static_cast<float>(++turn * 7));
            shot.Timeout = 1 + static_cast<float>(turn % 10) * 0.1f;
            shot.AngularSpeed = 90;
            bullets.CreateBullet(shot, "arrow");
        }
        bullets.OnUpdate(Step);
        level.GraphicsProjectileRenderer().Render(Step);
    };
    for (int i = 0; i < 600; ++i) step();
    const auto before = Allocations();
    for (auto _ : state) step();
    state.counters["allocations"] =
        benchmark::Counter(static_cast<double>(Allocations() - before), benchmark::Counter::kAvgIterations);
}
BENCHMARK(HeroBullets)->Arg(50)->Arg(200)->Arg(999)->Unit(benchmark::kMicrosecond);

}  // namespace
