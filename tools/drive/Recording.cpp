/*
 * Collects the mixer's output as 16-bit stereo samples, piece by piece in Take, and has Finish
 * write all of them as one WAV file and sum up length, peak and voices.
 */
#include "Recording.h"

#include <algorithm>
#include <cmath>
#include <cstdio>

#include "engine/storage/Files.h"

void Recording::Take(float seconds) {
    _due += seconds * engine::SampleRate;
    // Whole pairs only; the fraction stays in _due so that no time is lost. At 533.6 pairs a call,
    // the first mixes 533 and keeps 0.6, the next reaches 534.2 and mixes 534.
    _piece.resize(2 * static_cast<std::size_t>(_due));
    _due -= std::floor(_due);
    _mixer.Mix(_piece);
    for (const float sample : _piece) {
        _peak = std::max(_peak, std::abs(sample));
        _samples.push_back(static_cast<std::int16_t>(std::lround(sample * 32767)));
    }
    _voices = std::max(_voices, _mixer.Voices());
}

std::string Recording::Finish() {
    std::string wav;
    const auto number = [&](std::uint32_t value, int bytes = 4) {
        for (; bytes > 0; --bytes, value >>= 8) wav.push_back(static_cast<char>(value));
    };
    const auto length = static_cast<std::uint32_t>(_samples.size() * sizeof _samples[0]);
    constexpr std::uint32_t Channels = 2, Frame = Channels * 2;
    // 36 bytes lie between this size field and the samples: 4 of WAVE, 24 of the format chunk and
    // 8 of the data chunk's head.
    wav += "RIFF", number(36 + length), wav += "WAVEfmt ";
    number(16), number(1, 2), number(Channels, 2), number(engine::SampleRate);
    number(engine::SampleRate * Frame), number(Frame, 2), number(16, 2);
    wav += "data", number(length);
    wav.append(reinterpret_cast<const char*>(_samples.data()), length);
    engine::ReplaceFile(_file, wav);

    char text[120];
    // The lower bound of 1e-5 keeps silence away from log10(0); it reads as -100 dB.
    std::snprintf(text, sizeof text, "%.1f s, peak %.1f dB, at most %zu voices",
                  static_cast<double>(_samples.size()) / Channels / engine::SampleRate,
                  20 * std::log10(std::max(_peak, 1e-5f)), _voices);
    return text;
}
