// Fonts: any bytes are either refused with a GameError or give glyphs.
#include <unistd.h>

#include <fstream>

#include "engine/core/GameError.h"
#include "engine/ui/FontStore.h"

extern "C" int LLVMFuzzerTestOneInput(const char* data, std::size_t size) {
    // The process id keeps fuzzers that run side by side from writing over each other's file.
    static const auto file =
        std::filesystem::path("/dev/shm") / ("fuzz" + std::to_string(::getpid()) + ".ttf");
    // The temporary stream is closed at the end of this statement, so the font finds all the
    // bytes.
    std::ofstream(file, std::ios::binary).write(data, std::streamsize(size));
    try {
        engine::Atlas atlas;
        engine::Font font(file, atlas);
        for (const char32_t character : {U'A', U'я', U'1', U'\x10FFFF'}) font.Get(character);
        font.Kerning('A', 'V');
    } catch (const engine::GameError&) {
    }
    return 0;
}
