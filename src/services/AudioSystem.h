#pragma once
#include <string>
#include <vector>

#include "engine/core/IRandom.h"
#include "framework/lifetime/ADisposable.h"
#include "framework/pools/IActivity.h"
#include "services/IAudioController.h"

namespace configuration {
struct AudioConfiguration;
}

namespace game {

// Sounds and music by the names of the audio configuration. The game context owns it and updates it in real
// time, so that delays run on while the game is paused.
class AudioSystem final : public framework::ADisposable, public virtual framework::IUpdatableSystem {
public:
    // Chooses among variants by a chance of its own: what one hears never decides what happens.
    AudioSystem(IAudioController& controller, const configuration::AudioConfiguration& configuration,
                engine::Random chance)
        : _controller(controller), _configuration(configuration), _chance(chance) {}

    const configuration::AudioConfiguration& Configuration() const { return _configuration; }

    // In the next update at the earliest; seconds. Of one name no more than a few are started in one update.
    void PlaySound(const std::string& name, float delay = 0, float volume = 1);
    // One of those that the configuration has a name for: `PlaySound(&AudioConfiguration::GatesOpen)`.
    void PlaySound(std::string configuration::AudioConfiguration::*name, float delay = 0);
    // Ends every sound that plays once.
    void StopSound(const std::string& name);
    // Until the result is disposed.
    [[nodiscard]] std::shared_ptr<framework::IDisposable> PlaySoundLooped(const std::string& name,
                                                                          float volume = 1);
    // Nothing happens when there is no such piece.
    void PlayMusic(const std::string& name);
    void PlayMenuMusic();
    void PlayHunterHouseMusic();
    // Of a run: chapters, counted from 0, take the pieces of the road by turns.
    void PlayCoreMusic(std::size_t chapter);
    void PlayEventMusic();
    void PlayBossMusic();

    void OnUpdate(float deltaTime) override;

private:
    static constexpr int MAX_SOUNDS = 5;  // of one name in one update

    struct Request {
        std::string sound;  // normalised
        const configuration::AudioClipBinding* clip;
        float volumeFactor;
        float delay;
    };

    // Null, and a warning in the log, when there is none.
    const configuration::AudioClipBinding* FindSound(const std::string& name);

    IAudioController& _controller;
    const configuration::AudioConfiguration& _configuration;
    engine::Random _chance;
    std::vector<Request> _requests;
    std::vector<Request> _due;  // in this frame; kept for its memory
};

// For what has no context at hand: buttons and dialogs.
class AudioSystemProvider {
public:
    // Null while no game runs.
    static AudioSystem* System();
    static void Initialize(const std::shared_ptr<AudioSystem>& audio);
};

}  // namespace game
