// Takes pictures of the content, without a display:
//     gallery room OUT.png                  a lit sample room in the middle of a fight
//     gallery looks OUT.png NAME...         looks or templates side by side: looks/enemies/waxling
//     gallery clips OUT.png TEMPLATE... [CLIP...]  what their animators can do, frame by frame
//     gallery effects OUT.png EFFECT...     effects over time: effects/hit
//     gallery photos FOLDER SCALE NAME...   each alone, without a ground, 1400 × 2048 pixels at scale 1
//     gallery sprites OUT.png [BEGINNING…]  the sprites whose names begin like that
#include <cstdio>
#include <exception>
#include <string_view>

#include "Photos.h"
#include "SampleRoom.h"
#include "Sheet.h"
#include "configuration/constants/Layers.h"
#include "engine/RegisterComponents.h"
#include "engine/core/Numbers.h"
#include "engine/platform/OffscreenContext.h"
#include "engine/render/Png.h"
#include "engine/render/Stage.h"
#include "engine/render/gles/GlesRenderer.h"
#include "engine/scene/Frame.h"
#include "engine/scene/Resources.h"
#include "engine/ui/UiSystem.h"

using namespace engine;

namespace {

void DrawRoom(const std::string& file) {
    OffscreenContext context({1080, 1920});
    GlesRenderer renderer(context);
    SampleRoom room;
    for (int i = 0; i < 120; ++i) room.Step(1 / 60.0f);
    renderer.BeginFrame();
    Stage::Get().Draw(renderer, 2);
    renderer.EndFrame();
    WritePng(file, renderer.ReadPixels());
    std::printf("%d draw calls, %d triangles\n", renderer.Counters().drawCalls,
                renderer.Counters().triangles);
}

int Draw(std::string_view mode, const std::string& file, std::span<char*> names) {
    if (mode == "room") {
        DrawRoom(file);
    } else if (mode == "sprites") {
        DrawSprites(file, names);
    } else if (names.empty()) {
        return 2;
    } else if (mode == "photos") {
        const auto scale = ParseNumber<float>(names[0]);
        if (!scale || names.size() < 2) return 2;
        TakePhotos(file, *scale, names.subspan(1));
    } else if (mode == "looks") {
        DrawLineUp(file, names);
    } else if (mode == "clips") {
        DrawClips(file, names);
    } else if (mode == "effects") {
        DrawEffects(file, names);
    } else {
        return 2;
    }
    return 0;
}

}  // namespace

int main(int count, char** words) {
    const Resources resources{ContentFolder("content")};
    UiSystem::Get().Open("build/art");
    configuration::Constants::Layers::SetNames();
    RegisterComponents();
    const Frame frame;
    int result = 2;
    try {
        if (count > 2) result = Draw(words[1], words[2], std::span(words, std::size_t(count)).subspan(3));
        if (result)
            std::fprintf(stderr,
                         "gallery room|looks|clips|effects|sprites OUT.png [NAME...]\n"
                         "gallery photos FOLDER SCALE NAME...\n");
    } catch (const std::exception& error) {
        std::fprintf(stderr, "%s\n", error.what());
        result = 1;
    }
    return result;
}
