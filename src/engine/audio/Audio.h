#pragma once
#include <map>
#include <string_view>

#include "engine/audio/IAudioDevice.h"
#include "engine/core/RecycledMemory.h"

namespace engine {

enum class AudioOutput { Music, Sounds };

// What the game plays: one piece of music, sounds that play once and may overlap, and sounds that go on until
// they are stopped. Volumes are factors; what is heard is the product of the playing's own volume and that of
// its output, which changes for everything that is already playing, too.
class Audio {
public:
    explicit Audio(std::unique_ptr<IAudioDevice> device) : _device(std::move(device)) {}

    // Starts from the beginning, over and over, while the piece before fades away.
    void PlayMusic(const AudioClipRef& clip, float volume, float fadeSeconds = 0.5f);
    void StopMusic(float fadeSeconds = 0.5f);

    void PlaySound(const AudioClipRef& clip, float volume);
    void StopSounds();  // all that play once

    // Plays on until StopLoop. Both calls are harmless for a loop that has ended.
    VoiceId PlayLoop(const AudioClipRef& clip, float volume);
    void SetLoopVolume(VoiceId loop, float volume);
    void StopLoop(VoiceId loop);

    // "Volume.Music" or "Volume.Sounds", in decibels: 0 is full volume, -80 and below silence.
    void SetParameter(std::string_view name, float decibels);
    // Silences an output. Music and loops stand still meanwhile; single sounds go on unheard.
    void SetMuted(AudioOutput output, bool muted);

    // While the game is in the background.
    void SetPaused(bool paused) { _device->SetPaused(paused); }

    const IAudioDevice& Device() const { return *_device; }

private:
    struct Output {
        float volume = 1;
        bool muted = false;
    };
    struct Playing {
        AudioOutput output;
        bool loops;
        float volume;
    };

    VoiceId Start(const AudioClipRef& clip, Playing playing);
    Output& At(AudioOutput output) { return _outputs[static_cast<std::size_t>(output)]; }
    float Heard(const Playing& playing);
    void Refresh();
    void ForgetEnded();

    std::unique_ptr<IAudioDevice> _device;
    std::map<VoiceId, Playing, std::less<>, RecycledMemory<std::pair<const VoiceId, Playing>>> _playing;
    Output _outputs[2];
    VoiceId _music = 0;
};

}  // namespace engine
