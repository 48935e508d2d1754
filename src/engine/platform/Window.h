#pragma once
#include <SDL_events.h>

#include <string>

#include "engine/platform/IGraphicsContext.h"
#include "engine/render/Image.h"

struct SDL_Window;

namespace engine {

// Hears what the system tells the game. Touches and mouse presses arrive once each: neither is
// repeated as the other.
class IWindowEvents {
public:
    virtual ~IWindowEvents() = default;
    virtual void OnInput(const SDL_Event& event) = 0;  // mouse, finger, key, text
    virtual void OnFocus(bool focused) = 0;            // false also when the app goes to the background
    virtual void OnClose() = 0;                        // the player or the system ends the game: save now
};

// The game's window, portrait and resizable, with the graphics context that draws into it.
class Window final : public IGraphicsContext {
public:
    explicit Window(const std::string& title);
    ~Window() override;

    // For lists of windows.
    void SetIcon(Image icon);

    // Hands on everything that happened since the last call.
    void PollEvents(IWindowEvents& events);

    glm::ivec2 Size() const override;
    // False while it is minimised.
    bool IsSeen() const;
    // Pictures that its display shows in a second.
    float DisplayRate() const;
    // Pixels per unit of the positions in mouse events; above 1 on high-density screens.
    float PixelDensity() const;
    unsigned Framebuffer() const override { return 0; }
    void Show() override;
    void Restore() override;
    int Generation() const override { return _generation; }

private:
    void OpenContext();

    SDL_Window* _window = nullptr;
    void* _context = nullptr;
    int _generation = 0;
    std::uint64_t _grabbed = 0;  // ms; since when another program holds the keyboard, 0 while none does
    bool _isFocused = true;      // as SDL tells it
    bool _isLocked = false;
};

}  // namespace engine
