// Lets a designer hear and measure the game's sounds without starting the game:
//     sounds                    a table of all of them
//     sounds button level_up    plays these, one after the other
#include <SDL.h>

#include <algorithm>
#include <cmath>
#include <cstdio>

#include "engine/audio/Loudspeaker.h"
#include "engine/audio/SoundReader.h"
#include "engine/core/XmlFile.h"

using namespace engine;

namespace {

// The peak is a share of full scale, from 0 to 1; the power is the mean of the squares.
struct Measures {
    double peak = 0, power = 0;
};

Measures Measure(const std::vector<std::int16_t>& samples) {
    Measures measures;
    for (const auto sample : samples) {
        const double value = sample / 32768.0;
        measures.peak = std::max(measures.peak, std::abs(value));
        // Dividing each part gives the mean without a last step, and with no samples the loop
        // doesn't run, so nothing is divided by zero.
        measures.power += value * value / static_cast<double>(samples.size());
    }
    return measures;
}

void Print(const AudioClip& clip) {
    const auto& samples = clip.Samples();
    const auto [peak, power] = Measure(samples);
    // Samples of two channels lie in one row, hence the half for the length. A peak of 0.5 and a
    // power of 0.25 both come out as -6.0 dB, as power is already squared and takes 10 instead of
    // 20. Silence prints as minus infinity.
    std::printf("%-18s %6.2f s   peak %6.1f dB   average %6.1f dB\n", clip.Name().c_str(),
                static_cast<double>(samples.size()) / 2 / SampleRate, 20 * std::log10(peak),
                10 * std::log10(power));
}

void Play(const AudioClipRef& clip) {
    // Lives only as long as this call, so the wait below has to last until the sound is over.
    Loudspeaker device;
    const VoiceId voice = device.Play(clip, 1, false);
    while (device.IsPlaying(voice)) SDL_Delay(20);
}

}  // namespace

int main(int argc, char** argv) {
    try {
        const ContentFolder content("content");
        for (const auto& file : content.List("sounds", ".xml")) {
            const std::string name = std::filesystem::path(file).stem().string();
            // Without names the range is empty and nothing is chosen: all sounds are listed and
            // none is played. Chosen ones play in the folder's order, not in that of the words.
            const bool chosen = std::find(argv + 1, argv + argc, name) != argv + argc;
            if (argc > 1 && !chosen) continue;
            const auto clip = std::make_shared<AudioClip>(ReadSound(XmlFile(content, file), name));
            Print(*clip);
            if (chosen) Play(clip);
        }
    } catch (const GameError& error) {
        std::fprintf(stderr, "%s\n", error.what());
        return 1;
    }
}
