#pragma once
#include <string>

#include "engine/platform/OffscreenContext.h"
#include "engine/render/Image.h"
#include "engine/render/gles/GlesRenderer.h"
#include "engine/scene/Frame.h"

// Takes pictures of rooms without a display, with the hero and some enemies in their places.
class RoomPhoto {
public:
    explicit RoomPhoto(glm::ivec2 size) : _context(size), _renderer(_context) {}

    struct Options {
        bool Whole = false;  // from end to end; else as a phone shows it, the hero in the middle
        bool Opened = false, Boss = false;  // the gate
        float HeroAt = 0;                   // metres from where the hero starts
    };
    engine::Image Take(const std::string& room, const Options& options);

private:
    engine::OffscreenContext _context;
    engine::GlesRenderer _renderer;
    engine::Frame _frame;
};
