// Pictures: any bytes are either read or refused with a GameError.
#include "engine/core/GameError.h"
#include "engine/render/Png.h"

extern "C" int LLVMFuzzerTestOneInput(const std::uint8_t* data, std::size_t size) {
    try {
        engine::DecodePng({data, size});
    } catch (const engine::GameError&) {
    }
    return 0;
}
