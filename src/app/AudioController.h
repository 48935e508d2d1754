/*
 * Hands out the volume and mute values for music and sounds by reference, so a caller that changes
 * one changes this component's own state. When the component starts, it runs Begin as a routine;
 * when it is destroyed, it empties its list of subscriptions.
 */
#pragma once
#include <vector>

#include "engine/scene/Component.h"
#include "engine/scene/ComponentTypes.h"
#include "engine/scene/Routine.h"
#include "services/IAudioController.h"

namespace engine {
enum class AudioOutput;
}

namespace game {

// Stands in the first scene, so that music outlives every other one. Silent during the first frame.
class AudioController final : public engine::Component, public IAudioController {
public:
    Volume& VolumeMusic() override { return _volumeMusic; }
    Volume& VolumeSounds() override { return _volumeSounds; }
    Flag& MuteSounds() override { return _muteSounds; }
    Flag& MuteMusic() override { return _muteMusic; }

    void PlaySound(const configuration::AudioClipBinding& clip, float volumeFactor) override;
    void StopSound(const configuration::AudioClipBinding& clip) override;
    void PlayMusic(const configuration::AudioClipBinding& clip) override;
    std::shared_ptr<framework::IDisposable> PlaySoundLooped(const configuration::AudioClipBinding& clip,
                                                            float volume) override;

private:
    void OnStart() override { engine::StartRoutine(*this, Begin()); }
    // Emptied here and not left to the destructor, so that the subscriptions held in the list are
    // let go as soon as the component is destroyed.
    void OnDestroyed() override { _following.clear(); }
    engine::Routine Begin();
    void Follow(const Volume& volume, const Flag& mute, const char* parameter, const char* key,
                engine::AudioOutput output);

    Volume _volumeMusic, _volumeSounds;
    Flag _muteSounds, _muteMusic;
    // Declared after the volumes and flags: members are destroyed in reverse order, so this list
    // goes before them.
    std::vector<framework::Subscription> _following;
};
COMPONENT(AudioController)

}  // namespace game
