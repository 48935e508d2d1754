#include "engine/audio/SoundRecipe.h"

#include <algorithm>
#include <cmath>
#include <map>
#include <numbers>
#include <tuple>

namespace engine {
namespace {

using Channel = std::vector<float>;

std::size_t SampleAt(float seconds) { return static_cast<std::size_t>(std::lround(seconds * SampleRate)); }

void MixNotes(const SoundRecipe& recipe, Channel& left, Channel& right) {
    // A score repeats most of its notes: each is made once.
    std::map<std::tuple<std::size_t, float, float>, Channel> made;
    // Each noise is its own, and the same in every build.
    std::uint32_t seed = 1;
    for (const char letter : recipe.name) seed = seed * 31 + static_cast<unsigned char>(letter);
    for (const auto& note : recipe.notes) {
        const Tone& tone = recipe.tones[note.tone];
        auto& samples = made[{note.tone, note.hz, note.hold}];
        if (samples.empty())
            samples = RenderTone(tone, note.hz, note.hold, seed + static_cast<std::uint32_t>(note.tone));

        const std::size_t start = SampleAt(note.start), end = start + samples.size();
        if (left.size() < end) left.resize(end), right.resize(end);
        const float angle = (std::clamp(tone.Pan, -1.0f, 1.0f) + 1) * std::numbers::pi_v<float> / 4;
        const float leftVolume = std::cos(angle), rightVolume = std::sin(angle);
        for (std::size_t i = 0; i < samples.size(); ++i) {
            left[start + i] += samples[i] * leftVolume;
            right[start + i] += samples[i] * rightVolume;
        }
    }
}

// Each echo is duller than the last and comes from the other side.
void AddEcho(const SoundRecipe& recipe, Channel& left, Channel& right) {
    const std::size_t delay = SampleAt(recipe.echo);
    const float volume = std::clamp(recipe.echoVolume, 0.0f, 0.8f);
    if (delay == 0 || volume < 0.01f) return;
    const float echoes = std::ceil(std::log(0.002f) / std::log(volume));
    const std::size_t dry = left.size();
    left.resize(dry + delay * static_cast<std::size_t>(echoes));
    right.resize(left.size());
    float dullLeft = 0, dullRight = 0;
    for (std::size_t i = delay; i < left.size(); ++i) {
        dullLeft += 0.5f * (right[i - delay] - dullLeft);
        dullRight += 0.5f * (left[i - delay] - dullRight);
        left[i] += dullLeft * volume;
        right[i] += dullRight * volume;
    }
}

// What rings on beyond the end is heard at the start of the next round.
void CloseLoop(Channel& channel, std::size_t length) {
    for (std::size_t i = length; i < channel.size(); ++i) channel[i % length] += channel[i];
    channel.resize(length);
}

// What a phone's loudspeaker gives: little below 350 Hz, and hardly anything an octave further down.
class HighPass {
public:
    float Next(float in) {
        for (float& deep : _deep) {
            deep += 0.05f * (in - deep);
            in -= deep;
        }
        return in;
    }

private:
    float _deep[3] = {};
};

// Power of the loudest tenth of a second, as a phone plays it.
float Loudness(const Channel& left, const Channel& right) {
    constexpr std::size_t Window = SampleRate / 10;
    double loudest = 0, sum = 0;
    HighPass heardLeft, heardRight;
    std::vector<float> power(left.size());
    for (std::size_t i = 0; i < left.size(); ++i) {
        const float l = heardLeft.Next(left[i]), r = heardRight.Next(right[i]);
        power[i] = (l * l + r * r) / 2;
        sum += power[i];
        if (i >= Window) sum -= power[i - Window];
        loudest = std::max(loudest, sum);
    }
    return static_cast<float>(loudest / Window);
}

float Peak(const Channel& channel) {
    float peak = 0;
    for (const float sample : channel) peak = std::max(peak, std::abs(sample));
    return peak;
}

}  // namespace

std::vector<std::int16_t> RenderSound(const SoundRecipe& recipe) {
    Channel left, right;
    MixNotes(recipe, left, right);
    AddEcho(recipe, left, right);
    if (recipe.loop > 0) {
        const std::size_t length = SampleAt(recipe.loop);
        left.resize(std::max(left.size(), length));
        right.resize(left.size());
        CloseLoop(left, length);
        CloseLoop(right, length);
    }

    constexpr float HighestPeak = 0.7f;  // leaves room for sounds that overlap
    const float loudness = std::sqrt(std::max(Loudness(left, right), 1e-12f));
    const float peak = std::max({Peak(left), Peak(right), 1e-6f});
    const float gain = std::min(std::pow(10.0f, recipe.loudness / 20) / loudness, HighestPeak / peak);
    std::vector<std::int16_t> samples(left.size() * 2);
    for (std::size_t i = 0; i < left.size(); ++i) {
        samples[i * 2] = static_cast<std::int16_t>(std::lrint(left[i] * gain * 32767));
        samples[i * 2 + 1] = static_cast<std::int16_t>(std::lrint(right[i] * gain * 32767));
    }
    return samples;
}

}  // namespace engine
