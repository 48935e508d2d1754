#pragma once
#include "engine/audio/Mixer.h"

namespace engine {

// Lets the system's loudspeaker play the mix. Throws GameError when there is none.
class Loudspeaker final : public Mixer {
public:
    Loudspeaker();
    ~Loudspeaker() override;

    // Opens the device anew if the system has lost it, as when its sound server starts again.
    VoiceId Play(const AudioClipRef& clip, float volume, bool loops) override;

private:
    void Open();

    std::uint32_t _device = 0;
    std::uint64_t _nextTry = 0;  // ms
};

}  // namespace engine
