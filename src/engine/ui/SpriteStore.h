#pragma once
#include <filesystem>
#include <functional>
#include <map>

#include "engine/render/Image.h"
#include "engine/ui/Sprite.h"

namespace engine {

// The sprites of a folder made by the sprite builder, by name. Each picture is read when first asked for.
class SpriteStore {
public:
    SpriteStore(std::filesystem::path folder, Atlas& atlas);

    // An unknown name or broken picture is logged once and gives a striking stand-in; "" gives null.
    SpriteRef Get(std::string_view name);
    bool Contains(std::string_view name) const { return _known.contains(name); }
    std::vector<std::string> Names() const;

    // A picture that isn't a file.
    SpriteRef Add(std::string name, const Image& image);

private:
    struct Known {
        glm::vec4 border{0}, overhang{0};
        float pixelsPerUnit = 1;
    };
    void ReadIndex();
    SpriteRef Load(const std::string& name);
    SpriteRef Make(std::string name, Image image, const Known& known);

    std::filesystem::path _folder;
    Atlas& _atlas;
    std::map<std::string, Known, std::less<>> _known;
    std::map<std::string, SpriteRef, std::less<>> _loaded;
};

}  // namespace engine
