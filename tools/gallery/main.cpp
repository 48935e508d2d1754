// Takes pictures of what the renderer can do, without a display:
//     gallery room OUT.png             a lit sample room
//     gallery looks OUT.png LOOK...    a sheet of figures, to judge them side by side
#include <cmath>
#include <cstdio>
#include <string_view>

#include "SampleRoom.h"
#include "engine/platform/OffscreenContext.h"
#include "engine/render/Camera.h"
#include "engine/render/Figure.h"
#include "engine/render/MeshBuilder.h"
#include "engine/render/Png.h"
#include "engine/render/Stage.h"
#include "engine/render/gles/GlesRenderer.h"
#include "engine/scene/Resources.h"
#include "engine/scene/SceneSystem.h"

using namespace engine;

namespace {

void PlaceLooks(int count, char** names) {
    const int columns = int(std::ceil(std::sqrt(count * 0.6f)));
    const int rows = (count + columns - 1) / columns;
    constexpr float Cell = 2.2f;
    auto camera = SceneObject::Create("Camera");
    auto& view = camera->AddComponent<Camera>();
    view.Orthographic = true;
    view.OrthographicSize = float(std::max(rows, columns * 16 / 9)) * Cell * 0.55f;
    view.Background = {0.3f, 0.36f, 0.45f, 1};
    camera->SetForward({0, -0.9f, 0.62f});
    camera->SetPosition(glm::vec3(0, 0.5f, 0) - camera->Forward() * 20.0f);

    MeshBuilder floor;
    floor.brush.colour = {0.62f, 0.72f, 0.5f, 1};
    floor.Quad({-50, 0, -50}, {-50, 0, 50}, {50, 0, 50}, {50, 0, -50});
    SceneObject::Create("Floor")->AddComponent<MeshRenderer>().Mesh = floor.Build();

    for (int i = 0; i < count; ++i) {
        auto object = SceneObject::Create(names[i]);
        object->SetPosition({(float(i % columns) - float(columns - 1) / 2) * Cell, 0,
                             (float(rows - 1) / 2 - float(i / columns)) * Cell * 1.1f});
        object->SetForward({0.35f, 0, -1});
        object->AddComponent<Figure>().SetLook("looks/" + std::string(names[i]));
    }
}

}  // namespace

int main(int count, char** words) {
    const std::string_view mode = count > 2 ? words[1] : "";
    if (mode != "room" && (mode != "looks" || count < 4)) {
        std::fprintf(stderr, "gallery room OUT.png | gallery looks OUT.png LOOK...\n");
        return 2;
    }
    const Resources resources{ContentFolder("content")};
    OffscreenContext context({1080, 1920});
    GlesRenderer renderer(context);
    if (mode == "room") {
        SampleRoom room;
        for (int i = 0; i < 120; ++i) room.Step(1 / 60.0f);
    } else {
        PlaceLooks(count - 3, words + 3);
    }
    renderer.BeginFrame();
    Stage::Get().Draw(renderer, 2);
    renderer.EndFrame();
    WritePng(words[2], renderer.ReadPixels());
    std::printf("%d draw calls, %d triangles\n", renderer.Counters().drawCalls,
                renderer.Counters().triangles);
    SceneSystem::Get().Clear();
}
