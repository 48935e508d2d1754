#include "engine/audio/Tone.h"

#include <algorithm>
#include <cmath>
#include <numbers>

namespace engine {
namespace {

constexpr float Tau = 2 * std::numbers::pi_v<float>;
constexpr float HighestCutoff = SampleRate * 0.45f;

float Wrap(float phase) { return phase - std::floor(phase); }

// Rounds off the corner of a saw or square, which would otherwise ring at pitches nobody wrote.
// `phase` and `step` in periods.
float Corner(float phase, float step) {
    if (phase < step) {
        const float t = phase / step;
        return t + t - t * t - 1;
    }
    if (phase > 1 - step) {
        const float t = (phase - 1) / step;
        return t * t + t + t + 1;
    }
    return 0;
}

class Oscillator {
public:
    Oscillator(const Tone& tone, std::uint32_t seed) : _tone(tone), _noise(seed) {}

    // `bell` is the strength of the overtones at this moment.
    float Next(float hz, float bell) {
        const float step = std::min(hz / SampleRate, 0.5f);
        _phase = Wrap(_phase + step);
        _bellPhase = Wrap(_bellPhase + step * _tone.BellRatio);
        switch (_tone.Wave) {
            case ToneWave::Sine: return std::sin(Tau * _phase + bell * std::sin(Tau * _bellPhase));
            case ToneWave::Triangle: return 1 - 4 * std::abs(Wrap(_phase + 0.25f) - 0.5f);
            case ToneWave::Saw: return 2 * _phase - 1 - Corner(_phase, step);
            case ToneWave::Square:
                return (_phase < 0.5f ? 1.0f : -1.0f) + Corner(_phase, step) -
                       Corner(Wrap(_phase + 0.5f), step);
            case ToneWave::Noise:
                _noise = _noise * 1664525u + 1013904223u;
                return static_cast<float>(static_cast<std::int32_t>(_noise)) / 2147483648.0f;
        }
        return 0;
    }

private:
    const Tone& _tone;
    float _phase = 0, _bellPhase = 0;
    std::uint32_t _noise;
};

// A state-variable filter: stays stable however fast its cutoff moves.
class Filter {
public:
    Filter(ToneFilter kind, float resonance)
        : _kind(kind), _damping(2 - 1.9f * std::clamp(resonance, 0.0f, 1.0f)) {}

    void Tune(float cutoff) {
        _g = std::tan(Tau / 2 * std::clamp(cutoff, 10.0f, HighestCutoff) / SampleRate);
        _scale = 1 / (1 + _g * (_g + _damping));
    }

    float Next(float in) {
        const float high = (in - (_g + _damping) * _band - _low) * _scale;
        const float band = _g * high + _band;
        const float low = _g * band + _low;
        _band = _g * high + band;
        _low = _g * band + low;
        return _kind == ToneFilter::Low ? low : _kind == ToneFilter::High ? high : band;
    }

private:
    ToneFilter _kind;
    float _damping, _g = 0, _scale = 1, _low = 0, _band = 0;
};

}  // namespace

std::vector<float> RenderTone(const Tone& tone, float hz, float hold, std::uint32_t seed) {
    const float attack = std::max(tone.Attack, 0.001f), decay = std::max(tone.Decay, 0.005f);
    const float length = attack + tone.Hold + hold + decay;
    const float bendTime = tone.BendTime > 0 ? tone.BendTime : length;
    const float cutoffRatio = tone.CutoffEnd > 0 && tone.Cutoff > 0 ? tone.CutoffEnd / tone.Cutoff : 1;
    constexpr int Stride = 16;  // samples between two looks at what moves slowly

    std::vector<float> samples(static_cast<std::size_t>(length * SampleRate));
    Oscillator oscillator(tone, seed);
    Filter filter(tone.Filter, tone.Resonance);
    const float fadeStart = length - decay, fadeStep = std::exp(-5 / (decay * SampleRate));
    float pitch = hz, bell = 0, fade = 1;
    for (std::size_t i = 0; i < samples.size(); ++i) {
        const float time = static_cast<float>(i) / SampleRate;
        if (i % Stride == 0) {
            pitch = hz * std::exp2(tone.Bend / 12 * std::min(time / bendTime, 1.0f));
            bell = tone.Bell * std::exp(-4 * time / length);
            if (tone.Cutoff > 0) filter.Tune(tone.Cutoff * std::pow(cutoffRatio, time / length));
        }
        float sample = oscillator.Next(pitch, bell);
        if (tone.Cutoff > 0) sample = filter.Next(sample);
        // The fade is the natural one, bent a little to end in true silence.
        float level = std::min(time / attack, 1.0f);
        if (time > fadeStart) level *= (fade *= fadeStep) * std::max(0.0f, (length - time) / decay);
        samples[i] = sample * level * tone.Volume;
    }
    return samples;
}

}  // namespace engine
