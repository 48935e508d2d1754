/*
 * Drives a real Window on SDL's offscreen driver by pushing events into SDL's queue and letting
 * PollEvents take them out. What comes of it is read from the pixels a GlesRenderer draws or from
 * the words a listener collects. One test exchanges the graphics context behind the renderer, the
 * other plays the focus messages of a locked X11 screen.
 */
#include <SDL.h>
#include <gtest/gtest.h>

#include "engine/platform/OffscreenContext.h"
#include "engine/platform/Window.h"
#include "engine/render/CanvasBatch.h"
#include "engine/render/Texture.h"
#include "engine/render/gles/GlesRenderer.h"
// clang-format off
#include <SDL_syswm.h>  // last: X11's macros have everyday names
// clang-format on

namespace engine {
namespace {

struct Deaf final : IWindowEvents {
    void OnInput(const SDL_Event&) override {}
    void OnFocus(bool) override {}
    void OnClose() override {}
};

// Fills the window's upper left and answers its colour there.
std::array<int, 3> Draw(GlesRenderer& renderer, std::shared_ptr<Texture> texture) {
    CanvasBatch canvas;
    for (const glm::vec2 corner : {glm::vec2(0, 0), glm::vec2(1, 0), glm::vec2(1, 1), glm::vec2(0, 1)}) {
        CanvasVertex vertex;
        vertex.position = corner * 100.0f;
        vertex.uv = corner;
        canvas.vertices.push_back(vertex);
    }
    canvas.indices = {0, 1, 2, 0, 2, 3};
    canvas.commands.push_back({{std::move(texture)}, 0, 6});
    renderer.BeginFrame();
    renderer.DrawCanvas(canvas);
    const Image image = renderer.ReadPixels();
    renderer.EndFrame();
    // Four bytes a pixel; 50 50 is the middle of the filled square of 100.
    const std::uint8_t* pixel = &image.pixels[std::size_t(50 * image.width + 50) * 4];
    return {pixel[0], pixel[1], pixel[2]};
}

TEST(WindowTest, TheGameGoesOnWhenTheSystemHasExchangedTheGraphicsContext) {
    // Keeps the driver's library loaded, or the leak checker takes what it holds for lost.
    const OffscreenContext other({1, 1});
    // SDL reads this when its video starts, so it must be set before the Window is made.
    SDL_SetHint(SDL_HINT_VIDEODRIVER, "offscreen");
    Window window("Test");
    GlesRenderer renderer(window);
    const auto green = std::make_shared<Texture>(Image{1, 1, {0, 255, 0, 255}});
    EXPECT_EQ(Draw(renderer, green)[1], 255);
    // As a phone does it while the game is in the background.
    SDL_Window* const shown = SDL_GL_GetCurrentWindow();
    // The texture's copy on the graphics side goes with its context, and the new one starts empty.
    // The reset event pushed below is what tells the window of it.
    SDL_GL_DeleteContext(SDL_GL_GetCurrentContext());
    SDL_GL_CreateContext(shown);
    SDL_Event event{};
    event.type = SDL_RENDER_DEVICE_RESET;
    SDL_PushEvent(&event);
    Deaf nobody;
    window.PollEvents(nobody);
    EXPECT_EQ(Draw(renderer, green)[1], 255);
    // The new context needs the green texture again, but only once.
    EXPECT_EQ(renderer.Counters().uploads, 1);
}

struct Watcher final : IWindowEvents {
    void OnInput(const SDL_Event&) override {}
    void OnFocus(bool focused) override { heard += focused ? "on " : "off "; }
    void OnClose() override {}
    std::string heard;
};

void PushFocus(SDL_WindowEventID change) {
    SDL_Event event{};
    event.type = SDL_WINDOWEVENT;
    event.window.event = static_cast<Uint8>(change);
    SDL_PushEvent(&event);
}

// What an X server says of the focus.
void PushX(int type, int mode) {
    SDL_SysWMmsg message{};
    message.subsystem = SDL_SYSWM_X11;
    message.msg.x11.event.xfocus.type = type;
    message.msg.x11.event.xfocus.mode = mode;
    SDL_Event event{};
    event.type = SDL_SYSWMEVENT;
    // SDL copies the message into its queue along with the event, so a local one will do.
    event.syswm.msg = &message;
    SDL_PushEvent(&event);
}

TEST(WindowTest, ALockedScreenTakesTheFocusUntilItIsUnlocked) {
    const OffscreenContext other({1, 1});
    SDL_SetHint(SDL_HINT_VIDEODRIVER, "offscreen");
    Window window("Test");
    Watcher watcher;
    const auto hear = [&] {
        watcher.heard.clear();
        window.PollEvents(watcher);
        return watcher.heard;
    };
    // Takes out what opening the window may have queued.
    hear();
    PushX(FocusOut, NotifyGrab);
    EXPECT_EQ(hear(), "") << "It may be a hotkey";
    // The loss of focus is held back at first and must be told after this wait, without a new
    // event.
    SDL_Delay(1100);
    EXPECT_EQ(hear(), "off ");
    // Another window opens and closes under the lock.
    PushX(FocusOut, NotifyWhileGrabbed);
    PushFocus(SDL_WINDOWEVENT_FOCUS_LOST);
    PushX(FocusIn, NotifyWhileGrabbed);
    PushFocus(SDL_WINDOWEVENT_FOCUS_GAINED);
    EXPECT_EQ(hear(), "");
    // Only the end of the grab gives the focus back; the changes under the lock were not passed
    // on.
    PushX(FocusIn, NotifyUngrab);
    EXPECT_EQ(hear(), "on ");
}

}  // namespace
}  // namespace engine
