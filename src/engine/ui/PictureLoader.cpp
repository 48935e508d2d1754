/*
 * Reads picture files, shrinks them to the wanted copy and gives them a place in the atlas or a
 * texture of their own. A sprite picks its copy by density and asks the loader for it; the loader
 * unpacks it on this thread or on a worker and places it once it is ready and the frame's budget
 * allows. Until then the sprite shows another copy that has a place, if there is one. BeginFrame
 * has to run once per frame, since it renews the budgets and the frame number stamped on shown
 * copies.
 */
#include "engine/ui/PictureLoader.h"

#include <algorithm>

#include "engine/core/Log.h"
#include "engine/render/Png.h"
#include "engine/render/Texture.h"
#include "engine/ui/Sprite.h"

namespace engine {
namespace {

// The first number also divides the lanes: 300 by 300 is 90,000 and small, 400 by 300 is 120,000
// and large.
constexpr int UnpackedPerFrame = 100'000, PlacedPerFrame = 200'000;  // pixels
constexpr int LargestInAtlas = 512;  // pixels; larger ones would fill its pages, and can't be released there

Image StandIn() {
    constexpr int StandInSize = PictureLoader::StandInSize;
    constexpr int Pixels = StandInSize * StandInSize;
    Image image{StandInSize, StandInSize, std::vector<std::uint8_t>(Pixels * 4, 255)};
    for (int i = 0; i < Pixels; ++i) {
        // Squares of 16 pixels alternate: pixel 16 of the first row gives 1 + 0, which is odd and
        // so dark.
        const bool dark = (i % StandInSize / 16 + i / StandInSize / 16) % 2;
        image.pixels[i * 4 + 1] = dark ? 0 : 60;
        if (dark) image.pixels[i * 4] = image.pixels[i * 4 + 2] = 30;
    }
    return image;
}

// Averages blocks of two by two; an odd last row or column is dropped, so 5 by 3 becomes 2 by 1.
Image Halved(const Image& image) {
    Image half{image.width / 2, image.height / 2, {}};
    half.pixels.resize(std::size_t(half.width) * half.height * 4);
    for (int y = 0; y < half.height; ++y) {
        for (int x = 0; x < half.width; ++x) {
            const std::uint8_t* upper = &image.pixels[(std::size_t(2 * y) * image.width + 2 * x) * 4];
            const std::uint8_t* four[] = {upper, upper + 4, upper + image.width * 4,
                                          upper + image.width * 4 + 4};
            unsigned alpha = 0, colour[3] = {};
            for (const std::uint8_t* pixel : four) {
                alpha += pixel[3];
                // Weighted by alpha, so that the hidden colour of transparent pixels doesn't bleed
                // into the edges: one opaque pixel of 200 beside three transparent ones stays 200,
                // with an alpha of 64.
                for (int c = 0; c < 3; ++c) colour[c] += unsigned(pixel[c]) * pixel[3];
            }
            std::uint8_t* out = &half.pixels[(std::size_t(y) * half.width + x) * 4];
            for (int c = 0; c < 3; ++c) out[c] = std::uint8_t(alpha ? colour[c] / alpha : 0);
            out[3] = std::uint8_t((alpha + 2) / 4);
        }
    }
    return half;
}

// Fills just one of the two members; Place tells by the texture pointer which one it is.
UnpackedPicture Ready(Image image) {
    if (std::max(image.width, image.height) <= LargestInAtlas) return {std::move(image), nullptr};
    return {{}, std::make_shared<Texture>(std::move(image), false)};
}

// Runs beside the main thread, too.
UnpackedPicture Unpack(const std::filesystem::path& file, std::size_t halvings) {
    if (file.empty()) return Ready(StandIn());
    Image image = ReadPng(file);
    while (halvings-- > 0) image = Halved(image);
    return Ready(std::move(image));
}

int PixelsOf(const Sprite& sprite, std::size_t copy) {
    const glm::vec2 full = sprite.size * sprite.pixelsPerUnit;
    // Each further copy has half the width and height, thus a quarter of the pixels: 120,000, then
    // 30,000.
    return int(full.x * full.y) >> 2 * copy;
}

// Handing it to the renderer takes time, too: most of it is the way into the atlas.
int WorkOfPlacing(const Sprite& sprite, std::size_t copy) {
    const glm::vec2 full = sprite.size * sprite.pixelsPerUnit;
    const bool hasOwnTexture = int(std::max(full.x, full.y)) >> copy > LargestInAtlas;
    // An own texture counts a tenth: 1024 by 1024 costs 104,857, but its next copy, 512 by 512,
    // goes into the atlas and costs the full 262,144.
    return PixelsOf(sprite, copy) / (hasOwnTexture ? 10 : 1);
}

}  // namespace

void PictureLoader::BeginFrame() {
    ++_frame;
    _late = false;
    _unpacked = _small.placed = _large.placed = 0;
}

PictureLoader::Lane& PictureLoader::LaneOf(const Sprite& sprite) {
    // Judged by the full picture, whichever copy is wanted, because unpacking has to read all of
    // it.
    return PixelsOf(sprite, 0) > UnpackedPerFrame ? _large : _small;
}

void PictureLoader::Load(const Sprite& sprite, std::size_t index) {
    SpriteCopy& copy = sprite.copies[index];
    if (!copy.unpacked.valid()) {
        const int pixels = PixelsOf(sprite, 0);  // smaller copies are made of the full picture
        // After 60,000 pixels, another 50,000 would pass the limit and go to the worker. While
        // spreading, a picture of the large lane exceeds it alone and goes there each time.
        if (_spreads && _unpacked + pixels > UnpackedPerFrame) {
            Begin(sprite, index);
        } else {
            _unpacked += pixels;
            // Deferred work doesn't run here but inside get() in Place, on the calling thread.
            copy.unpacked = std::async(std::launch::deferred, Unpack, sprite.file, index).share();
        }
    }
    const int work = WorkOfPlacing(sprite, index);
    int& placed = LaneOf(sprite).placed;
    // Deferred work reports neither ready nor timeout and so passes. The first picture of a lane
    // may exceed the budget, or one of 262,144 would wait forever. Without spreading there is no
    // test, and get() waits for a worker that is still busy.
    if (_spreads && (copy.unpacked.wait_for(std::chrono::seconds(0)) == std::future_status::timeout ||
                     (placed > 0 && placed + work > PlacedPerFrame))) {
        _late = true;
        return;
    }
    placed += work;
    Place(sprite, copy);
}

void PictureLoader::Prepare(const Sprite& sprite, std::size_t index) {
    // A valid future means that the copy is already begun. The result stays unplaced until Load
    // asks for it.
    if (_spreads && !sprite.copies[index].unpacked.valid() && LaneOf(sprite).worker.IsIdle())
        Begin(sprite, index);
}

void PictureLoader::Begin(const Sprite& sprite, std::size_t index) {
    // The lambda holds its own path, so the worker doesn't touch the sprite.
    sprite.copies[index].unpacked = LaneOf(sprite).worker.Do<UnpackedPicture>(
        [file = sprite.file, index] { return Unpack(file, index); });
}

// A broken picture is reported and replaced, also one that the disk refuses or that memory has no room for.
void PictureLoader::Place(const Sprite& sprite, SpriteCopy& copy) {
    UnpackedPicture picture;
    try {
        // An exception thrown while unpacking, on either thread, comes out here.
        picture = copy.unpacked.get();
    } catch (const std::exception& error) {
        Log::Error(sprite.file.string() + ": " + error.what());
        picture = Ready(StandIn());
    }
    copy.unpacked = {};
    copy.large = picture.large;
    // The place of a large picture points into the copy itself, so the copy must not move in
    // memory while the place is used.
    copy.place = copy.large ? AtlasPlace{&copy.large, {{0, 0}, {1, 1}}} : _atlas.Add(picture.small);
}

const AtlasPlace& Sprite::Place(float screenPixelsPerUnit) const {
    const std::size_t index = CopyFor(screenPixelsPerUnit);
    SpriteCopy& copy = copies[index];
    copy.lastShown = loader->Frame();
    if (!copy.place.page) loader->Load(*this, index);
    if (copy.place.page) return copy.place;
    // A copy of the wrong sharpness is better than a gap. If none has a place, the result has a
    // null page, which callers must expect.
    const auto other = std::ranges::find_if(copies, [](auto& some) { return some.place.page != nullptr; });
    return other != copies.end() ? other->place : copy.place;
}

void Sprite::Prepare(float screenPixelsPerUnit) const {
    const std::size_t index = CopyFor(screenPixelsPerUnit);
    copies[index].lastShown = loader->Frame();
    if (!copies[index].place.page) loader->Prepare(*this, index);
}

std::size_t Sprite::CopyFor(float screenPixelsPerUnit) const {
    std::size_t at = 0;
    // Goes on to smaller copies while the next is at least 90% as dense as needed. With 2 pixels
    // per unit and 1 needed, copy 1 has 1 and is taken, copy 2 has 0.5 and is not. There must be
    // at least one copy.
    for (float have = pixelsPerUnit / 2; at + 1 < copies.size() && have >= screenPixelsPerUnit * 0.9f;
         have /= 2) {
        ++at;
    }
    return at;
}

}  // namespace engine
