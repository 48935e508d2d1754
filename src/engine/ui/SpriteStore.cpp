#include "engine/ui/SpriteStore.h"

#include <fstream>
#include <sstream>

#include "engine/core/GameError.h"
#include "engine/core/Log.h"
#include "engine/render/Png.h"

namespace engine {
namespace {

constexpr int LeastSize = 24;  // pixels; no copy is smaller
constexpr int StandInSize = 64;

Image StandIn() {
    constexpr int Pixels = StandInSize * StandInSize;
    Image image{StandInSize, StandInSize, std::vector<std::uint8_t>(Pixels * 4, 255)};
    for (int i = 0; i < Pixels; ++i) {
        const bool dark = (i % StandInSize / 16 + i / StandInSize / 16) % 2;
        image.pixels[i * 4 + 1] = dark ? 0 : 60;
        if (dark) image.pixels[i * 4] = image.pixels[i * 4 + 2] = 30;
    }
    return image;
}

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
                for (int c = 0; c < 3; ++c) colour[c] += unsigned(pixel[c]) * pixel[3];
            }
            std::uint8_t* out = &half.pixels[(std::size_t(y) * half.width + x) * 4];
            for (int c = 0; c < 3; ++c) out[c] = std::uint8_t(alpha ? colour[c] / alpha : 0);
            out[3] = std::uint8_t((alpha + 2) / 4);
        }
    }
    return half;
}

// A broken picture is reported and replaced.
Image ReadPicture(const std::filesystem::path& file) {
    if (file.empty()) return StandIn();
    try {
        return ReadPng(file);
    } catch (const GameError& error) {
        Log::Error(file.string() + ": " + error.what());
        return StandIn();
    }
}

}  // namespace

const AtlasPlace& Sprite::Place(float screenPixelsPerUnit) const {
    std::size_t at = 0;
    for (float have = pixelsPerUnit / 2; at + 1 < places.size() && have >= screenPixelsPerUnit * 0.9f;
         have /= 2) {
        ++at;
    }
    AtlasPlace& place = places[at];
    if (!place.page) {
        const glm::vec2 pixels = size * pixelsPerUnit;
        if (!atlas->Unpacks(int(pixels.x * pixels.y))) {
            // Until its turn comes, another copy serves.
            const auto other = std::ranges::find_if(places, [](auto& copy) { return copy.page != nullptr; });
            return other != places.end() ? *other : place;
        }
        Image image = ReadPicture(file);
        for (std::size_t i = 0; i < at; ++i) image = Halved(image);
        place = atlas->Add(image);
    }
    return place;
}

SpriteStore::SpriteStore(std::filesystem::path folder, Atlas& atlas)
    : _folder(std::move(folder)), _atlas(atlas) {
    ReadIndex();
}

// One sprite a line: name, pixels per unit, border, overhang.
void SpriteStore::ReadIndex() {
    std::ifstream file(_folder / "index.txt");
    if (!file) Log::Error("The sprites' index " + (_folder / "index.txt").string() + " is missing");
    std::string line;
    for (int number = 1; std::getline(file, line); ++number) {
        std::istringstream words(line);
        std::string name;
        Known known;
        words >> name >> known.pixelsPerUnit;
        for (int i = 0; i < 4; ++i) words >> known.border[i];
        for (int i = 0; i < 4; ++i) words >> known.overhang[i];
        if (words && known.pixelsPerUnit > 0) {
            _known.emplace(std::move(name), known);
        } else {
            Log::Error("Broken line in " + (_folder / "index.txt").string() + ":" + std::to_string(number));
        }
    }
}

SpriteRef SpriteStore::Get(std::string_view name) {
    if (name.empty()) return nullptr;
    const auto found = _loaded.find(name);
    if (found != _loaded.end()) return found->second;
    const std::string key(name);
    return _loaded.emplace(key, Load(key)).first->second;
}

SpriteRef SpriteStore::Load(const std::string& name) {
    Known known;
    std::filesystem::path file;
    Image picture{StandInSize, StandInSize, {}};
    try {
        // Only names of the index are read, so data can't reach other files.
        const auto found = _known.find(name);
        if (found == _known.end()) throw GameError("There is no sprite \"" + name + "\"");
        picture = ReadPngSize(_folder / (name + ".png"));
        file = _folder / (name + ".png");
        known = found->second;
    } catch (const GameError& error) {
        Log::Error(error.what());
    }
    auto sprite = std::make_shared<Sprite>();
    sprite->name = name;
    sprite->border = known.border;
    sprite->overhang = known.overhang;
    sprite->pixelsPerUnit = known.pixelsPerUnit;
    const glm::vec4& over = known.overhang;
    sprite->size = glm::vec2(picture.width, picture.height) / known.pixelsPerUnit -
                   glm::vec2(over.x + over.z, over.y + over.w);
    sprite->file = file;
    sprite->atlas = &_atlas;
    sprite->places.resize(1);
    for (int side = std::min(picture.width, picture.height); side >= 2 * LeastSize; side /= 2) {
        sprite->places.emplace_back();
    }
    return sprite;
}

std::vector<std::string> SpriteStore::Names() const {
    std::vector<std::string> names;
    for (const auto& [name, known] : _known) names.push_back(name);
    return names;
}

}  // namespace engine
