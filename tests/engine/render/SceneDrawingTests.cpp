/*
 * Renders small scenes into an offscreen picture of 100 by 100 pixels and judges them by the
 * colours read back. The fixture lays a white floor under a downward camera; a test adds its
 * objects, calls Draw to fill the picture and asks At for the colour over a world position. Stage
 * and SceneSystem are global, so the fixture's destructor clears the scene and sets light and
 * screen size again. Some tests look past the pixels at draw counters, framebuffer names or shader
 * sources.
 */
#include <GLES3/gl3.h>
#include <gtest/gtest.h>

#include <array>
#include <cstdlib>
#include <filesystem>
#include <glm/gtc/matrix_transform.hpp>

#include "engine/platform/OffscreenContext.h"
#include "engine/render/Camera.h"
#include "engine/render/CanvasBatch.h"
#include "engine/render/MeshBuilder.h"
#include "engine/render/MeshRenderer.h"
#include "engine/render/Stage.h"
#include "engine/render/TextRenderer.h"
#include "engine/render/Texture.h"
#include "engine/render/TrailSet.h"
#include "engine/render/gles/GlesRenderer.h"
#include "engine/scene/SceneSystem.h"
#include "engine/storage/Files.h"
#include "engine/storage/TemporaryFolder.h"
#include "engine/ui/UiSystem.h"

namespace engine {
namespace {

struct Pixel {
    int red, green, blue;
    int Sum() const { return red + green + blue; }
};

std::shared_ptr<const Mesh> Cube(const glm::vec4& colour) {
    MeshBuilder builder;
    builder.brush.colour = builder.brush.lowColour = colour;
    builder.Box({1, 1, 1});
    return builder.Build();
}

// Looks straight down on 10 × 10 metres of a white floor; the key light comes from the west.
class SceneDrawingTest : public testing::Test {
protected:
    SceneDrawingTest() {
        Stage::Get().SetScreenSize({100, 100});
        // The vector points towards the light at 45 degrees, so shadows fall along +x, one metre
        // long for each metre of height.
        Stage::Get().Light.toKey = glm::normalize(glm::vec3(-1, 1, 0));
        const auto object = SceneObject::Create("Camera");
        object->SetPosition({0, 20, 0});
        object->SetForward({0, -1, 0});
        camera = &object->AddComponent<Camera>();
        camera->Orthographic = true;
        // Half the view is 5 metres high, so 100 pixels show 10 metres: one metre is ten pixels,
        // and the world origin lies at pixel (50, 50).
        camera->OrthographicSize = 5;
        camera->Background = {0, 0, 0, 1};
        Put(Cube(glm::vec4(1)), {0, -1, 0})->SetLocalScale({20, 1, 20});
    }
    ~SceneDrawingTest() override {
        SceneSystem::Get().Clear();
        Stage::Get().Light = {};
        Stage::Get().SetScreenSize({1080, 1920});
    }

    Handle<SceneObject> Put(std::shared_ptr<const Mesh> mesh, glm::vec3 position) {
        const auto object = SceneObject::Create("Thing");
        object->SetPosition(position);
        object->AddComponent<MeshRenderer>().Mesh = std::move(mesh);
        return object;
    }
    // Replaces picture, so a test that compares two frames must copy the first one. Scene time
    // does not move here; a test that needs it calls SceneSystem::Update.
    void Draw() {
        renderer.BeginFrame();
        Stage::Get().Draw(renderer, 0);
        renderer.EndFrame();
        picture = renderer.ReadPixels();
    }
    // What is seen of a place on the ground.
    Pixel At(glm::vec3 place) const {
        // For {2, 0, 3} the camera gives about (70, 20), and with four bytes per pixel the colour
        // starts at (20 * 100 + 70) * 4 = 8280. The place must lie within the picture, as the
        // index is not checked.
        const glm::ivec2 pixel(camera->WorldToScreen(place));
        const std::uint8_t* p = &picture.pixels[std::size_t(pixel.y * picture.width + pixel.x) * 4];
        return {p[0], p[1], p[2]};
    }

