/*
 * Draws canvases with a GlesRenderer into an offscreen picture of 64 by 32 and compares single
 * pixels, so place, clipping, colour changes and textures are judged by what is seen. Each Draw is
 * one whole frame, and the counters read afterwards are those of the latest. The last test sends
 * an image through PNG and back.
 */
#include <gtest/gtest.h>

#include "engine/core/GameError.h"
#include "engine/platform/OffscreenContext.h"
#include "engine/render/CanvasBatch.h"
#include "engine/render/Png.h"
#include "engine/render/Texture.h"
#include "engine/render/gles/GlesRenderer.h"

namespace engine {
namespace {

using Colour = std::array<int, 3>;

Colour At(const Image& image, int x, int y) {
    const std::uint8_t* p = &image.pixels[(std::size_t(y) * image.width + x) * 4];
    return {p[0], p[1], p[2]};
}

void AddRectangle(CanvasBatch& canvas, glm::vec2 from, glm::vec2 to, CanvasVertex style,
                  std::shared_ptr<Texture> texture = nullptr, glm::ivec4 clip = {0, 0, -1, -1}) {
    const auto first = std::uint32_t(canvas.vertices.size());
    for (const glm::vec2 corner : {glm::vec2(0, 0), glm::vec2(1, 0), glm::vec2(1, 1), glm::vec2(0, 1)}) {
        style.position = glm::mix(from, to, corner);
        style.uv = corner;
        canvas.vertices.push_back(style);
    }
    const auto index = std::uint32_t(canvas.indices.size());
    // Indices count from this rectangle's own first vertex: a second rectangle gets 4 5 6 4 6 7.
    for (const std::uint32_t i : {0, 1, 2, 0, 2, 3}) canvas.indices.push_back(first + i);
    canvas.commands.push_back({{std::move(texture)}, index, 6, clip});
}

class RendererTest : public testing::Test {
protected:
    Image Draw(const CanvasBatch& canvas) {
        renderer.BeginFrame();
        renderer.DrawCanvas(canvas);
        renderer.EndFrame();
        return renderer.ReadPixels();
    }
    // Declared before the renderer, which is made on it and so goes first.
    OffscreenContext context{{64, 32}};
    GlesRenderer renderer{context};
};

TEST_F(RendererTest, CanvasOriginIsTopLeftAndClipsCutInCanvasPixels) {
    CanvasBatch canvas;
    CanvasVertex red, blue;
    red.colour = 0xff0000ff;
    blue.colour = 0xffff0000;
    AddRectangle(canvas, {0, 0}, {32, 16}, red);
    // The clip is x, y, width and height: columns 40 to 47 and rows 20 to 23 stay.
    AddRectangle(canvas, {32, 16}, {64, 32}, blue, nullptr, {40, 20, 8, 4});
    const Image image = Draw(canvas);
    EXPECT_EQ(At(image, 1, 1), (Colour{255, 0, 0}));
    // Below the red rectangle; a picture standing on its head would be red here.
    EXPECT_EQ(At(image, 1, 20), (Colour{0, 0, 0}));
    EXPECT_EQ(At(image, 41, 21), (Colour{0, 0, 255}));
    EXPECT_EQ(At(image, 39, 21), (Colour{0, 0, 0}));
    EXPECT_EQ(At(image, 41, 25), (Colour{0, 0, 0}));
    EXPECT_EQ(renderer.Counters().drawCalls, 2);
}

TEST_F(RendererTest, GreyscaleAndBrightnessChangeAPicture) {
    CanvasBatch canvas;
    CanvasVertex grey, dark;
    grey.colour = dark.colour = 0xff0000ff;
    grey.greyscale = 255;
    dark.brightness = 51;
    AddRectangle(canvas, {0, 0}, {32, 32}, grey);
    AddRectangle(canvas, {32, 0}, {64, 32}, dark);
    const Image image = Draw(canvas);
    // Red counts for 0.299 in grey, and 255 times that is 76. A brightness of 51 is a fifth of
    // 255, so red falls to 51.
    EXPECT_EQ(At(image, 8, 8), (Colour{76, 76, 76}));
    EXPECT_EQ(At(image, 40, 8), (Colour{51, 0, 0}));
}

TEST_F(RendererTest, TexturesSurviveALostContextAndShowTheirLatestPixels) {
    // One pixel wide and two high, green above blue. Rows 2 and 30 are far from row 16, where the
    // two meet.
    auto texture = std::make_shared<Texture>(Image{1, 2, {0, 255, 0, 255, 0, 0, 255, 255}});
    CanvasBatch canvas;
    AddRectangle(canvas, {0, 0}, {64, 32}, {}, texture);
    EXPECT_EQ(At(Draw(canvas), 5, 2), (Colour{0, 255, 0}));
    texture->Update(0, 0, {1, 1, {255, 0, 0, 255}});
    EXPECT_EQ(At(Draw(canvas), 5, 2), (Colour{255, 0, 0}));
    EXPECT_EQ(At(Draw(canvas), 5, 30), (Colour{0, 0, 255}));
    // The texture hasn't changed since the frame before, so nothing is sent.
    EXPECT_EQ(renderer.Counters().uploads, 0);
    // What is drawn next must show the red of the Update, not the green the texture was made with.
    renderer.Restore();
    const Image image = Draw(canvas);
    EXPECT_EQ(At(image, 5, 2), (Colour{255, 0, 0}));
    EXPECT_EQ(At(image, 5, 30), (Colour{0, 0, 255}));
}

TEST(PngTest, KeepsEveryPixelAndRefusesBrokenFiles) {
    const Image image{2, 1, {1, 2, 3, 4, 250, 0, 9, 255}};
    auto file = EncodePng(image);
    EXPECT_EQ(DecodePng(file).pixels, image.pixels);
    // Half a file must throw rather than give the pixels read so far.
    file.resize(file.size() / 2);
    EXPECT_THROW(DecodePng(file), GameError);
}

}  // namespace
}  // namespace engine
