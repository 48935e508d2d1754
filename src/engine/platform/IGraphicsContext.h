#pragma once
#include <glm/glm.hpp>

namespace engine {

// Where OpenGL ES draws to. Made current by its constructor.
class IGraphicsContext {
public:
    virtual ~IGraphicsContext() = default;
    virtual glm::ivec2 Size() const = 0;       // pixels
    virtual unsigned Framebuffer() const = 0;  // that the finished picture belongs in
    virtual void Show() = 0;                   // puts the finished picture on the screen
    virtual void Restore() = 0;                // a new context in place of the old one
    // Changes with each new context, also when the system made it: everything on the GPU has gone then.
    virtual int Generation() const = 0;
};

}  // namespace engine
