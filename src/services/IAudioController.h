#pragma once
#include <memory>

#include "framework/lifetime/IDisposable.h"
#include "framework/reactive/ReactiveProperty.h"

namespace configuration {
struct AudioClipBinding;
}

namespace game {

// The loudspeaker and the player's two switches for it. Volumes from 0 to 1.
class IAudioController {
public:
    using Flag = framework::ReactiveProperty<bool>;
    using Volume = framework::ReactiveProperty<float>;

    virtual ~IAudioController() = default;

    virtual Volume& VolumeMusic() = 0;
    virtual Volume& VolumeSounds() = 0;
    // Remembered for the next start.
    virtual Flag& MuteSounds() = 0;
    virtual Flag& MuteMusic() = 0;

    virtual void PlaySound(const configuration::AudioClipBinding& clip, float volumeFactor) = 0;
    // Ends every sound that plays once, whichever clip is named.
    virtual void StopSound(const configuration::AudioClipBinding& clip) = 0;
    // Over and over, in place of the piece before.
    virtual void PlayMusic(const configuration::AudioClipBinding& clip) = 0;
    // Until the result is disposed.
    [[nodiscard]] virtual std::shared_ptr<framework::IDisposable> PlaySoundLooped(
        const configuration::AudioClipBinding& clip, float volume) = 0;
};

}  // namespace game
