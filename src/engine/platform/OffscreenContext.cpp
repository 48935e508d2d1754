#include "engine/platform/OffscreenContext.h"

#include <EGL/egl.h>
#include <EGL/eglext.h>
#include <GLES3/gl3.h>

#include "engine/core/GameError.h"

namespace engine {
namespace {

// One for the whole program, never terminated: contexts share it.
EGLDisplay OpenDisplay() {
    EGLDisplay display = eglGetPlatformDisplay(EGL_PLATFORM_SURFACELESS_MESA, EGL_DEFAULT_DISPLAY, nullptr);
    if (display != EGL_NO_DISPLAY && eglInitialize(display, nullptr, nullptr)) return display;
    display = eglGetDisplay(EGL_DEFAULT_DISPLAY);
    if (display != EGL_NO_DISPLAY && eglInitialize(display, nullptr, nullptr)) return display;
    throw GameError("No OpenGL ES without a display: EGL can't be initialised");
}

EGLDisplay SharedDisplay() {
    static const EGLDisplay display = OpenDisplay();
    return display;
}

}  // namespace

OffscreenContext::OffscreenContext(glm::ivec2 size) : _size(size), _display(SharedDisplay()) { Open(); }

OffscreenContext::~OffscreenContext() { Close(); }

void OffscreenContext::Show() { glFinish(); }

void OffscreenContext::Restore() {
    Close();
    Open();
    ++_generation;
}

void OffscreenContext::Open() {
    const EGLint wanted[] = {EGL_SURFACE_TYPE, 0, EGL_RENDERABLE_TYPE, EGL_OPENGL_ES3_BIT, EGL_NONE};
    const EGLint version[] = {EGL_CONTEXT_CLIENT_VERSION, 3, EGL_NONE};
    EGLConfig config = nullptr;
    EGLint count = 0;
    eglBindAPI(EGL_OPENGL_ES_API);
    eglChooseConfig(_display, wanted, &config, 1, &count);
    _context = eglCreateContext(_display, count ? config : nullptr, EGL_NO_CONTEXT, version);
    if (!_context || !eglMakeCurrent(_display, EGL_NO_SURFACE, EGL_NO_SURFACE, _context)) {
        throw GameError("No OpenGL ES 3 without a display");
    }
    glGenRenderbuffers(1, &_colour);
    glBindRenderbuffer(GL_RENDERBUFFER, _colour);
    glRenderbufferStorage(GL_RENDERBUFFER, GL_RGBA8, _size.x, _size.y);
    glGenFramebuffers(1, &_framebuffer);
    glBindFramebuffer(GL_FRAMEBUFFER, _framebuffer);
    glFramebufferRenderbuffer(GL_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, GL_RENDERBUFFER, _colour);
}

void OffscreenContext::Close() {
    eglMakeCurrent(_display, EGL_NO_SURFACE, EGL_NO_SURFACE, EGL_NO_CONTEXT);
    eglDestroyContext(_display, _context);
}

}  // namespace engine
