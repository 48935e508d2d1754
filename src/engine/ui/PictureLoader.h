#pragma once
#include <cstddef>

#include "engine/core/Worker.h"

namespace engine {

class Atlas;
struct Sprite;
struct SpriteCopy;

// Unpacks pictures when they are first shown. While it spreads its work, no frame has much of it: what is
// small is there at once, the rest is unpacked beside the main thread and comes a few frames later.
class PictureLoader {
public:
    static constexpr int StandInSize = 64;  // pixels; shown in place of a picture that can't be read

    explicit PictureLoader(Atlas& atlas) : _atlas(atlas) {}

    // Without it, each picture is there at once: photographs and scripts need that.
    void SetSpreads(bool spreads) { _spreads = spreads; }
    void BeginFrame();
    int Frame() const { return _frame; }
    // Whether this frame lacks something that it should show.
    bool IsLate() const { return _late; }

    // Gives this copy of the picture its place, if its turn has come.
    void Load(const Sprite& sprite, std::size_t copy);
    // The copy will be shown soon. Only when there is nothing more urgent.
    void Prepare(const Sprite& sprite, std::size_t copy);

private:
    // Small pictures don't wait for large ones.
    struct Lane {
        Worker worker;
        int placed = 0;  // pixels in this frame
    };
    Lane& LaneOf(const Sprite& sprite);
    void Begin(const Sprite& sprite, std::size_t copy);
    void Place(const Sprite& sprite, SpriteCopy& copy);

    Atlas& _atlas;
    bool _spreads = false;
    bool _late = false;
    int _frame = 0;
    int _unpacked = 0;  // pixels, by the main thread in this frame
    Lane _small, _large{Worker(3)};
};

}  // namespace engine
