#pragma once
#include <SDL_mixer.h>

#include <array>
#include <map>

#include "engine/audio/IAudioDevice.h"

namespace engine {

// Plays through the system's loudspeaker. Throws GameError when there is none.
class MixerAudioDevice final : public IAudioDevice {
public:
    MixerAudioDevice();
    ~MixerAudioDevice() override;

    VoiceId Play(const AudioClipRef& clip, float volume, bool loops) override;
    void SetVolume(VoiceId voice, float volume) override;
    void Stop(VoiceId voice, float fadeSeconds) override;
    bool IsPlaying(VoiceId voice) const override { return ChannelOf(voice) >= 0; }
    void SetPaused(bool paused) override;

private:
    struct Loaded {
        AudioClipRef clip;
        Mix_Chunk chunk;
    };

    int ChannelOf(VoiceId voice) const;  // -1 when it has ended
    Mix_Chunk* Load(const AudioClipRef& clip);

    std::map<const AudioClip*, Loaded> _loaded;  // the mixer plays out of the clips' own memory
    std::array<VoiceId, MaximumVoices> _voices{};
    VoiceId _last = 0;
};

}  // namespace engine
