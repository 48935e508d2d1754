#include <vorbis/vorbisenc.h>

#include <algorithm>

#include "engine/audio/Tone.h"
#include "engine/audio/Vorbis.h"

namespace engine {
namespace {

constexpr float Quality = 0.3f;  // -0.1 … 1

void Append(std::string& file, const ogg_page& page) {
    file.append(reinterpret_cast<const char*>(page.header), static_cast<std::size_t>(page.header_len));
    file.append(reinterpret_cast<const char*>(page.body), static_cast<std::size_t>(page.body_len));
}

}  // namespace

std::string PackVorbis(std::span<const std::int16_t> samples, const SoundManner& manner) {
    vorbis_info info;
    vorbis_info_init(&info);
    vorbis_encode_init_vbr(&info, 2, SampleRate, Quality);
    vorbis_comment comment;
    vorbis_comment_init(&comment);
    vorbis_comment_add_tag(&comment, "DUCK", std::to_string(manner.duck).c_str());
    vorbis_comment_add_tag(&comment, "VARY", std::to_string(manner.vary).c_str());
    vorbis_dsp_state encoder;
    vorbis_analysis_init(&encoder, &info);
    vorbis_block block;
    vorbis_block_init(&encoder, &block);
    ogg_stream_state stream;
    ogg_stream_init(&stream, 1);

    std::string file;
    ogg_page page;
    ogg_packet packets[3];
    vorbis_analysis_headerout(&encoder, &comment, &packets[0], &packets[1], &packets[2]);
    for (ogg_packet& packet : packets) ogg_stream_packetin(&stream, &packet);
    while (ogg_stream_flush(&stream, &page)) Append(file, page);

    constexpr std::size_t Piece = 1024;  // pairs of samples
    bool ended = false;
    for (std::size_t at = 0; !ended; at += Piece) {
        const std::size_t count = std::min(Piece, samples.size() / 2 - std::min(at, samples.size() / 2));
        float** channels = vorbis_analysis_buffer(&encoder, Piece);
        for (std::size_t i = 0; i < count; ++i) {
            for (std::size_t side : {0, 1}) channels[side][i] = samples[(at + i) * 2 + side] / 32768.0f;
        }
        vorbis_analysis_wrote(&encoder, static_cast<int>(count));  // 0 is the end
        while (vorbis_analysis_blockout(&encoder, &block) == 1) {
            vorbis_analysis(&block, nullptr);
            vorbis_bitrate_addblock(&block);
            ogg_packet packet;
            while (vorbis_bitrate_flushpacket(&encoder, &packet)) {
                ogg_stream_packetin(&stream, &packet);
                while (!ended && ogg_stream_pageout(&stream, &page)) {
                    Append(file, page);
                    ended = ogg_page_eos(&page);
                }
            }
        }
    }

    ogg_stream_clear(&stream);
    vorbis_block_clear(&block);
    vorbis_dsp_clear(&encoder);
    vorbis_comment_clear(&comment);
    vorbis_info_clear(&info);
    return file;
}

}  // namespace engine
