#pragma once
#include <map>
#include <mutex>
#include <vector>

#include "engine/audio/IAudioDevice.h"
#include "engine/audio/Limiter.h"
#include "engine/core/IRandom.h"

namespace engine {

// Adds up what plays. Whoever wants to hear it takes the sum with Mix(): the loudspeaker from a thread of its
// own, or a recording.
//
// Of a family of sounds, those whose names begin with the same word (`coin_received`, `coin-2`), one starts
// at most every FamilyPause: a volley is heard as one shot, not as one that is ten times as loud.
class Mixer : public IAudioDevice {
public:
    static constexpr float FamilyPause = 0.045f;  // seconds

    VoiceId Play(const AudioClipRef& clip, float volume, bool loops) override;
    void SetVolume(VoiceId voice, float volume) override;
    void Stop(VoiceId voice, float fadeSeconds) override;
    bool IsPlaying(VoiceId voice) const override;
    void SetPaused(bool paused) override;

    // The next samples, left and right by turns, from -1 to 1.
    void Mix(std::span<float> samples);
    std::size_t Voices() const;

private:
    struct Voice {
        VoiceId id;
        ClipReader clip;
        float volume;    // that it shall have
        float heard;     // that it has: it follows without a click
        float fade = 0;  // by which `heard` sinks from sample to sample; 0 while it isn't stopped
        bool ended = false;
    };

    const Voice* Find(VoiceId id) const;
    Voice* Find(VoiceId id) { return const_cast<Voice*>(std::as_const(*this).Find(id)); }
    void Add(Voice& voice, std::span<float> samples);

    mutable std::mutex _mutex;
    std::vector<Voice> _voices;                      // the latest last
    std::uint64_t _now = 0;                          // pairs of samples mixed so far
    std::map<std::string, std::uint64_t> _families;  // when the next of each may start
    VoiceId _last = 0;
    VoiceId _leader = 0;  // all others step back …
    std::uint64_t _leadsUntil = 0;
    float _stepBack = 1;  // … to this volume
    std::vector<std::int16_t> _piece;
    Random _random{1};  // of its own: what is heard decides nothing
    Limiter _limiter;
    bool _paused = false;
};

}  // namespace engine
