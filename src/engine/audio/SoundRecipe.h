#pragma once
#include <cstdint>
#include <string>
#include <vector>

#include "engine/audio/Tone.h"

namespace engine {

// How a sound behaves among others.
struct SoundManner {
    float duck = 0;  // dB by which everything else steps back for a moment when it starts
    float vary = 0;  // semitones by which each playing may be higher or lower: for what is heard all the time
};

// What a sound or a piece of music is made of: instruments, and when each plays which note.
struct SoundRecipe {
    struct Note {
        std::size_t tone;  // index in `tones`
        float hz;
        float start, hold;  // seconds
    };

    std::string name;
    float loudness = -18;     // of its loudest moment as the ear weighs it, dB below full scale
    float loop = 0;           // seconds after which it starts again without a seam; 0: it plays once
    float echo = 0;           // seconds between echoes; 0: none
    float echoVolume = 0.3f;  // of each echo against the one before
    SoundManner manner;
    std::vector<Tone> tones;
    std::vector<Note> notes;
};

// Finished samples, left and right by turns. Quick for an effect, up to some tenths of a second for music.
std::vector<std::int16_t> RenderSound(const SoundRecipe& recipe);

}  // namespace engine
