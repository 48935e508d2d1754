#pragma once
#include <cstdint>

#include "engine/audio/AudioClip.h"

namespace engine {

// One playing of a clip. Never given twice, so a late call can't reach a stranger. 0 is none.
using VoiceId = std::uint32_t;

// What makes clips audible. Volumes are factors from 0 to 1. Calls for a voice that has ended do nothing.
class IAudioDevice {
public:
    static constexpr int MaximumVoices = 32;  // beyond these the oldest one that doesn't loop falls silent

    virtual ~IAudioDevice() = default;
    virtual VoiceId Play(const AudioClipRef& clip, float volume, bool loops) = 0;
    virtual void SetVolume(VoiceId voice, float volume) = 0;
    virtual void Stop(VoiceId voice, float fadeSeconds) = 0;
    virtual bool IsPlaying(VoiceId voice) const = 0;
    virtual void SetPaused(bool paused) = 0;
};

// The loudspeaker; where there is none, a SilentAudioDevice.
std::unique_ptr<IAudioDevice> OpenAudioDevice();

}  // namespace engine
