/*
 * Finds clips by name and passes them to the audio controller. Sounds that play once wait as
 * requests until OnUpdate has counted their delay down; loops, music and stops reach the
 * controller at once. The provider at the end lends the current system to callers that hold no
 * reference to it.
 */
#include "services/AudioSystem.h"

#include <algorithm>

#include "configuration/rules/RowKey.h"
#include "configuration/view/AudioConfiguration.h"
#include "configuration/view/SpriteSet.h"
#include "engine/core/Log.h"
#include "framework/lifetime/CompositeDisposable.h"

namespace game {
namespace {

// Weak, so that it doesn't keep the system alive after its owner lets go.
std::weak_ptr<AudioSystem> current;

}  // namespace

const configuration::AudioClipBinding* AudioSystem::FindSound(const std::string& name) {
    const auto* clip = _configuration.GetAudioClip(name, _chance);
    if (!clip) engine::Log::Warning("Sound " + name + " was not found");
    return clip;
}

void AudioSystem::PlaySound(const std::string& name, float delay, float volume) {
    if (name.empty() || volume <= 0) return;
    // The clip is chosen now, not when it sounds, and the request keeps a pointer to it through
    // the delay.
    if (const auto* clip = FindSound(name)) {
        _requests.push_back({configuration::RowKey(name), clip, volume, delay});
    }
}

void AudioSystem::PlaySound(std::string configuration::AudioConfiguration::*name, float delay) {
    PlaySound(_configuration.*name, delay);
}

void AudioSystem::StopSound(const std::string& name) {
    if (name.empty()) return;
    if (const auto* clip = FindSound(name)) _controller.StopSound(*clip);
}

std::shared_ptr<framework::IDisposable> AudioSystem::PlaySoundLooped(const std::string& name, float volume) {
    const auto* clip = volume > 0 ? FindSound(name) : nullptr;
    // An empty disposable instead of null, so the caller can dispose of it without a check.
    if (!clip) return framework::Make<framework::CompositeDisposable>();
    return _controller.PlaySoundLooped(*clip, volume);
}

void AudioSystem::PlayMusic(const std::string& name) {
    if (const auto* clip = _configuration.GetMusicClip(name, _chance)) _controller.PlayMusic(*clip);
}
void AudioSystem::PlayMenuMusic() { PlayMusic(_configuration.MusicMenu); }
void AudioSystem::PlayHunterHouseMusic() { PlayMusic(_configuration.HunterHouseMusic); }
void AudioSystem::PlayEventMusic() { PlayMusic(_configuration.MusicEvent); }
void AudioSystem::PlayBossMusic() { PlayMusic(_configuration.MusicBoss); }
void AudioSystem::PlayCoreMusic(std::size_t chapter) {
    if (const auto* clip = _configuration.GetMusicClip(_configuration.MusicCore, chapter))
        _controller.PlayMusic(*clip);
}

void AudioSystem::OnUpdate(float deltaTime) {
    _due.clear();
    for (auto& request : _requests) {
        // A delay of 0.05 with updates of 0.02 leaves 0.03, 0.01, then less than 0: it sounds in
        // the third update.
        request.delay -= deltaTime;
        if (request.delay <= 0) _due.push_back(request);
    }
    // Must use the same test as the loop above, or a request would play twice or get lost.
    std::erase_if(_requests, [](const Request& request) { return request.delay <= 0; });
    for (auto request = _due.begin(); request != _due.end(); ++request) {
        const auto isSame = [&](const Request& other) { return other.sound == request->sound; };
        // Counts the earlier due requests of the same name: the sixth finds five before it and is
        // dropped, not put off.
        if (std::count_if(_due.begin(), request, isSame) < MAX_SOUNDS) {
            _controller.PlaySound(*request->clip, request->volumeFactor);
        }
    }
}

AudioSystem* AudioSystemProvider::System() {
    const auto audio = current.lock();
    // The shared hold ends on return, so use the pointer at once and don't store it. A system that
    // is disposed but still owned counts as none.
    return audio && !audio->IsDisposed() ? audio.get() : nullptr;
}

void AudioSystemProvider::Initialize(const std::shared_ptr<AudioSystem>& audio) { current = audio; }

}  // namespace game
