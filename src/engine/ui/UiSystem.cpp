#include "engine/ui/UiSystem.h"

#include <utility>

#include "engine/core/GameError.h"
#include "engine/input/Input.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/CanvasWriter.h"
#include "engine/ui/FirstClick.h"
#include "engine/ui/ScrollView.h"

namespace engine {

UiSystem::UiSystem() = default;
UiSystem::~UiSystem() = default;

UiSystem& UiSystem::Get() {
    // Never destroyed: widgets may ask for it as long as the program runs.
    static auto* system = new UiSystem;
    return *system;
}

void UiSystem::Open(const std::filesystem::path& artFolder) {
    _fonts = std::make_unique<FontStore>(artFolder / "fonts", _glyphs);
    _sprites = std::make_unique<SpriteStore>(artFolder / "sprites", _pictures);
}

SpriteStore& UiSystem::Sprites() {
    if (!_sprites) throw GameError("The user interface has no sprites yet");
    return *_sprites;
}

FontStore& UiSystem::Fonts() {
    if (!_fonts) throw GameError("The user interface has no fonts yet");
    return *_fonts;
}

void UiSystem::SetWindow(glm::ivec2 size, glm::vec4 insets) {
    _window = glm::max(size, glm::ivec2(1));
    _insets = insets;
    const glm::vec2 fit = glm::vec2(_window) / Canvas::Reference;
    _pixelsPerUnit = std::min(fit.x, fit.y);
}

glm::vec2 UiSystem::ToCanvas(glm::vec2 pixel) const {
    const glm::vec2 fromCentre = (pixel - glm::vec2(_window) * 0.5f) / _pixelsPerUnit;
    return {fromCentre.x, -fromCentre.y};
}

glm::vec2 UiSystem::ToWindow(glm::vec2 point) const {
    return glm::vec2(_window) * 0.5f + glm::vec2(point.x, -point.y) * _pixelsPerUnit;
}

void UiSystem::Listen(Input& input) {
    _input = input.Pointer.Connect([this](const PointerEvent& event) {
        _untouched = 0;
        const glm::vec2 at = ToCanvas(event.position);
        switch (event.phase) {
            case PointerPhase::Down: _touches.Press(event.pointer, at); break;
            case PointerPhase::Move: _touches.Move(event.pointer, at); break;
            case PointerPhase::Up: _touches.Release(event.pointer, at); break;
            case PointerPhase::Cancel: _touches.Cancel(event.pointer); break;
        }
    });
}

void UiSystem::Add(Canvas& canvas) {
    const auto before = [](int order, const Handle<Canvas>& other) { return order < other->Order(); };
    _canvases.insert(std::upper_bound(_canvases.begin(), _canvases.end(), canvas.Order(), before), &canvas);
}

bool UiSystem::Remove(Canvas& canvas) {
    return std::erase_if(_canvases, [&canvas](auto& other) { return other.Readable() == &canvas; });
}

void UiSystem::Update(float seconds) {
    FirstClick::NextFrame();
    _untouched += seconds;
    constexpr float SettlingTime = 0.5f, LongestFrame = 0.1f;  // however long one took, nobody has seen more
    _unsettled =
        std::exchange(_hasChanged, false) ? SettlingTime : _unsettled - std::min(seconds, LongestFrame);
    for (std::size_t i = 0; i < _canvases.size(); ++i) {
        const Handle<Canvas> canvas = _canvases[i];
        if (canvas) canvas->Frame(seconds);
    }
}

void UiSystem::Layout() {
    for (const auto& canvas : _canvases) canvas->Layout();
}

const CanvasBatch& UiSystem::Draw() {
    Layout();
    _pictures.BeginFrame();
    constexpr int SomeFrames = 100;
    if (_sprites && _pictures.Frame() % SomeFrames == 0) _sprites->ReleaseUnseen();
    CanvasBatch& batch = _framesToWait > 0 ? _next : _batch;
    batch.Clear();
    CanvasWriter writer(batch, _atlas, _pixelsPerUnit, _window);
    for (const auto& canvas : _canvases) canvas->DrawAll(writer);
    if (&batch == &_next) {
        _framesToWait = _pictures.IsLate() ? _framesToWait - 1 : 0;
        if (_framesToWait == 0) {
            std::swap(_batch, _next);
            _next.Clear();  // it would keep pictures that nobody sees any more
        } else if (!_batch.vertices.empty()) {
            // Triangles without area bring the pictures to the renderer as they come, not all in one frame.
            const auto firstIndex = std::uint32_t(_batch.indices.size());
            _batch.indices.insert(_batch.indices.end(), 3, 0);
            for (const CanvasCommand& command : _next.commands)
                _batch.commands.push_back({command.textures, firstIndex, 3});
        }
    }
    return _batch;
}

void UiSystem::PrepareFirstPicture() {
    _pictures.SetSpreads(true);
    Draw();
    _pictures.SetSpreads(false);
}

SceneObject* UiSystem::Hit(glm::vec2 point) const {
    for (auto canvas = _canvases.rbegin(); canvas != _canvases.rend(); ++canvas) {
        if (SceneObject* hit = (*canvas)->Hit(point)) return hit;
    }
    return nullptr;
}

void UiSystem::Wheel(glm::vec2 point, glm::vec2 way) {
    _untouched = 0;
    for (SceneObject* at = Hit(point); at; at = at->Parent()) {
        auto* view = at->GetComponent<ScrollView>();
        if (!view || !view->IsActiveAndEnabled()) continue;
        view->Push(way);
        return;
    }
}

}  // namespace engine
