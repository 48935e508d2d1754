/*
 * Checks what Audio makes of requests for music, single sounds and loops by looking at the voices
 * a SilentAudioDevice ends up with. The fixture keeps a bare pointer to the device it hands to
 * Audio, and Heard turns the device's voices into pairs of clip name and volume. The tests drive
 * _audio and compare that list, so the order of the voices counts as well as their loudness.
 */
#include <gmock/gmock.h>

#include "engine/audio/Audio.h"
#include "engine/audio/SilentAudioDevice.h"

namespace engine {
namespace {

using testing::ElementsAre;
using testing::FloatNear;
using testing::Pair;

class AudioTest : public testing::Test {
protected:
    static AudioClipRef Clip(const char* name) {
        SoundRecipe recipe;
        recipe.name = name;
        return std::make_shared<AudioClip>(recipe);
    }
    // What is playing, and how loud.
    std::vector<std::pair<std::string, float>> Heard() const {
        std::vector<std::pair<std::string, float>> heard;
        for (const auto& voice : _device->Voices()) heard.emplace_back(voice.clip, voice.volume);
        return heard;
    }

    // Must stand before _audio, whose initialiser wraps this pointer in the unique_ptr that takes
    // over ownership; nothing here may delete it.
    SilentAudioDevice* _device = new SilentAudioDevice;
    Audio _audio{std::unique_ptr<IAudioDevice>(_device)};
    AudioClipRef _song = Clip("song"), _hit = Clip("hit"), _steps = Clip("steps");
};

TEST_F(AudioTest, StoppingSoundsSparesLoopsAndMusic) {
    _audio.PlayMusic(_song, 1);
    _audio.PlaySound(_hit, 0.5f);
    _audio.PlaySound(_hit, 0.25f);
    const VoiceId loop = _audio.PlayLoop(_steps, 1);
    EXPECT_THAT(Heard(),
                ElementsAre(Pair("song", 1), Pair("hit", 0.5f), Pair("hit", 0.25f), Pair("steps", 1)));
    _audio.StopSounds();
    EXPECT_THAT(Heard(), ElementsAre(Pair("song", 1), Pair("steps", 1)));
    _audio.StopLoop(loop);
    _audio.PlayMusic(Clip("other"), 1);
    // The id is stale by now, and stopping it again must leave the new music alone.
    _audio.StopLoop(loop);
    EXPECT_THAT(Heard(), ElementsAre(Pair("other", 1)));
}

TEST_F(AudioTest, VolumesAndMutesReachWhatAlreadyPlays) {
    _audio.PlayMusic(_song, 0.5f);
    const VoiceId loop = _audio.PlayLoop(_steps, 0.5f);
    _audio.SetMuted(AudioOutput::Sounds, true);
    _audio.SetParameter("Volume.Music", -20);
    _audio.PlaySound(_hit, 1);
    _audio.SetLoopVolume(loop, 1);
    // -20 decibels is a tenth, so 0.5 becomes 0.05. Muted voices keep their place in the list at
    // 0.
    EXPECT_THAT(Heard(),
                ElementsAre(Pair("song", FloatNear(0.05f, 1e-6f)), Pair("steps", 0), Pair("hit", 0)));
    _audio.SetMuted(AudioOutput::Sounds, false);
    _audio.SetParameter("Volume.Music", -80);
    // -80 has to give exactly 0, and the loop returns with the 1 it was given while muted.
    EXPECT_THAT(Heard(), ElementsAre(Pair("song", 0), Pair("steps", 1), Pair("hit", 1)));
}

TEST_F(AudioTest, ACrowdOfSoundsNeverSilencesMusicOrLoops) {
    _audio.PlayMusic(_song, 1);
    _audio.PlayLoop(_steps, 1);
    for (int i = 0; i < 100; ++i) _audio.PlaySound(_hit, 1);
    // 102 voices were asked for; the sounds make do with what music and loop leave free.
    EXPECT_EQ(Heard().size(), std::size_t(IAudioDevice::MaximumVoices));
    EXPECT_EQ(Heard()[0].first, "song");
    EXPECT_EQ(Heard()[1].first, "steps");
}

}  // namespace
}  // namespace engine
