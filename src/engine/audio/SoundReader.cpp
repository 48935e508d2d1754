#include "engine/audio/SoundReader.h"

#include <algorithm>
#include <cmath>
#include <sstream>

#include "engine/core/Numbers.h"
#include "engine/core/XmlRecord.h"

namespace engine {
namespace {

// What the outermost element says. Times are in beats.
struct SoundSheet {
    float Tempo = 60;  // beats per minute; 60 makes a beat a second
    float Length = 0;  // after which the sound starts again; 0: it plays once
    float Loudness = SoundRecipe{}.loudness;
    float Echo = 0;
    float EchoVolume = SoundRecipe{}.echoVolume;
    float Duck = 0, Vary = 0;
};
DESCRIBE(SoundSheet, Tempo, Length, Loudness, Echo, EchoVolume, Duck, Vary)

struct ToneSheet : Tone {
    float At = 0;    // beats before the first note
    float Step = 1;  // beats from one note to the next
};
DESCRIBE_DERIVED(ToneSheet, Tone, At, Step)

constexpr float MostRinging = 1800;  // seconds; each is some work and memory

void RequireTime(float seconds) {
    constexpr float Longest = 600;
    if (!(seconds >= 0 && seconds <= Longest)) throw GameError("A time must lie between 0 and 10 minutes");
}

// "A4" is 440 Hz, "F#4" and "Bb3" are black keys, "x" is for what has no pitch.
float ReadPitch(const std::string& note) {
    static constexpr int Steps[] = {9, 11, 0, 2, 4, 5, 7};  // semitones from C to A, B, C …
    if (note == "x") return 440;
    std::size_t at = std::min<std::size_t>(note.size(), 1);
    int step = note[0] >= 'A' && note[0] <= 'G' ? Steps[note[0] - 'A'] : -1;
    if (step >= 0 && note[at] == '#') ++step, ++at;
    if (step >= 0 && note[at] == 'b') --step, ++at;
    const auto octave = ParseNumber<std::int32_t>(std::string_view(note).substr(at));
    if (step < 0 || !octave || *octave < 0 || *octave > 9) throw GameError("\"" + note + "\" is no note");
    return 440 * std::exp2(static_cast<float>(step - 9 + (*octave - 4) * 12) / 12);
}

// Writes out what stands in brackets: "( A4 . )3" is "A4 . A4 . A4 .". Brackets may hold brackets.
std::vector<std::string> ReadScore(std::istream& text, int depth = 0, std::string* closing = nullptr) {
    constexpr int Deepest = 10;
    constexpr std::size_t Longest = 20000;  // notes
    std::vector<std::string> score;
    for (std::string word; text >> word;) {
        if (word == "(") {
            std::string end;
            if (depth == Deepest) throw GameError("Too many brackets in brackets");
            const auto inner = ReadScore(text, depth + 1, &end);
            const auto times = ParseNumber<std::int32_t>(std::string_view(end).substr(end.empty() ? 0 : 1));
            if (!times || *times < 1 || *times > 100)
                throw GameError("A bracket must end in \")\" and a number");
            if (inner.size() * static_cast<std::size_t>(*times) > Longest)
                throw GameError("The score is too long");
            for (int i = 0; i < *times; ++i) score.insert(score.end(), inner.begin(), inner.end());
        } else if (word[0] == ')') {
            if (!closing) throw GameError("\"" + word + "\" closes nothing");
            *closing = word;
            return score;
        } else if (word != "|") {
            score.push_back(word);
        }
    }
    return score;
}

void AddNotes(SoundRecipe& recipe, const char* text, const ToneSheet& sheet, float beat) {
    std::istringstream stream(text);
    float time = sheet.At * beat;
    RequireTime(time);
    RequireTime(sheet.Step * beat);
    std::size_t latest = recipe.notes.size();  // the first note of the latest chord
    for (const auto& word : ReadScore(stream)) {
        if (word == "-") {
            for (std::size_t i = latest; i < recipe.notes.size(); ++i)
                recipe.notes[i].hold += sheet.Step * beat;
        } else {
            latest = recipe.notes.size();
            std::istringstream chord(word == "." ? "" : word);
            for (std::string note; std::getline(chord, note, '+');) {
                recipe.notes.push_back({recipe.tones.size() - 1, ReadPitch(note), time, 0});
            }
        }
        time += sheet.Step * beat;
        RequireTime(time);
    }
}

}  // namespace

SoundRecipe ReadSound(const XmlFile& file, std::string name) {
    const auto sheet = ReadAttributes<SoundSheet>(file, file.Root());
    const float beat = 60 / sheet.Tempo;
    file.Locate(file.Root(), [&] {
        if (!(sheet.Tempo > 0)) throw GameError("The tempo must be above 0");
        RequireTime(sheet.Length * beat);
        RequireTime(sheet.Echo * beat);
    });
    SoundRecipe recipe;
    recipe.name = std::move(name);
    recipe.loudness = sheet.Loudness;
    recipe.loop = sheet.Length * beat;
    recipe.echo = sheet.Echo * beat;
    recipe.echoVolume = sheet.EchoVolume;
    recipe.manner = {sheet.Duck, sheet.Vary};
    for (const auto element : file.Root().children("tone")) {
        const auto tone = ReadAttributes<ToneSheet>(file, element);
        file.Locate(element, [&] {
            for (const float time : {tone.Attack, tone.Hold, tone.Decay, tone.BendTime}) RequireTime(time);
            recipe.tones.push_back(tone);
            AddNotes(recipe, element.text().get(), tone, beat);
        });
    }
    float ringing = 0;
    for (const auto& note : recipe.notes) {
        const Tone& tone = recipe.tones[note.tone];
        ringing += tone.Attack + tone.Hold + note.hold + tone.Decay;
    }
    if (ringing > MostRinging) throw file.Error(file.Root(), "All notes together ring for too long");
    if (recipe.notes.empty()) throw file.Error(file.Root(), "A sound needs a tone with a note");
    return recipe;
}

}  // namespace engine
