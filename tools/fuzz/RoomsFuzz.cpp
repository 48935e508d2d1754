// The pictures of rooms: whatever stands in them is read or refused with its place.
#include <cstdlib>

#include "level/layout/RoomPicture.h"

extern "C" int LLVMFuzzerTestOneInput(const char* data, std::size_t size) {
    try {
        const game::RoomPicture picture("room.txt", {data, size});
        for (const char letter : {'H', 'G', 'A'}) {
            if (picture.At(picture.Find(letter)) != letter) std::abort();
        }
    } catch (const engine::GameError& error) {
        if (std::string_view(error.what()).substr(0, 9) != "room.txt:") std::abort();
    }
    return 0;
}
