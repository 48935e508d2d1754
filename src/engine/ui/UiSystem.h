#pragma once
#include <filesystem>
#include <memory>
#include <vector>

#include "engine/core/Signal.h"
#include "engine/render/CanvasBatch.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/Atlas.h"
#include "engine/ui/FontStore.h"
#include "engine/ui/PictureLoader.h"
#include "engine/ui/SpriteStore.h"
#include "engine/ui/TouchSystem.h"

namespace engine {

class Canvas;
class Input;

// The user interface as a whole: all canvases, the fingers on them, and the sprites and fonts they show.
// There is one; the frame drives it: fingers, Update, then Layout and Draw at the end.
class UiSystem {
public:
    static UiSystem& Get();

    // Where the sprites and fonts are that tools/art has made. To be called before any widget is made.
    void Open(const std::filesystem::path& artFolder);

    // `insets` is what notches and rounded corners cover at the left, top, right and bottom. In pixels.
    void SetWindow(glm::ivec2 size, glm::vec4 insets = glm::vec4(0));
    glm::vec2 CanvasSize() const { return glm::vec2(_window) / _pixelsPerUnit; }
    glm::vec4 SafeInsets() const { return _insets / _pixelsPerUnit; }
    float PixelsPerUnit() const { return _pixelsPerUnit; }
    // From pixels of the window, y down, to the canvas, and back.
    glm::vec2 ToCanvas(glm::vec2 pixel) const;
    glm::vec2 ToWindow(glm::vec2 point) const;

    // Unpacks what is shown for the first time over several frames, so that none of them takes long. Without
    // it each picture is whole, as photographs and scripts need it.
    void SpreadUnpacking(bool spreads) { _pictures.SetSpreads(spreads); }

    // Something has appeared that doesn't fade in: what was shown before stays until all pictures are there,
    // for half a second at most.
    void AwaitPictures() { _framesToWait = 30; }

    // Begins to unpack what the first picture shows, beside the work that comes before it.
    void PrepareFirstPicture();

    SpriteStore& Sprites();
    FontStore& Fonts();
    // Follows the fingers and the mouse of this input from now on.
    void Listen(Input& input);
    TouchSystem& Touches() { return _touches; }
    // Real seconds since a finger, the mouse or its wheel did something.
    float Untouched() const { return _untouched; }
    // Something else has come under the fingers, such as a window. For half a second a tap may still be meant
    // for what was there before, as the second half of a double tap is.
    void Unsettle() { _hasChanged = true; }
    bool IsSettled() const { return !_hasChanged && _unsettled <= 0; }

    // Real seconds since the last frame, also while the game is paused.
    void Update(float seconds);
    // Gives every rectangle its place at once. Draw does it too.
    void Layout();
    // The triangles of all canvases; valid until the next call.
    const CanvasBatch& Draw();

    // The touch target in front at this place of the canvas, or null.
    SceneObject* Hit(glm::vec2 point) const;
    // Turns the wheel over a scroll view; in canvas units, positive towards the end.
    void Wheel(glm::vec2 point, glm::vec2 way);

    // Canvases from back to front.
    const std::vector<Handle<Canvas>>& Canvases() const { return _canvases; }

private:
    friend class Canvas;
    UiSystem();
    ~UiSystem();
    void Add(Canvas& canvas);
    bool Remove(Canvas& canvas);  // false when it wasn't there

    glm::ivec2 _window{1080, 1920};
    float _pixelsPerUnit = 1;
    glm::vec4 _insets{0};
    std::vector<Handle<Canvas>> _canvases;
    TouchSystem _touches{*this};
    Connection _input;
    float _untouched = 0;
    bool _hasChanged = false;  // since the last update: the time before the change must not count
    float _unsettled = 0;      // real seconds left
    Atlas _atlas, _glyphs;     // apart: nearly every draw call needs the glyphs
    PictureLoader _pictures{_atlas};
    std::unique_ptr<SpriteStore> _sprites;
    std::unique_ptr<FontStore> _fonts;
    int _framesToWait = 0;
    CanvasBatch _batch, _next;
};

}  // namespace engine
