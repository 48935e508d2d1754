#pragma once
#include <filesystem>
#include <functional>
#include <map>

#include "engine/ui/Sprite.h"

namespace engine {

// The sprites of a folder that tools/art has made, by name.
class SpriteStore {
public:
    SpriteStore(std::filesystem::path folder, PictureLoader& loader);

    // An unknown name or broken picture is logged once and shows a striking stand-in; "" gives null.
    SpriteRef Get(std::string_view name);
    bool Contains(std::string_view name) const { return _known.contains(name); }
    std::vector<std::string> Names() const;
    // Large pictures that nobody has shown for a while. They come back when they are shown.
    void ReleaseUnseen();

private:
    struct Known {
        glm::vec4 border{0}, overhang{0};
        float pixelsPerUnit = 1;
    };
    void ReadIndex();
    SpriteRef Load(const std::string& name);

    std::filesystem::path _folder;
    PictureLoader& _loader;
    std::map<std::string, Known, std::less<>> _known;
    std::map<std::string, SpriteRef, std::less<>> _loaded;
};

}  // namespace engine
