/*
 * Builds a room from its layout as scene objects, fills it with figures, lets it run for three
 * seconds of game time and draws it into an image. While the layout spawns its objects it calls
 * back through handlers: some place enemies and saws or set the gate, others note the hero's
 * position and the room's bounds. Hero, light and camera come after that, since they stand where
 * those notes say. Renderer and frame are kept from one picture to the next, so each room is
 * destroyed before its picture is returned.
 */
#include "RoomPhoto.h"

#include <cstdio>

#include "engine/render/Camera.h"
#include "engine/render/Figure.h"
#include "engine/render/ShadowBlob.h"
#include "engine/render/Stage.h"
#include "engine/scene/Resources.h"
#include "engine/scene/Template.h"
#include "level/layout/LevelObjectsConfig.h"
#include "level/triggers/LevelGatesView.h"

using namespace engine;

namespace {

constexpr float SeenWidth = 12.6f;  // metres: the room and its walls
// Looks down at about 52 degrees, so a metre of floor along z takes up about 0.79 metres of the
// picture's height.
constexpr glm::vec3 Sight{0, -0.79f, 0.61f};
constexpr const char* Enemies[] = {"waxling",  "bumbler", "rattlepot", "frostcap",
                                   "thistlet", "draught", "emberbug",  "cobbleback"};

void PlaceFigure(SceneObject& room, const std::string& look, const glm::vec3& position, float turn) {
    const auto object = SceneObject::Create(look, &room);
    object->SetLocalPosition(position);
    object->SetLocalRotation(glm::angleAxis(glm::radians(turn), glm::vec3(0, 1, 0)));
    object->SetLocalScale(glm::vec3(1.15f));
    object->AddComponent<Figure>().SetLook("looks/" + look);
    object->AddComponent<ShadowBlob>().Size = glm::vec2(1.1f);
}

void PlaceCamera(SceneObject& room, const glm::vec3& at, float height) {
    const auto object = SceneObject::Create("Camera", &room);
    auto& camera = object->AddComponent<Camera>();
    camera.Orthographic = true;
    camera.OrthographicSize = height / 2;
    camera.Far = 200;
    camera.Background = {1, 0, 1, 1};  // must never be seen
    camera.Post.bloom = 0.75f;
    camera.Post.saturation = 1.08f;
    camera.Post.contrast = 1.06f;
    camera.Post.vignette = {0.05f, 0.08f, 0.22f, 0.55f};
    object->SetForward(Sight);
    // Without perspective the distance doesn't change the size: 80 metres back keeps the room in
    // front of the camera and within Far. The direction has to be set first, as Forward() is read
    // here.
    object->SetPosition(at - object->Forward() * 80.0f);
}

}  // namespace

Image RoomPhoto::Take(const std::string& name, const Options& options) {
    Stage::Get().SetScreenSize(_context.Size());
    const auto room = SceneObject::Create(name);
    game::LevelObjectsConfig::Handlers handlers;
    glm::vec3 hero{0};
    Bounds bounds;
    handlers.Player = [&](const glm::vec3& position) { hero = position + glm::vec3(0, 0, options.HeroAt); };
    handlers.SpawnPoints = [&](const std::vector<Handle<SceneObject>>& points) {
        for (std::size_t i = 0; i < points.size(); ++i) {
            // The kinds repeat after eight: the ninth point, i = 8, gets a waxling again, turned
            // by 165 + 56 = 221 degrees.
            PlaceFigure(*room, std::string("enemies/") + Enemies[i % std::size(Enemies)],
                        points[i]->LocalPosition(), 165 + float(i) * 7);
        }
    };
    handlers.Saw = [&](const glm::vec3& begin, const glm::vec3& end) {
        const auto saw = Resources::Current().Load<Template>("templates/Level/saw")->Instantiate(&*room);
        saw->SetLocalPosition(glm::mix(begin, end, 0.35f));
        saw->SetLocalRotation(glm::quatLookAtLH(glm::normalize(end - begin), glm::vec3(0, 1, 0)) *
                              saw->LocalRotation());
    };
    handlers.Gate = [&](SceneObject& gate) {
        auto* view = gate.GetComponent<game::LevelGatesView>();
        if (!view) return;
        view->Opened->SetActive(options.Opened);
        view->Closed->SetActive(!options.Opened);
        if (view->BossGate) view->BossGate->SetActive(options.Boss);
        if (view->LevelNumber) view->LevelNumber->SetText("12");
    };
    handlers.LocalBounds = [&](const Bounds& found) { bounds = found; };
    Resources::Current()
        .Load<game::LevelObjectsConfig>("layouts/" + name)
        ->SpawnLevelObjects(*room, handlers);
    PlaceFigure(*room, "heroes/tilly", hero, 4);
    Resources::Current()
        .Load<Template>("templates/Effects/ground_light")
        ->Instantiate(&*room)
        ->SetLocalPosition(hero);

    const float aspect = float(_context.Size().x) / float(_context.Size().y);
    if (options.Whole) {
        // The length is shortened by the slant of Sight: 30 metres of room need 30 * 0.79 + 1.6 =
        // 25.3 metres of height.
        PlaceCamera(*room, bounds.Centre() + glm::vec3(0, 0, 0.4f), bounds.Size().z * 0.79f + 1.6f);
    } else {
        // Keeps the width and lets the height follow: at 1080x1920 the aspect is 0.5625, which
        // gives 12.6 / 0.5625 = 22.4 metres.
        PlaceCamera(*room, {0, 0, hero.z}, SeenWidth / aspect);
    }
    for (int i = 0; i < 90; ++i) _frame.Step(1 / 30.0f);
    _renderer.BeginFrame();
    Stage::Get().Draw(_renderer, 2);
    _renderer.EndFrame();
    std::printf("%s: %d draw calls, %d triangles\n", name.c_str(), _renderer.Counters().drawCalls,
                _renderer.Counters().triangles);
    // The picture is already drawn, so the room can go before the pixels are read.
    room->Destroy();
    _frame.Step(0);
    return _renderer.ReadPixels();
}
