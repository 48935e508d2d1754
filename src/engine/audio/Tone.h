#pragma once
#include <cstdint>
#include <vector>

#include "engine/core/Describe.h"

namespace engine {

constexpr int SampleRate = 44100;

enum class ToneWave : std::uint8_t { Sine, Triangle, Square, Saw, Noise };
DESCRIBE_ENUM(ToneWave, Sine, Triangle, Square, Saw, Noise)
enum class ToneFilter : std::uint8_t { Low, High, Band };
DESCRIBE_ENUM(ToneFilter, Low, High, Band)

// How one instrument sounds. A note swells for Attack, stays for Hold or as long as the score holds it, and
// fades away over Decay.
struct Tone {
    ToneWave Wave = ToneWave::Sine;
    float Volume = 1;
    float Pan = 0;  // -1 left … 1 right

    float Attack = 0.002f, Hold = 0, Decay = 0.2f;  // seconds

    float Bend = 0;      // semitones by which the note slides
    float BendTime = 0;  // seconds the slide takes; 0: the whole note

    float Bell = 0;          // metallic overtones, 0 none … 5 harsh; they fade before the note does
    float BellRatio = 3.5f;  // their pitch against the note's; whole numbers sound softer

    ToneFilter Filter = ToneFilter::Low;
    float Cutoff = 0;     // Hz; 0: no filter
    float CutoffEnd = 0;  // Hz that the cutoff moves to; 0: stays
    float Resonance = 0;  // 0 … 1, whistles near 1
};
DESCRIBE(Tone, Wave, Volume, Pan, Attack, Hold, Decay, Bend, BendTime, Bell, BellRatio, Filter, Cutoff,
         CutoffEnd, Resonance)

// One note, mono, -1 … 1; starts and ends in silence. `hold` seconds are added to the tone's own.
// Noise differs by its seed.
std::vector<float> RenderTone(const Tone& tone, float hz, float hold = 0, std::uint32_t seed = 1);

}  // namespace engine
