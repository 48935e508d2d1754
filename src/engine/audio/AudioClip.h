#pragma once
#include <memory>
#include <span>

#include "engine/audio/SoundRecipe.h"

namespace engine {

class Resources;
class VorbisReader;

// A sound or a piece of music, ready to be played. Long ones stay packed and are unpacked while they play.
class AudioClip {
public:
    explicit AudioClip(const SoundRecipe& recipe);
    // As the build has packed it.
    AudioClip(std::string name, std::string file);
    static std::shared_ptr<const AudioClip> Load(Resources& resources, const std::string& path);

    const std::string& Name() const { return _name; }
    const SoundManner& Manner() const { return _manner; }
    std::size_t Length() const { return _length; }  // samples of both channels together

    // Left and right by turns. Empty for what is unpacked while it plays.
    const std::vector<std::int16_t>& Samples() const { return _samples; }

private:
    friend class ClipReader;

    std::string _name, _file;
    SoundManner _manner;
    std::vector<std::int16_t> _samples;
    std::size_t _length = 0;
};

using AudioClipRef = std::shared_ptr<const AudioClip>;

// Reads a clip from its beginning, over and over when it loops. `speed` changes its pitch, too; what is
// unpacked while it plays keeps to 1.
class ClipReader {
public:
    ClipReader(AudioClipRef clip, bool loops, float speed = 1);
    ~ClipReader();
    ClipReader(ClipReader&&) noexcept;
    ClipReader& operator=(ClipReader&&) noexcept;

    const AudioClip& Clip() const { return *_clip; }
    bool Loops() const { return _loops; }
    // How many it has read: fewer than asked for at the end.
    std::size_t Read(std::span<std::int16_t> samples);

private:
    std::size_t ReadOn(std::span<std::int16_t> samples);

    AudioClipRef _clip;
    bool _loops;
    double _at = 0;  // pairs of samples
    float _speed;
    std::unique_ptr<VorbisReader> _packed;  // null when all samples are there
};

}  // namespace engine
