#include "engine/audio/MixerAudioDevice.h"

#include <SDL.h>

#include <algorithm>
#include <cmath>

#include "engine/audio/SilentAudioDevice.h"
#include "engine/core/GameError.h"
#include "engine/core/Log.h"

namespace engine {
namespace {

constexpr int OnceGroup = 1;           // the channels that may be cut off for a newer sound
constexpr float ShortestFade = 0.01f;  // seconds; a sound that stops at once clicks

int Milliseconds(float seconds) { return static_cast<int>(std::max(seconds, ShortestFade) * 1000); }
int MixerVolume(float volume) {
    return static_cast<int>(std::lround(std::clamp(volume, 0.0f, 1.0f) * MIX_MAX_VOLUME));
}

}  // namespace

MixerAudioDevice::MixerAudioDevice() {
    if (SDL_InitSubSystem(SDL_INIT_AUDIO) != 0) throw GameError(SDL_GetError());
    if (Mix_OpenAudioDevice(SampleRate, AUDIO_S16SYS, 2, 1024, nullptr, 0) != 0) {
        const std::string reason = Mix_GetError();
        SDL_QuitSubSystem(SDL_INIT_AUDIO);
        throw GameError(reason);
    }
    Mix_AllocateChannels(MaximumVoices);
}

MixerAudioDevice::~MixerAudioDevice() {
    Mix_CloseAudio();
    SDL_QuitSubSystem(SDL_INIT_AUDIO);
}

VoiceId MixerAudioDevice::Play(const AudioClipRef& clip, float volume, bool loops) {
    Mix_Chunk* chunk = Load(clip);
    int channel = Mix_GroupAvailable(-1);
    if (channel < 0) channel = Mix_GroupOldest(OnceGroup);
    if (channel < 0) return 0;
    Mix_HaltChannel(channel);
    Mix_GroupChannel(channel, loops ? -1 : OnceGroup);
    Mix_Volume(channel, MixerVolume(volume));
    if (Mix_PlayChannel(channel, chunk, loops ? -1 : 0) < 0) return 0;
    return _voices[static_cast<std::size_t>(channel)] = ++_last;
}

void MixerAudioDevice::SetVolume(VoiceId voice, float volume) {
    const int channel = ChannelOf(voice);
    if (channel >= 0 && Mix_FadingChannel(channel) != MIX_FADING_OUT)
        Mix_Volume(channel, MixerVolume(volume));
}

void MixerAudioDevice::Stop(VoiceId voice, float fadeSeconds) {
    const int channel = ChannelOf(voice);
    if (channel >= 0) Mix_FadeOutChannel(channel, Milliseconds(fadeSeconds));
}

void MixerAudioDevice::SetPaused(bool paused) {
    if (paused) {
        Mix_Pause(-1);
    } else {
        Mix_Resume(-1);
    }
}

int MixerAudioDevice::ChannelOf(VoiceId voice) const {
    const auto found = std::ranges::find(_voices, voice);
    const int channel = static_cast<int>(found - _voices.begin());
    return voice != 0 && found != _voices.end() && Mix_Playing(channel) ? channel : -1;
}

Mix_Chunk* MixerAudioDevice::Load(const AudioClipRef& clip) {
    const auto [found, isNew] = _loaded.try_emplace(clip.get());
    auto& [kept, chunk] = found->second;
    if (isNew) {
        kept = clip;
        const auto& samples = clip->Samples();
        // The mixer only reads, in spite of what its type says.
        auto* bytes = reinterpret_cast<Uint8*>(const_cast<std::int16_t*>(samples.data()));
        chunk = {0, bytes, static_cast<Uint32>(samples.size() * sizeof samples[0]), MIX_MAX_VOLUME};
    }
    return &chunk;
}

std::unique_ptr<IAudioDevice> OpenAudioDevice() {
    try {
        return std::make_unique<MixerAudioDevice>();
    } catch (const GameError& error) {
        Log::Warning(std::string("The game stays silent: ") + error.what());
        return std::make_unique<SilentAudioDevice>();
    }
}

}  // namespace engine
