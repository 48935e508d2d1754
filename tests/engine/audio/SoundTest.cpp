/*
 * Follows a sound from its XML recipe to finished samples, and from a packed Vorbis file back to a
 * clip. Read parses a recipe given as text, and the tests then look at its notes, at the rendered
 * samples or at the message of the error. Those that load through Resources set up a temporary
 * folder of built files beside the project's content, to show which of the two a clip comes from.
 * The last one renders every recipe in the content folder and holds it to limits of loudness,
 * length and smoothness.
 */
#include <gmock/gmock.h>

#include <cmath>

#include "engine/audio/AudioClip.h"
#include "engine/audio/SoundReader.h"
#include "engine/audio/Vorbis.h"
#include "engine/core/XmlFile.h"
#include "engine/scene/Resources.h"
#include "engine/storage/Files.h"
#include "engine/storage/TemporaryFolder.h"

namespace engine {
namespace {

SoundRecipe Read(const std::string& text) { return ReadSound(XmlFile("test.xml", text), "test"); }

TEST(SoundTest, AScoreSaysWhichNoteSoundsWhen) {
    // At tempo 120 a beat lasts 0.5 seconds, so a step of 0.5 is 0.25 seconds and at="1" starts at
    // 0.5. "." is a silent step, "+" joins notes, "-" holds the last ones a step longer, ")2"
    // plays the group twice and "|" takes no time. A4 thus sounds at 0.50, the pair at 1.00 and
    // 1.50, Bb4 at 2.00.
    const auto recipe = Read(R"(<sound tempo="120" length="8">
        <tone step="0.5" at="1">A4 . ( A5+A3 - )2 | Bb4 C4</tone></sound>)");
    std::string heard;
    for (const auto& note : recipe.notes) {
        heard += std::to_string(std::lround(note.hz)) + "@" + std::to_string(std::lround(note.start * 100)) +
                 "+" + std::to_string(std::lround(note.hold * 100)) + " ";
    }
    EXPECT_EQ(heard, "440@50+0 880@100+25 220@100+25 880@150+25 220@150+25 466@200+0 262@225+0 ");
    // Eight beats of half a second.
    EXPECT_EQ(recipe.loop, 4);
    EXPECT_EQ(RenderSound(recipe).size(), 4u * SampleRate * 2);
}

TEST(SoundTest, AToneHasItsPitch) {
    for (auto wave : {ToneWave::Sine, ToneWave::Triangle, ToneWave::Square, ToneWave::Saw}) {
        const auto samples = RenderTone({.Wave = wave, .Hold = 1, .Decay = 0.01f}, 100);
        int rises = 0;
        // Each wave crosses zero upwards once, so a second of 100 Hz gives about 100 rises,
        // whatever its shape.
        for (std::size_t i = 1; i < samples.size(); ++i) rises += samples[i - 1] < 0 && samples[i] >= 0;
        EXPECT_NEAR(rises, 100, 2) << wave;
    }
}

TEST(SoundTest, AFaultyRecipeIsRefusedWithItsPlace) {
    for (const char* fault :
         {"<tone>H4</tone>", "<tone>A</tone>", "<tone>( A4</tone>", "<tone>A4 )2</tone>",
          "<tone>( A4 )0</tone>", "<tone colour='red'>A4</tone>", "<tone wave='round'>A4</tone>",
          "<tone at='-1'>A4</tone>", "<tone decay='nan'>A4</tone>", "<tone step='1e30'>A4 A4</tone>"}) {
        try {
            Read("<sound>\n" + std::string(fault) + "</sound>");
            ADD_FAILURE() << fault;
        } catch (const GameError& error) {
            EXPECT_THAT(error.what(), testing::StartsWith("test.xml:2:")) << fault;
        }
    }
    EXPECT_THROW(Read("<sound/>"), GameError);
    EXPECT_THROW(Read("<sound tempo='0'><tone>A4</tone></sound>"), GameError);
}

TEST(SoundTest, WhatTheBuildHasComposedIsPlayedAsItIs) {
    const TemporaryFolder made;
    // 2000 silent samples are nothing the button's recipe would give, so they show that the built
    // file was used. Silence also comes back from the lossy packing unchanged, which allows an
    // exact comparison.
    ReplaceFile(made.Path() / "sounds/button.ogg",
                PackVorbis(std::vector<std::int16_t>(2000), {.duck = 6, .vary = 1.5f}));
    Resources resources(ContentFolder(PROJECT_FOLDER "/content"), ContentFolder(made.Path()));
    const auto button = resources.Load<AudioClip>("sounds/button");
    EXPECT_EQ(button->Samples(), std::vector<std::int16_t>(2000));
    EXPECT_EQ(button->Manner().duck, 6);
    EXPECT_EQ(button->Manner().vary, 1.5f);
    // Nothing was built for this one, so it has to come from the content folder.
    EXPECT_GT(resources.Load<AudioClip>("sounds/coin_spawn")->Samples().size(), 1000u);
}

TEST(SoundTest, AFileThatCantBeReadIsNamed) {
    const TemporaryFolder made;
    ReplaceFile(made.Path() / "sounds/button.ogg", "rubbish");
    Resources resources(ContentFolder(PROJECT_FOLDER "/content"), ContentFolder(made.Path()));
    // A built file that can't be read is an error; the recipe in the content folder does not step
    // in for it.
    EXPECT_THAT([&] { AudioClip::Load(resources, "sounds/button"); },
                testing::ThrowsMessage<GameError>(testing::StartsWith("sounds/button.ogg: ")));
}

TEST(SoundTest, TheGamesSoundsAreShortAndStartAndEndWithoutAClick) {
    Resources resources(ContentFolder(PROJECT_FOLDER "/content"));
    EXPECT_EQ(resources.Load<AudioClip>("sounds/button")->Name(), "button");
    const auto files = resources.Folder().List("sounds", ".xml");
    EXPECT_GE(files.size(), 20u);
    for (const auto& file : files) {
        const auto recipe = ReadSound(XmlFile(resources.Folder(), file), file);
        const auto samples = RenderSound(recipe);
        int peak = 0, steepest = 0;
        for (std::size_t i = 2; i < samples.size(); ++i) {
            peak = std::max(peak, std::abs(samples[i]));
            // Two samples back is the same channel. The difference of two 16-bit values is an int,
            // so it can't overflow.
            steepest = std::max(steepest, std::abs(samples[i] - samples[i - 2]));
        }
        EXPECT_GT(peak, 1000) << file << " is hardly heard";
        EXPECT_LT(peak, 23500) << file << " leaves no room for others";
        if (recipe.loop > 0) {
            // On repeating, the last frame is followed by the first. That step may be no larger
            // than the largest one inside the sound.
            EXPECT_LE(std::abs(samples[0] - samples[samples.size() - 2]), steepest) << file << " has a seam";
        } else {
            EXPECT_LT(samples.size(), 6u * SampleRate * 2) << file << " is too long";
            // A sound that plays once comes out of silence and goes back to it, so both ends must
            // lie near zero.
            EXPECT_LT(std::abs(samples[0]), 300) << file;
            EXPECT_LT(std::abs(samples.back()), 30) << file;
        }
    }
}

}  // namespace
}  // namespace engine
