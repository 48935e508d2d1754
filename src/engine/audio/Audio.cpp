#include "engine/audio/Audio.h"

#include <cmath>
#include <string>

#include "engine/core/Log.h"

namespace engine {

void Audio::PlayMusic(const AudioClipRef& clip, float volume, float fadeSeconds) {
    StopMusic(fadeSeconds);
    _music = Start(clip, {AudioOutput::Music, true, volume});
}

void Audio::StopMusic(float fadeSeconds) {
    _device->Stop(_music, fadeSeconds);
    _playing.erase(_music);
}

void Audio::PlaySound(const AudioClipRef& clip, float volume) {
    Start(clip, {AudioOutput::Sounds, false, volume});
}

void Audio::StopSounds() {
    std::erase_if(_playing, [this](const auto& entry) {
        if (!entry.second.loops) _device->Stop(entry.first, 0);
        return !entry.second.loops;
    });
}

VoiceId Audio::PlayLoop(const AudioClipRef& clip, float volume) {
    return Start(clip, {AudioOutput::Sounds, true, volume});
}

void Audio::SetLoopVolume(VoiceId loop, float volume) {
    const auto found = _playing.find(loop);
    if (found == _playing.end()) return;
    found->second.volume = volume;
    _device->SetVolume(loop, Heard(found->second));
}

void Audio::StopLoop(VoiceId loop) {
    if (_playing.erase(loop)) _device->Stop(loop, 0);
}

void Audio::SetParameter(std::string_view name, float decibels) {
    const bool isMusic = name == "Volume.Music";
    if (!isMusic && name != "Volume.Sounds") {
        Log::Error("There is no audio parameter " + std::string(name));
        return;
    }
    At(isMusic ? AudioOutput::Music : AudioOutput::Sounds).volume =
        decibels <= -80 ? 0 : std::pow(10.0f, decibels / 20);
    Refresh();
}

void Audio::SetMuted(AudioOutput output, bool muted) {
    At(output).muted = muted;
    Refresh();
}

VoiceId Audio::Start(const AudioClipRef& clip, Playing playing) {
    ForgetEnded();
    const VoiceId voice = _device->Play(clip, Heard(playing), playing.loops);
    if (voice != 0) _playing.emplace(voice, playing);
    return voice;
}

float Audio::Heard(const Playing& playing) {
    const Output& output = At(playing.output);
    return output.muted ? 0 : playing.volume * output.volume;
}

void Audio::Refresh() {
    for (const auto& [voice, playing] : _playing) _device->SetVolume(voice, Heard(playing));
}

void Audio::ForgetEnded() {
    std::erase_if(_playing, [this](const auto& entry) { return !_device->IsPlaying(entry.first); });
}

}  // namespace engine
