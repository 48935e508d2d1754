#include "engine/audio/AudioClip.h"

#include <filesystem>

#include "engine/audio/SoundReader.h"
#include "engine/core/XmlFile.h"
#include "engine/scene/Resources.h"

namespace engine {

AudioClipRef AudioClip::Load(Resources& resources, const std::string& path) {
    const XmlFile file(resources.Folder(), path + ".xml");
    return std::make_shared<AudioClip>(ReadSound(file, std::filesystem::path(path).filename().string()));
}

}  // namespace engine
