#include "engine/audio/Vorbis.h"

#include <vorbis/vorbisfile.h>

#include <algorithm>
#include <cstring>

#include "engine/audio/Tone.h"
#include "engine/core/GameError.h"
#include "engine/core/Numbers.h"

namespace engine {

struct VorbisReader::Source {
    std::string_view file;
    std::size_t at = 0;
    mutable OggVorbis_File vorbis{};

    static std::size_t Read(void* to, std::size_t size, std::size_t count, void* self) {
        auto& source = *static_cast<Source*>(self);
        const std::size_t length = std::min(size * count, source.file.size() - source.at);
        std::memcpy(to, source.file.data() + source.at, length);
        source.at += length;
        return size == 0 ? 0 : length / size;
    }
    static int Seek(void* self, ogg_int64_t offset, int from) {
        auto& source = *static_cast<Source*>(self);
        const auto size = static_cast<ogg_int64_t>(source.file.size());
        const auto start = from == SEEK_SET   ? 0
                           : from == SEEK_CUR ? static_cast<ogg_int64_t>(source.at)
                                              : size;
        if (start + offset < 0 || start + offset > size) return -1;
        source.at = static_cast<std::size_t>(start + offset);
        return 0;
    }
    static long Tell(void* self) { return static_cast<long>(static_cast<Source*>(self)->at); }
};

VorbisReader::VorbisReader(std::string_view file) : _source(std::make_unique<Source>()) {
    _source->file = file;
    const ov_callbacks callbacks{&Source::Read, &Source::Seek, nullptr, &Source::Tell};
    if (ov_open_callbacks(_source.get(), &_source->vorbis, nullptr, 0, callbacks) != 0)
        throw GameError("This is no Vorbis file");
    const vorbis_info* format = ov_info(&_source->vorbis, -1);
    if (format->channels != 2 || format->rate != SampleRate) {
        ov_clear(&_source->vorbis);
        throw GameError("A sound needs two channels and 44100 samples a second");
    }
}

VorbisReader::~VorbisReader() { ov_clear(&_source->vorbis); }

std::size_t VorbisReader::Length() const {
    return 2 * static_cast<std::size_t>(std::max<ogg_int64_t>(ov_pcm_total(&_source->vorbis, -1), 0));
}

SoundManner VorbisReader::Manner() const {
    const auto read = [comments = ov_comment(&_source->vorbis, -1)](const char* name) {
        const char* text = vorbis_comment_query(comments, name, 0);
        return text ? ParseNumber<float>(text).value_or(0) : 0;
    };
    return {read("DUCK"), read("VARY")};
}

std::size_t VorbisReader::Read(std::span<std::int16_t> samples) {
    std::size_t done = 0;
    while (done < samples.size()) {
        const auto rest = std::as_writable_bytes(samples.subspan(done));
        int section = 0;
        const long bytes =
            ov_read(&_source->vorbis, reinterpret_cast<char*>(rest.data()),
                    static_cast<int>(std::min<std::size_t>(rest.size(), 1 << 20)), 0, 2, 1, &section);
        if (bytes == OV_HOLE) continue;
        if (bytes <= 0) break;
        done += static_cast<std::size_t>(bytes) / sizeof(std::int16_t);
    }
    return done;
}

void VorbisReader::Rewind() { ov_pcm_seek(&_source->vorbis, 0); }

}  // namespace engine
