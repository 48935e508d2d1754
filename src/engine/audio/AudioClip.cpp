#include "engine/audio/AudioClip.h"

#include <cstring>
#include <filesystem>

#include "engine/audio/SoundReader.h"
#include "engine/core/XmlFile.h"
#include "engine/scene/Resources.h"

namespace engine {

AudioClipRef AudioClip::Load(Resources& resources, const std::string& path) {
    const std::string name = std::filesystem::path(path).filename().string();
    // The build has composed the game's own sounds: that takes too long in the middle of a fight.
    if (const auto made = resources.Text(path + ".pcm")) {
        const auto clip = std::make_shared<AudioClip>(SoundRecipe{.name = name});
        clip->_samples.resize(made->size() / sizeof(std::int16_t));
        std::memcpy(clip->_samples.data(), made->data(), clip->_samples.size() * sizeof(std::int16_t));
        return clip;
    }
    return std::make_shared<AudioClip>(ReadSound(XmlFile(resources.Folder(), path + ".xml"), name));
}

}  // namespace engine
