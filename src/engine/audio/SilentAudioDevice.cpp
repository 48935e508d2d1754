#include "engine/audio/SilentAudioDevice.h"

#include <algorithm>

namespace engine {

VoiceId SilentAudioDevice::Play(const AudioClipRef& clip, float volume, bool loops) {
    if (_voices.size() == MaximumVoices) {
        const auto oldest = std::ranges::find(_voices, false, &Voice::loops);
        if (oldest == _voices.end()) return 0;
        _voices.erase(oldest);
    }
    _voices.push_back({++_last, clip->Name(), volume, loops});
    return _last;
}

void SilentAudioDevice::SetVolume(VoiceId voice, float volume) {
    const auto found = std::ranges::find(_voices, voice, &Voice::id);
    if (found != _voices.end()) found->volume = volume;
}

void SilentAudioDevice::Stop(VoiceId voice, float) {
    std::erase_if(_voices, [voice](auto& each) { return each.id == voice; });
}

bool SilentAudioDevice::IsPlaying(VoiceId voice) const {
    return std::ranges::find(_voices, voice, &Voice::id) != _voices.end();
}

}  // namespace engine
