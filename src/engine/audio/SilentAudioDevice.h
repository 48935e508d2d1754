#pragma once
#include <deque>

#include "engine/audio/IAudioDevice.h"
#include "engine/core/RecycledMemory.h"

namespace engine {

// Plays nothing and remembers what it was told, the latest last. Nothing ends here by itself.
class SilentAudioDevice final : public IAudioDevice {
public:
    struct Voice {
        VoiceId id;
        std::string clip;
        float volume;
        bool loops;
    };
    using Heard = std::deque<Voice, RecycledMemory<Voice>>;

    const Heard& Voices() const { return _voices; }

    VoiceId Play(const AudioClipRef& clip, float volume, bool loops) override;
    void SetVolume(VoiceId voice, float volume) override;
    void Stop(VoiceId voice, float fadeSeconds) override;
    bool IsPlaying(VoiceId voice) const override;
    void SetPaused(bool) override {}

private:
    Heard _voices;
    VoiceId _last = 0;
};

}  // namespace engine
