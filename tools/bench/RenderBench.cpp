/*
 * Times a crowded scene with real OpenGL ES drawing, with a renderer that draws nothing, with
 * 1,000 trails, and for the very first picture. BusyRoom fills the global scene, Step animates it,
 * and Draw hands the Stage and the HUD to whichever renderer it is given. Resources come first in
 * each benchmark, because looks are loaded through the current ones. As the scene is shared, each
 * benchmark leaves it cleared for the next.
 */
#include <benchmark/benchmark.h>
#include <sys/resource.h>

#include <cmath>
#include <glm/gtc/matrix_transform.hpp>

#include "Allocations.h"
#include "engine/platform/OffscreenContext.h"
#include "engine/render/Camera.h"
#include "engine/render/CanvasBatch.h"
#include "engine/render/Figure.h"
#include "engine/render/NullRenderer.h"
#include "engine/render/ParticleEffect.h"
#include "engine/render/ShadowBlob.h"
#include "engine/render/Stage.h"
#include "engine/render/TrailSet.h"
#include "engine/render/gles/GlesRenderer.h"
#include "engine/scene/Resources.h"
#include "engine/scene/SceneSystem.h"

using namespace engine;

namespace {

constexpr const char* Looks[] = {"waxling",  "flittermouse", "rattlepot", "frostcap", "cobbleback",
                                 "snufflet", "emberbug",     "thistlet",  "draught",  "gobblecook"};

// A room of 15 × 40 metres with 60 moving figures, 1,000 projectiles and a full HUD.
class BusyRoom {
public:
    explicit BusyRoom(int quality) {
        const auto object = SceneObject::Create("Camera");
        auto& camera = object->AddComponent<Camera>();
        camera.Orthographic = true;
        camera.OrthographicSize = 10.4f;
        camera.Background = {0.1f, 0.2f, 0.3f, 1};
        camera.Post.bloom = 0.7f;
        camera.Post.quality = quality;
        object->SetForward({0, -0.82f, 0.57f});
        // Steps back 40 m against the view, to about (0, 32.8, -22.8), so that the camera looks at
        // the middle of the room.
        object->SetPosition(object->Forward() * -40.0f);
        for (int x = -7; x <= 7; ++x) {
            for (int z = -20; z < 20; ++z) {
                // 15 by 40 gives 600 floor tiles, and the columns at -7 and 7 add 80 walls.
                Place("tiles/grass", {x, 0, z}).ThrowsShadow = false;
                if (std::abs(x) == 7) Place("things/wall", {x, 0, z});
            }
        }
        for (int i = 0; i < 60; ++i) {
            // Eight figures to a row; the division by 8 is a whole one. Figure 59 is fourth in row
            // 7, at x = -0.8 and z = 7.4.
            Figure& figure =
                Place(std::string("enemies/") + Looks[i % 10], {i % 8 * 1.6f - 5.6f, 0, i / 8 * 2.2f - 8});
            figure.Owner().AddComponent<ShadowBlob>();
            // Step turns these parts without a check, so each of the looks needs a part named
            // "Body". The scene owns them.
            _bodies.push_back(figure.Owner().Find("Body"));
        }
        auto& fire = SceneObject::Create("Fire")->AddComponent<ParticleEffect>();
        fire.SetEffect("effects/fire");
        _shot = Resources::Current().Load<Look>("looks/shots/spark")->Shape();
        // Sized once here; Step only overwrites the matrices and so allocates nothing for them.
        _places.resize(1000);
        for (int i = 0; i < 300; ++i) AddButton(i);
    }
    ~BusyRoom() { SceneSystem::Get().Clear(); }

    void Step() {
        _time += 1 / 60.0f;
        for (std::size_t i = 0; i < _bodies.size(); ++i) {
            // The index shifts the phase, so the bodies swing by up to 0.2 radians without moving
            // in unison.
            _bodies[i]->SetLocalRotation(
                glm::angleAxis(std::sin(_time * 5 + float(i)) * 0.2f, glm::vec3(0, 0, 1)));
        }
        for (std::size_t i = 0; i < _places.size(); ++i) {
            // Each projectile flies 8 m outwards from the middle in a second and starts again. At
            // time 0, number 100 is at the fraction 0.3 of 1.3, which is 2.4 m.
            const float angle = float(i) * 0.7f, way = std::fmod(_time + float(i) * 0.013f, 1.0f) * 8;
            _places[i] = glm::translate(glm::mat4(1), {std::sin(angle) * way, 0.6f, std::cos(angle) * way});
        }
        SceneSystem::Get().Update(1 / 60.0f);
    }
    void Draw(IRenderer& renderer) {
        // The projectiles are handed over anew for each picture, before the Stage draws.
        Stage::Get().InstancesOfThisFrame().Draw(_shot, {}, _places, 0, false);
        renderer.BeginFrame();
        Stage::Get().Draw(renderer, _time);
        renderer.DrawCanvas(_hud);
        renderer.EndFrame();
    }

private:
    static Figure& Place(const std::string& look, glm::vec3 position) {
        const auto object = SceneObject::Create(look);
        object->SetPosition(position);
        auto& figure = object->AddComponent<Figure>();
        figure.SetLook("looks/" + look);
        return figure;
    }
    // Appends one square of 30 by 30 to the HUD, 30 squares to a row: number 31 lies at (36, 20).
    // Number 0 has to come first, because it creates the command that the last line extends.
    void AddButton(int number) {
        const auto first = std::uint32_t(_hud.vertices.size());
        for (const glm::vec2 corner : {glm::vec2(0, 0), glm::vec2(1, 0), glm::vec2(1, 1), glm::vec2(0, 1)}) {
            CanvasVertex vertex;
            vertex.position = glm::vec2(number % 30 * 36, number / 30 * 20) + corner * 30.0f;
            _hud.vertices.push_back(vertex);
        }
        // Two triangles share four corners: button 2 starts at vertex 8 and gives 8, 9, 10 and 8,
        // 10, 11.
        for (const std::uint32_t corner : {0, 1, 2, 0, 2, 3}) _hud.indices.push_back(first + corner);
        // A new command every 50 buttons makes six in all. This button's six indices are already
        // in the list, hence the minus 6: button 50 starts at 306 - 6 = 300.
        if (number % 50 == 0) _hud.commands.push_back({{}, std::uint32_t(_hud.indices.size()) - 6, 0});
        _hud.commands.back().indexCount += 6;
    }

