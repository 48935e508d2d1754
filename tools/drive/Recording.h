#pragma once
#include <cstdint>
#include <filesystem>
#include <string>
#include <vector>

#include "engine/audio/Mixer.h"

// What the game plays, mixed as the loudspeaker gets it, in a WAV file.
class Recording {
public:
    Recording(std::filesystem::path file, engine::Mixer& mixer) : _file(std::move(file)), _mixer(mixer) {}

    void Take(float seconds);
    // Writes the file; tells how loud it was.
    std::string Finish();

private:
    std::filesystem::path _file;
    engine::Mixer& _mixer;
    std::vector<std::int16_t> _samples;
    std::vector<float> _piece;
    double _due = 0;  // pairs of samples
    float _peak = 0;
    std::size_t _voices = 0;
};