    // Members are built in this order: the context must exist before the renderer that uses it,
    // and it is destroyed after it.
    OffscreenContext context{{100, 100}};
    GlesRenderer renderer{context};
    Camera* camera;
    Image picture;
};

TEST_F(SceneDrawingTest, ThingsAreSeenWhereTheCameraSaysAndThrowShadowsAwayFromTheLight) {
    Put(Cube({1, 0, 0, 1}), {2, 0, 3});
    Draw();
    const Pixel cube = At({2, 1, 3});
    EXPECT_GT(cube.red, 150);
    EXPECT_LT(cube.green, 60);
    const int lit = At({1, 0, 3}).Sum(), shaded = At({3, 0, 3}).Sum();
    EXPECT_GT(lit, 500);
    EXPECT_LT(shaded, lit * 0.8);
    // Right is right and far is up.
    EXPECT_GT(camera->WorldToScreen({2, 0, 0}).x, 60);
    EXPECT_LT(camera->WorldToScreen({0, 0, 2}).y, 40);
    const glm::vec3 ground = camera->ScreenToGround(camera->WorldToScreen({2, 0, 3}));
    EXPECT_NEAR(glm::distance(ground, glm::vec3(2, 0, 3)), 0, 1e-3);
}

TEST_F(SceneDrawingTest, APortraitBringsItsOwnLight) {
    camera->Portrait = true;
    Draw();
    const Image byDay = picture;
    // With key and sky black, only a picture that ignores the stage's light can stay the same byte
    // for byte. Switching Portrait off afterwards proves that the black light would otherwise have
    // darkened the floor.
    Stage::Get().Light.keyColour = Stage::Get().Light.skyColour = glm::vec3(0);
    Draw();
    EXPECT_EQ(picture.pixels, byDay.pixels);
    EXPECT_GT(At({0, 0, 0}).Sum(), 400);
    camera->Portrait = false;
    Draw();
    EXPECT_LT(At({0, 0, 0}).Sum(), 200);
}

TEST_F(SceneDrawingTest, APortraitKnowsNoFogHoweverDeepItStands) {
    camera->Portrait = true;
    // Camera and cube go down together, still 20 metres apart. The fixture's floor is now behind
    // the camera, so what is seen can only be the cube.
    camera->Owner().SetPosition({0, -80, 0});
    Put(Cube(glm::vec4(1)), {0, -100, 0});
    Draw();
    EXPECT_GT(At({0, -99, 0}).Sum(), 400);
}

TEST_F(SceneDrawingTest, ALostContextChangesNothing) {
    Put(Cube({0, 0, 1, 1}), {-2, 0, 0});
    Draw();
    const Image before = picture;
    renderer.Restore();
    Draw();
    EXPECT_EQ(picture.pixels, before.pixels);
}

TEST_F(SceneDrawingTest, TextStandsAroundItsObjectWithItsOutline) {
    UiSystem::Get().Open(PROJECT_FOLDER "/build/art");
    const auto object = SceneObject::Create("Number");
    object->SetPosition({2, 1, 2});
    auto& text = object->AddComponent<TextRenderer>();
    text.Text = 'I';
    text.Size = 6;
    text.Colour = {0, 0, 1, 1};
    text.OutlineColour = {1, 0, 0, 1};
    Draw();
    const Pixel middle = At({2, 1, 2});
    EXPECT_GT(middle.blue, 200);
    EXPECT_LT(middle.red, 50);
    int outline = 0;
    // Steps of 0.1 metres move about one pixel at a time across the letter. Low green rules out
    // the white floor, whose red is high as well.
    for (float x = 0; x < 4; x += 0.1f) {
        const Pixel pixel = At({x, 1, 2});
        outline += pixel.red > 200 && pixel.green < 50;
    }
    EXPECT_GT(outline, 3);
    EXPECT_GT(At({2, 1, -2}).green, 100) << "capitals are lower than that";
}

TEST_F(SceneDrawingTest, ALayerThatTheCameraLeavesOutIsNotSeen) {
    const auto cube = Put(Cube({1, 0, 0, 1}), {0, 0, 0});
    cube->SetLayer(7);
    // Every bit but that of layer 7 is set, so the floor is still drawn; high green can only come
    // from it, as the cube is red.
    camera->LayerMask = ~(1u << 7);
    Draw();
    EXPECT_GT(At({0, 1, 0}).green, 100);
}

TEST_F(SceneDrawingTest, ACameraDrawsIntoATextureWithoutItsBackground) {
    const auto texture = Texture::Target(100, 100);
    const auto object = SceneObject::Create("Preview");
    object->SetPosition({50, 20, 50});
    object->SetForward({0, -1, 0});
    auto& preview = object->AddComponent<Camera>();
    preview.Orthographic = true;
    preview.Target = texture;
    Put(Cube({0, 1, 0, 1}), {50, 0, 52});
    camera->SetEnabled(false);

    // Draw does not fit here: the canvas has to be drawn after the stage has filled the texture
    // and before the frame ends.
    renderer.BeginFrame();
    Stage::Get().Draw(renderer, 0);
    CanvasBatch canvas;
    // The four corners span the whole picture, so the texture fills it; row 30 is then 20 pixels,
    // or two metres, above the middle.
    for (const glm::vec2 corner : {glm::vec2(0, 0), glm::vec2(1, 0), glm::vec2(1, 1), glm::vec2(0, 1)}) {
        CanvasVertex vertex;
        vertex.position = corner * 100.0f;
        vertex.uv = corner;
        canvas.vertices.push_back(vertex);
    }
    canvas.indices = {0, 1, 2, 0, 2, 3};
    canvas.commands.push_back({{texture}, 0, 6});
    renderer.DrawCanvas(canvas);
    renderer.EndFrame();
    picture = renderer.ReadPixels();
    const std::uint8_t* above = &picture.pixels[(30 * 100 + 50) * 4];  // two metres ahead is up
    EXPECT_GT(above[1], 100);
    EXPECT_LT(above[0], 60);
    EXPECT_EQ(picture.pixels[(70 * 100 + 50) * 4 + 1], 0);
}

TEST_F(SceneDrawingTest, ManyDifferentThingsNeedFewDrawCalls) {
    for (int i = 0; i < 60; ++i) Put(Cube({float(i) / 60, 1, 0, 1}), {i % 8 - 4, 0, i / 8 - 4});
    std::vector<glm::mat4> places(1000, glm::scale(glm::mat4(1), glm::vec3(0.1f)));
    auto instances = Stage::Get().AddInstances();
    instances->Draw(Cube(glm::vec4(1)), {}, places, 0, false);
    Draw();
    EXPECT_LE(renderer.Counters().drawCalls, 4);
    Draw();  // nobody has moved them: they stay
    // At 12 triangles a box, the thousand instances alone make 12000, while the floor and the 60
    // cubes make 61 * 12 = 732. The count therefore tells whether the instances were drawn, and
    // they must be gone once the handle is released.
    EXPECT_GT(renderer.Counters().triangles, 1000 * 12);
    instances = nullptr;
    Draw();
    EXPECT_LT(renderer.Counters().triangles, 1000 * 12);
}

TEST_F(SceneDrawingTest, AWindowWhoseEdgeIsDraggedKeepsAHandfulOfDrawingTargets) {
    int handful = 0, targets = 0;
    for (int frame = 0; frame < 24; ++frame) {
        renderer.LimitScenes(1 - 0.02f * float(frame), 2);  // another size in each frame
        Draw();
        targets = 0;
        for (GLuint name = 1; name < 1000; ++name) targets += glIsFramebuffer(name);
        // By frame 8 the set of targets should have settled; the 15 frames after it use new sizes
        // down to 0.54 and must not leave more behind.
        if (frame == 8) handful = targets;
    }
    EXPECT_EQ(targets, handful);
}

// Each driver forgives other slips: the reference compiler forgives none.
TEST_F(SceneDrawingTest, EveryShaderCompilesWhereverOpenGlEs3Does) {
    for (const int quality : {0, 1}) {
        renderer.LimitScenes(1, quality);
        camera->Post.water = quality > 0;
        Draw();
    }
    const TemporaryFolder folder;
    std::string compiled;
    for (GLuint program = 1; program < 1000; ++program) {
        if (!glIsProgram(program)) continue;
        // With -l the two stages of a program are linked, so they are checked as a pair.
        std::string command = "glslangValidator -l", sources;
        std::array<GLuint, 2> shaders{};
        glGetAttachedShaders(program, 2, nullptr, shaders.data());
        for (const GLuint shader : shaders) {
            GLint kind = 0, size = 0;
            glGetShaderiv(shader, GL_SHADER_TYPE, &kind);
            // The length counts the closing zero; glGetShaderSource then writes back the length
            // without it, and resize cuts it off.
            glGetShaderiv(shader, GL_SHADER_SOURCE_LENGTH, &size);
            std::string source(std::size_t(size), '\0');
            glGetShaderSource(shader, size, &size, source.data());
            source.resize(std::size_t(size));
            const auto file = folder.Path() / (kind == GL_VERTEX_SHADER ? "it.vert" : "it.frag");
            ReplaceFile(file, source);
            command += " " + file.string();
            sources += source;
        }
        EXPECT_EQ(std::system(command.c_str()), 0) << sources;
        compiled += sources;
    }

    // None was left out, nor a variant of one.
    for (const auto& file : std::filesystem::directory_iterator(PROJECT_FOLDER "/src/engine/render/gles")) {
        const std::string text = ReadFile(file.path()).value();
        for (const char* start : {"void main()", "#define "}) {
            for (auto at = text.find(start); at != text.npos; at = text.find(start, at + 1)) {
                // Takes the text up to the next backslash or quote. In an ordinary literal
                // "#define X\n" that gives #define X; in a raw literal it also takes the closing
                // bracket, which isRaw then removes, as it is no part of the shader.
                const std::string part = text.substr(at, text.find_first_of("\\\"", at) - at);
                const bool isRaw = part.ends_with("\n)");
                EXPECT_NE(compiled.find(part.substr(0, part.size() - isRaw)), compiled.npos)
                    << file.path() << ": draw something above that needs\n"
                    << part;
            }
        }
    }
}

TEST_F(SceneDrawingTest, ATrailStaysInAPauseAndFadesAfterItsEnd) {
    auto& trails = SceneObject::Create("Trails")->AddComponent<TrailSet>();
    // Both colours are the same green and the trail is not additive, so over the white floor it
    // shows as a loss of red.
    const TrailStyle style{
        .Time = 0.5f, .Width = 2, .Colour = {0, 1, 0, 1}, .EndColour = {0, 1, 0, 1}, .Additive = false};
    const auto trail = trails.Start(style);
    const auto fly = [&](float x) {
        SceneSystem::Get().Update(0.1f);
        trails.Move(trail, {x, 1, 0});
    };
    for (int i = -4; i <= 4; ++i) fly(float(i));
    // This is the pause: an update of zero seconds must neither age the trail nor drop it.
    SceneSystem::Get().Update(0);
    Draw();
    EXPECT_LT(At({2.5f, 1, 0}).red, At({2.5f, 0, 3}).red - 50);
    EXPECT_EQ(At({-3, 1, 0}).red, At({-3, 0, 3}).red);  // half a second ago it was at -1
    trails.End(trail);
    // Six steps make 0.6 seconds, longer than the trail's 0.5, so its last piece has faded and
    // Start gives out the same trail again.
    for (int i = 0; i < 6; ++i) SceneSystem::Get().Update(0.1f);
    Draw();
    EXPECT_EQ(At({2.5f, 1, 0}).red, At({2.5f, 0, 3}).red);
    EXPECT_EQ(trails.Start(style), trail);
}

}  // namespace
}  // namespace engine
