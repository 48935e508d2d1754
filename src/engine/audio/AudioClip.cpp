#include "engine/audio/AudioClip.h"

#include <algorithm>
#include <cmath>
#include <filesystem>

#include "engine/audio/SoundReader.h"
#include "engine/audio/Vorbis.h"
#include "engine/core/GameError.h"
#include "engine/core/XmlFile.h"
#include "engine/scene/Resources.h"

namespace engine {

AudioClip::AudioClip(const SoundRecipe& recipe)
    : _name(recipe.name), _manner(recipe.manner), _samples(RenderSound(recipe)), _length(_samples.size()) {}

AudioClip::AudioClip(std::string name, std::string file) : _name(std::move(name)), _file(std::move(file)) {
    constexpr std::size_t Long = 10 * SampleRate * 2;
    VorbisReader reader(_file);
    _manner = reader.Manner();
    _length = reader.Length();
    if (_length > Long) return;
    _samples.resize(_length);
    _samples.resize(reader.Read(_samples));
    _file = {};
}

AudioClipRef AudioClip::Load(Resources& resources, const std::string& path) {
    const std::string name = std::filesystem::path(path).filename().string();
    // The build has composed the game's own sounds: that takes too long in the middle of a fight.
    if (auto made = resources.Text(path + ".ogg")) {
        try {
            return std::make_shared<AudioClip>(name, std::move(*made));
        } catch (const GameError& error) {
            throw GameError(path + ".ogg: " + error.what());
        }
    }
    return std::make_shared<AudioClip>(ReadSound(XmlFile(resources.Folder(), path + ".xml"), name));
}

ClipReader::ClipReader(AudioClipRef clip, bool loops, float speed)
    : _clip(std::move(clip)), _loops(loops), _speed(speed) {
    if (!_clip->_file.empty()) _packed = std::make_unique<VorbisReader>(_clip->_file);
}
ClipReader::~ClipReader() = default;
ClipReader::ClipReader(ClipReader&&) noexcept = default;
ClipReader& ClipReader::operator=(ClipReader&&) noexcept = default;

std::size_t ClipReader::Read(std::span<std::int16_t> samples) {
    std::size_t done = ReadOn(samples);
    while (_loops && done < samples.size()) {
        _at = 0;
        if (_packed) _packed->Rewind();
        const std::size_t more = ReadOn(samples.subspan(done));
        if (more == 0) break;  // it is empty
        done += more;
    }
    return done;
}

std::size_t ClipReader::ReadOn(std::span<std::int16_t> samples) {
    if (_packed) return _packed->Read(samples);
    const auto& all = _clip->Samples();
    const std::size_t last = all.size() / 2;
    std::size_t done = 0;
    for (; done + 1 < samples.size() && static_cast<std::size_t>(_at) < last; done += 2, _at += _speed) {
        const auto from = static_cast<std::size_t>(_at), to = std::min(from + 1, last - 1);
        const float share = static_cast<float>(_at - static_cast<double>(from));
        for (const std::size_t side : {0, 1}) {
            samples[done + side] = static_cast<std::int16_t>(std::lrint(std::lerp(
                static_cast<float>(all[from * 2 + side]), static_cast<float>(all[to * 2 + side]), share)));
        }
    }
    return done;
}

}  // namespace engine
