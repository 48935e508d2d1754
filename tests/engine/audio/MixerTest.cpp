/*
 * Plays synthetic tones through a Mixer without any device and measures the samples that come out.
 * Tone builds a clip from a recipe, Listen pulls sound from the mixer piece by piece, and Peak and
 * Steepest reduce what was heard to its loudness and its sharpest jump. Time passes for the mixer
 * only through Listen, so fades, pauses and the wait between related sounds last as long as the
 * sound that is pulled.
 */
#include <gmock/gmock.h>

#include <cmath>

#include "engine/audio/Mixer.h"
#include "engine/audio/Vorbis.h"
#include "engine/core/GameError.h"

namespace engine {
namespace {

// Samples of one second: the two channels lie interleaved, so a second takes two values per frame.
constexpr std::size_t Second = SampleRate * 2;

// A steady tone, as loud as a clip can be.
AudioClipRef Tone(const char* name, float seconds, SoundManner manner = {}) {
    SoundRecipe recipe{.name = name, .loudness = 0, .manner = manner};
    // Attack, hold and decay add up to the wanted length: 0.1 seconds is 0.01 + 0.08 + 0.01.
    // Anything under 0.02 would make the hold negative.
    recipe.tones.push_back(
        {.Wave = ToneWave::Sine, .Attack = 0.01f, .Hold = seconds - 0.02f, .Decay = 0.01f});
    recipe.notes.push_back({0, 1000, 0, 0});
    return std::make_shared<AudioClip>(recipe);
}

float Peak(std::span<const float> samples) {
    float peak = 0;
    for (const float sample : samples) peak = std::max(peak, std::abs(sample));
    return peak;
}

// The largest leap from one sample to the next of a channel: a click is one.
float Steepest(std::span<const float> samples) {
    float steepest = 0;
    // Two back is the previous sample of the same channel; the direct neighbour belongs to the
    // other one.
    for (std::size_t i = 2; i < samples.size(); ++i)
        steepest = std::max(steepest, std::abs(samples[i] - samples[i - 2]));
    return steepest;
}

std::vector<float> Listen(Mixer& mixer, float seconds) {
    std::vector<float> heard;
    std::vector<float> piece(1024 * 2);
    // Whole pieces of 1024 frames are taken, so the result may run a little past the time asked
    // for.
    while (static_cast<float>(heard.size()) < seconds * Second) {
        mixer.Mix(piece);
        heard.insert(heard.end(), piece.begin(), piece.end());
    }
    return heard;
}

TEST(MixerTest, AVolleyIsAsLoudAsAShot) {
    Mixer mixer;
    // Both names belong to the family "shot", whichever mark follows the word. No time passes
    // within the loop, so one of the ten sounds.
    for (int i = 0; i < 10; ++i) mixer.Play(Tone(i % 2 ? "shot_bow" : "shot-2", 0.1f), 0.5f, false);
    EXPECT_EQ(mixer.Voices(), 1u);
    mixer.Play(Tone("hit", 0.1f), 0.5f, false);
    EXPECT_EQ(mixer.Voices(), 2u) << "another family has its own turn";
    Listen(mixer, Mixer::FamilyPause);
    EXPECT_NE(mixer.Play(Tone("shot-1", 0.1f), 0.5f, false), 0u);
}

TEST(MixerTest, TheSumNeitherClipsNorClicks) {
    Mixer mixer;
    // Six names make six families, so none is held back and the equal tones add up in step, far
    // beyond full scale.
    for (const char* name : {"a", "b", "c", "d", "e", "f"}) mixer.Play(Tone(name, 1), 1, false);
    const auto heard = Listen(mixer, 1);
    EXPECT_LT(Peak(heard), 0.93f);
    EXPECT_GT(Peak(heard), 0.8f);
    EXPECT_LT(Steepest(heard), 0.15f) << "a kilohertz rises by no more from sample to sample";
}

TEST(MixerTest, WhatIsStoppedFadesAwayAndIsGone) {
    Mixer mixer;
    const VoiceId loop = mixer.Play(Tone("loop", 0.5f), 1, true);
    Listen(mixer, 0.3f);
    mixer.Stop(loop, 0);
    // The voice counts as stopped at once, while its fade is still to be heard in the next
    // samples.
    EXPECT_FALSE(mixer.IsPlaying(loop));
    const auto end = Listen(mixer, 0.1f);
    EXPECT_LT(Steepest(end), 0.12f);
    EXPECT_EQ(Peak(std::span(end).last(2048)), 0);
    EXPECT_EQ(mixer.Voices(), 0u);
}

TEST(MixerTest, APauseDoesNotClickAndLosesNothing) {
    Mixer mixer;
    mixer.Play(Tone("sound", 1), 1, false);
    Listen(mixer, 0.3f);
    mixer.SetPaused(true);
    const auto pause = Listen(mixer, 2);
    EXPECT_LT(Steepest(pause), 0.12f);
    EXPECT_EQ(Peak(std::span(pause).last(Second)), 0);
    mixer.SetPaused(false);
    // 0.7 seconds of the tone are left. Had it run on during the two seconds of pause, nothing
    // would be heard here.
    EXPECT_GT(Peak(Listen(mixer, 0.3f)), 0.3f);
}

TEST(MixerTest, AMutedLoopStandsStill) {
    SoundRecipe recipe{.name = "song", .loudness = 0};
    recipe.tones.push_back({.Wave = ToneWave::Sine, .Attack = 0.01f, .Hold = 0.1f, .Decay = 0.01f});
    // Notes at 0 and 2 seconds, each 0.12 long. Had the silent loop moved on for a second, the
    // stretch from 1.0 to 1.2 would hold no note.
    recipe.notes = {{0, 1000, 0, 0}, {0, 1000, 2, 0}};
    Mixer mixer;
    const VoiceId song = mixer.Play(std::make_shared<AudioClip>(recipe), 0, true);
    Listen(mixer, 1);
    mixer.SetVolume(song, 1);
    EXPECT_GT(Peak(Listen(mixer, 0.2f)), 0.5f) << "its first note is still to come";
}

TEST(MixerTest, OthersStepBackForWhatMatters) {
    Mixer mixer;
    mixer.Play(Tone("music", 3), 0.5f, true);
    const auto alone = Listen(mixer, 0.5f);
    const float before = Peak(std::span(alone).last(2048));
    mixer.Play(Tone("danger", 0.05f, {.duck = 12}), 1, false);
    const auto after = Listen(mixer, 1);
    // 12 decibels down is a factor of about 0.25. The danger lasts 0.05 seconds, yet at 0.2 the
    // music is still held down; by the end of the second it is back.
    EXPECT_NEAR(Peak(std::span(after).subspan(Second / 5, 2048)) / before, 0.25f, 0.03f);
    EXPECT_NEAR(Peak(std::span(after).last(2048)) / before, 1, 0.03f);
}

TEST(MixerTest, MusicIsUnpackedWhileItPlaysAndHasNoSeam) {
    // Eleven seconds of a tone that ends where it begins.
    std::vector<std::int16_t> samples(11 * Second);
    for (std::size_t i = 0; i < samples.size(); ++i) {
        // i / 2 is the frame, which gives both channels the same value. 200 Hz over 11 seconds is
        // 2200 whole waves, hence no jump at the seam.
        samples[i] = static_cast<std::int16_t>(
            12000 * std::sin(6.2831853 * 200 * static_cast<double>(i / 2) / SampleRate));
    }
    const auto song = std::make_shared<AudioClip>("song", PackVorbis(samples, {}));
    EXPECT_EQ(song->Length(), samples.size());
    EXPECT_TRUE(song->Samples().empty());
    Mixer mixer;
    mixer.Play(song, 1, true);
    // 23 seconds cross the seam twice, at 11 and at 22, and the last second lies in the third
    // round.
    const auto heard = Listen(mixer, 23);
    EXPECT_LT(Steepest(std::span(heard).subspan(Second / 2)), 0.02f);
    EXPECT_GT(Peak(std::span(heard).last(Second)), 0.3f) << "it starts again";
    EXPECT_THROW(AudioClip("broken", "no music"), GameError);
}

}  // namespace
}  // namespace engine
