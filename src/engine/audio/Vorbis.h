#pragma once
#include <cstdint>
#include <memory>
#include <span>
#include <string>
#include <string_view>

#include "engine/audio/SoundRecipe.h"

namespace engine {

// Sounds in the Ogg Vorbis format: a twentieth of their plain size. Samples stand left and right by turns.

// Slow: for the tools that make the game's files.
std::string PackVorbis(std::span<const std::int16_t> samples, const SoundManner& manner);

// Unpacks hundreds of times faster than it plays.
class VorbisReader {
public:
    // `file` must outlive it. Throws GameError when it isn't stereo with our sample rate.
    explicit VorbisReader(std::string_view file);
    ~VorbisReader();

    std::size_t Length() const;  // samples of both channels together
    SoundManner Manner() const;
    // How many it has read: fewer than asked for only at the end.
    std::size_t Read(std::span<std::int16_t> samples);
    void Rewind();

private:
    struct Source;
    std::unique_ptr<Source> _source;
};

}  // namespace engine
