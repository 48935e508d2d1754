#include "engine/ui/SpriteStore.h"

#include <fstream>
#include <sstream>

#include "engine/core/GameError.h"
#include "engine/core/Log.h"
#include "engine/render/Png.h"
#include "engine/ui/PictureLoader.h"

namespace engine {
namespace {

constexpr int LeastSize = 24;     // pixels; no copy is smaller
constexpr int LongUnseen = 1800;  // frames

}  // namespace

SpriteStore::SpriteStore(std::filesystem::path folder, PictureLoader& loader)
    : _folder(std::move(folder)), _loader(loader) {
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
    Image picture{PictureLoader::StandInSize, PictureLoader::StandInSize, {}};
    try {
        // Only names of the index are read, so data can't reach other files.
        const auto found = _known.find(name);
        if (found == _known.end()) throw GameError("it isn't in the index");
        picture = ReadPngSize(_folder / (name + ".png"));
        file = _folder / (name + ".png");
        known = found->second;
    } catch (const GameError& error) {
        Log::Error("There is no sprite \"" + name + "\": " + error.what());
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
    sprite->loader = &_loader;
    sprite->copies.resize(1);
    for (int side = std::min(picture.width, picture.height); side >= 2 * LeastSize; side /= 2) {
        sprite->copies.emplace_back();
    }
    return sprite;
}

void SpriteStore::ReleaseUnseen() {
    for (const auto& [name, sprite] : _loaded) {
        for (SpriteCopy& copy : sprite->copies) {
            const bool isLarge = copy.large || copy.unpacked.valid();
            if (isLarge && _loader.Frame() - copy.lastShown > LongUnseen) copy = {};
        }
    }
}

std::vector<std::string> SpriteStore::Names() const {
    std::vector<std::string> names;
    for (const auto& [name, known] : _known) names.push_back(name);
    return names;
}

}  // namespace engine
