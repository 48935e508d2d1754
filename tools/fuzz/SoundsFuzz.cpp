// Sounds: any text is either read or refused with a GameError, and what is short enough can be heard.
#include "engine/audio/SoundReader.h"
#include "engine/core/XmlFile.h"

extern "C" int LLVMFuzzerTestOneInput(const char* data, std::size_t size) {
    try {
        const auto recipe = engine::ReadSound({"input.xml", std::string(data, size)}, "input");
        float end = recipe.loop + recipe.echo * 10;
        for (const auto& note : recipe.notes) {
            const engine::Tone& tone = recipe.tones[note.tone];
            end += tone.Attack + tone.Hold + note.hold + tone.Decay + note.start;
        }
        if (end < 5) engine::RenderSound(recipe);
    } catch (const engine::GameError&) {
    }
    return 0;
}
