#include "app/AudioController.h"

#include <algorithm>

#include "configuration/view/AudioConfiguration.h"
#include "engine/services/Platform.h"
#include "framework/lifetime/ADisposable.h"
#include "framework/lifetime/CompositeDisposable.h"

namespace game {
namespace {

// Volumes of the mixer, in decibels.
constexpr const char* VOLUME_MUSIC = "Volume.Music";
constexpr const char* VOLUME_SOUNDS = "Volume.Sounds";
constexpr float Silence = -80;

// Keys of the small settings: 1 when muted.
constexpr const char* MUTE_MUSIC = "MUTE_MUSIC";
constexpr const char* MUTE_SOUNDS = "MUTE_SOUNDS";

engine::Audio& Output() { return engine::Platform::Current().Audio; }

// A sound that plays on until it is disposed, at a volume that follows the player's settings.
class LoopedSound final : public framework::ADisposable {
public:
    LoopedSound(const configuration::AudioClipBinding& clip, const framework::ReadOnlyProperty<float>& volume)
        : _voice(Output().PlayLoop(clip.Clip.Get(), volume.Get())) {
        volume.SubscribeChanges(*this, [this](float now) { Output().SetLoopVolume(_voice, now); });
    }

private:
    void OnDispose() override { Output().StopLoop(_voice); }

    engine::VoiceId _voice;
};

}  // namespace

engine::Routine AudioController::Begin() {
    co_await engine::WaitEndOfFrame();
    const auto& memory = engine::Platform::Current().Memory;
    _volumeMusic.Set(1);
    _volumeSounds.Set(1);
    _muteMusic.Set(memory.GetInt(MUTE_MUSIC) > 0);
    _muteSounds.Set(memory.GetInt(MUTE_SOUNDS) > 0);
    Follow(_volumeMusic, _muteMusic, VOLUME_MUSIC, MUTE_MUSIC, engine::AudioOutput::Music);
    Follow(_volumeSounds, _muteSounds, VOLUME_SOUNDS, MUTE_SOUNDS, engine::AudioOutput::Sounds);
}

void AudioController::Follow(const Volume& volume, const Flag& mute, const char* parameter, const char* key,
                             engine::AudioOutput output) {
    _following.push_back(mute.Subscribe([key, output](bool muted) {
        engine::Platform::Current().Memory.SetInt(key, muted ? 1 : 0);
        Output().SetMuted(output, muted);
    }));
    _following.push_back(volume.Subscribe([parameter](float now) {
        Output().SetParameter(parameter, Silence - Silence * std::clamp(now, 0.0f, 1.0f));
    }));
}

void AudioController::PlaySound(const configuration::AudioClipBinding& clip, float volumeFactor) {
    if (_muteSounds.Get() || volumeFactor <= 0 || _volumeSounds.Get() <= 0) return;
    if (const auto sound = clip.Clip.Get()) {
        Output().PlaySound(sound, _volumeSounds.Get() * volumeFactor * clip.Volume);
    }
}

void AudioController::StopSound(const configuration::AudioClipBinding&) { Output().StopSounds(); }

// The mixer turns it down: a piece that starts while others are turned down comes up with them.
void AudioController::PlayMusic(const configuration::AudioClipBinding& clip) {
    if (const auto music = clip.Clip.Get()) Output().PlayMusic(music, clip.Volume);
}

std::shared_ptr<framework::IDisposable> AudioController::PlaySoundLooped(
    const configuration::AudioClipBinding& clip, float volume) {
    if (!clip.Clip.Get()) return framework::Make<framework::CompositeDisposable>();
    const auto heard = [volume = volume * clip.Volume](float now, bool muted) {
        return muted ? 0 : volume * now;
    };
    return framework::Make<LoopedSound>(clip, framework::Derive(heard, _volumeSounds, _muteSounds));
}

}  // namespace game