    std::vector<SceneObject*> _bodies;
    std::vector<glm::mat4> _places;
    std::shared_ptr<const Mesh> _shot;
    CanvasBatch _hud;
    float _time = 0;
};

// User time of the whole process, including a driver's own threads but not time spent in the
// kernel.
double CpuSeconds() {
    rusage usage{};
    getrusage(RUSAGE_SELF, &usage);
    return double(usage.ru_utime.tv_sec) + double(usage.ru_utime.tv_usec) * 1e-6;
}

// Without a GPU: what counts are the draw calls and allocations.
void DrawBusyRoom(benchmark::State& state) {
    const Resources resources{ContentFolder("content")};
    OffscreenContext context({1080, 1920});
    GlesRenderer renderer(context);
    // Declared last, so it is destroyed first and clears the scene while renderer, context and
    // resources still exist.
    BusyRoom room(int(state.range(0)));
    for (int i = 0; i < 100; ++i) room.Step();
    // Five pictures before counting keep the one-time work of the first ones out of the averages.
    for (int i = 0; i < 5; ++i) room.Draw(renderer);
    const auto before = Allocations();
    const double cpu = CpuSeconds();
    for (auto _ : state) {
        room.Step();
        room.Draw(renderer);
    }
    const auto frames = double(state.iterations());
    state.counters["allocations"] = double(Allocations() - before) / frames;
    state.counters["cpu_ms"] = (CpuSeconds() - cpu) * 1000 / frames;
    state.counters["draw_calls"] = renderer.Counters().drawCalls;
    state.counters["triangles"] = renderer.Counters().triangles;
}
BENCHMARK(DrawBusyRoom)->ArgName("quality")->Arg(0)->Arg(1)->Unit(benchmark::kMillisecond)->UseRealTime();

// Our own share of a frame, without drawing.
void CollectBusyRoom(benchmark::State& state) {
    const Resources resources{ContentFolder("content")};
    NullRenderer renderer;
    BusyRoom room(1);
    for (int i = 0; i < 100; ++i) room.Step();
    // No Step here: the room stands still, and only gathering and handing over the picture is
    // timed.
    for (auto _ : state) room.Draw(renderer);
}
BENCHMARK(CollectBusyRoom)->Unit(benchmark::kMillisecond);

// 1,000 shots, half of them straight, half of them in bends: moving and collecting their trails.
void Fly1000Trails(benchmark::State& state) {
    const Resources resources{ContentFolder("content")};
    auto& trails = SceneObject::Create("Trails")->AddComponent<TrailSet>();
    auto& camera = SceneObject::Create("Camera")->AddComponent<Camera>();
    camera.Orthographic = true;
    camera.Owner().SetForward({0, -1, 0});
    NullRenderer renderer;
    std::vector<TrailSet::Id> shots(1000);
    for (auto& shot : shots) shot = trails.Start({});
    float time = 0;
    const auto step = [&] {
        time += 1 / 60.0f;
        SceneSystem::Get().Update(1 / 60.0f);
        for (std::size_t i = 0; i < shots.size(); ++i) {
            // Odd shots sway up to 2 m to each side, even ones fly straight. All of them jump back
            // to the start after 40 m, which is every 5 seconds.
            const float bend = i % 2 ? std::sin(time * 5) * 2 : 0;
            trails.Move(shots[i], {bend + float(i % 30), 1, std::fmod(time * 8, 40.0f)});
        }
        Stage::Get().Draw(renderer, time);
    };
    for (int i = 0; i < 100; ++i) step();
    const auto before = Allocations();
    for (auto _ : state) step();
    state.counters["allocations"] = double(Allocations() - before) / double(state.iterations());
    // There is no BusyRoom here whose destructor would clear the scene.
    SceneSystem::Get().Clear();
}
BENCHMARK(Fly1000Trails)->Unit(benchmark::kMillisecond);

// From nothing to the first picture.
void FirstFrame(benchmark::State& state) {
    const Resources resources{ContentFolder("content")};
    // Built before the clock starts, so creating the scene is not part of the result; context,
    // renderer and first drawing are.
    BusyRoom room(1);
    const double cpu = CpuSeconds();
    for (auto _ : state) {
        OffscreenContext context({1080, 1920});
        GlesRenderer renderer(context);
        room.Draw(renderer);
    }
    // Not divided by a number of frames, because exactly one iteration is run.
    state.counters["cpu_ms"] = (CpuSeconds() - cpu) * 1000;
}
BENCHMARK(FirstFrame)->Unit(benchmark::kMillisecond)->Iterations(1)->UseRealTime();

}  // namespace
