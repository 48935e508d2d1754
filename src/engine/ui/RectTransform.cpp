/*
 * Computes where a rectangle lies within its parent's and keeps the scene object's local position
 * in step with it. Both the anchored position and the object itself may be moved, so TakeMoves
 * first adopts what was done to the object and Update then writes the result back. The setters
 * follow that order: take, change, update. Sizes are computed on demand from the parent chain,
 * which ends at a rectangle with a size of its own.
 */
#include "engine/ui/RectTransform.h"

#include <sstream>

#include "engine/ui/Widget.h"

namespace engine {

std::optional<Anchors> Anchors::Parse(std::string_view text) {
    Anchors anchors;
    std::istringstream words{std::string(text)};
    float numbers[4];
    int count = 0;
    while (count < 4 && words >> numbers[count]) ++count;
    if (count == 2) return Anchors{{numbers[0], numbers[1]}, {numbers[0], numbers[1]}};
    if (count == 4) return Anchors{{numbers[0], numbers[1]}, {numbers[2], numbers[3]}};
    // One or three numbers are refused; only text that doesn't start with a number is read as
    // words.
    if (count > 0) return {};
    // The failed attempt to read a number has left the stream in an error state, which must be
    // cleared before reading again.
    words.clear();
    words.seekg(0);
    // Later words override earlier ones on the same axis: "fill top" keeps the full width but sits
    // at the top edge. Empty text leaves the middle.
    for (std::string word; words >> word;) {
        if (word == "left" || word == "right") {
            anchors.min.x = anchors.max.x = word == "right" ? 1 : 0;
        } else if (word == "top" || word == "bottom") {
            anchors.min.y = anchors.max.y = word == "top" ? 1 : 0;
        } else if (word == "fill") {
            anchors = {{0, 0}, {1, 1}};
        } else if (word == "fill-x") {
            anchors.min.x = 0, anchors.max.x = 1;
        } else if (word == "fill-y") {
            anchors.min.y = 0, anchors.max.y = 1;
        } else if (word != "middle") {
            return {};
        }
    }
    return anchors;
}

RectTransform& Widget::Transform() const {
    if (!_transform) _transform = &Owner().GetOrAddComponent<RectTransform>();
    return *_transform;
}

RectTransform* RectTransform::ParentRect() const {
    SceneObject* parent = Owner().Parent();
    // Searched again when the object has a new parent or the handle is empty, so a rectangle added
    // to the parent later is found as well.
    if (parent != _parentObject || !_parentRect) {
        _parentObject = parent;
        _parentRect = parent ? parent->GetComponent<RectTransform>() : nullptr;
    }
    return _parentRect.Get();
}

glm::vec2 RectTransform::ParentSize() const {
    const RectTransform* parent = ParentRect();
    return parent ? parent->Size() : glm::vec2(0);
}

glm::vec2 RectTransform::AnchoredSize() const {
    // In a parent 400 wide, anchors from 0 to 1 with margins of 10 and 20 leave 370; anchors at
    // one point leave nothing but the negative margins.
    return ParentSize() * (_anchors.max - _anchors.min) -
           glm::vec2(_margin.x + _margin.z, _margin.y + _margin.w);
}

glm::vec2 RectTransform::Size() const {
    // A size set by Place or SetRootSize wins over anchors and size delta.
    return _placedSize.x >= 0 ? _placedSize : glm::max(AnchoredSize() + _size, glm::vec2(0));
}

glm::vec2 RectTransform::Origin() const {
    const RectTransform* parent = ParentRect();
    if (!parent) return glm::vec2(0);
    const glm::vec2 size = parent->Size();
    const glm::vec2 min = size * _anchors.min + glm::vec2(_margin.x, _margin.w);
    const glm::vec2 max = size * _anchors.max - glm::vec2(_margin.z, _margin.y);
    // Local positions count from the parent's pivot, hence the subtraction. In a parent of 400 by
    // 200 with a central pivot, anchors at the top left give (0, 200) - (200, 100) = (-200, 100).
    return glm::mix(min, max, _pivot) - size * parent->_pivot;
}

void RectTransform::TakeMoves() const {
    const glm::vec2 now = Owner().LocalPosition();
    if (now == _written) return;
    // Under the same parent, or before the first write, the difference is added: written at 10 and
    // found at 15 means 5 more. Under a new parent the old value means nothing, so the position is
    // measured from the new origin.
    if (!_writtenUnder || _writtenUnder == Owner().Parent()) {
        _anchoredPosition += now - _written;
    } else {
        _anchoredPosition = now - Origin();
    }
    _written = now;
    _writtenUnder = Owner().Parent();
}

void RectTransform::Update() const {
    TakeMoves();
    const glm::vec2 wanted = Origin() + _anchoredPosition;
    if (wanted == _written) return;
    _written = wanted;
    _writtenUnder = Owner().Parent();
    // Only x and y belong to the layout; z stays as it was.
    Owner().SetLocalPosition({wanted, Owner().LocalPosition().z});
}

void RectTransform::SetAnchors(const Anchors& anchors) {
    // Taken while the old anchors hold, because under a new parent the move is measured from an
    // origin that depends on them. The same goes for margin and pivot.
    TakeMoves();
    _anchors = anchors;
    Update();
}

void RectTransform::SetMargin(glm::vec4 margin) {
    TakeMoves();
    _margin = margin;
    Update();
}

void RectTransform::SetPivot(glm::vec2 pivot) {
    TakeMoves();
    _pivot = pivot;
    Update();
}

glm::vec2 RectTransform::AnchoredPosition() const {
    TakeMoves();
    return _anchoredPosition;
}

void RectTransform::SetAnchoredPosition(glm::vec2 position) {
    // Taken although it is overwritten at once: otherwise Update would add the pending move to the
    // new position.
    TakeMoves();
    _anchoredPosition = position;
    Update();
}

void RectTransform::SetSizeDelta(glm::vec2 size) {
    TakeMoves();
    _size = size;
    Update();
}

void RectTransform::SetSize(glm::vec2 size) {
    // A placed rectangle needs its placed size changed, as Size() prefers it. Otherwise the delta
    // does the work: 300 wanted where the anchors span 400 gives -100.
    if (_placedSize.x >= 0) Place(_placedAt, size);
    SetSizeDelta(size - AnchoredSize());
}

Rect RectTransform::LocalRect() const {
    const glm::vec2 size = Size();
    // With a pivot of 0.25, a width of 100 runs from -25 to 75.
    return {-_pivot * size, (1.f - _pivot) * size};
}

glm::vec2 RectTransform::ToCanvas(glm::vec2 localPoint) const {
    return Owner().LocalToWorld() * glm::vec4(localPoint, 0, 1);
}

glm::vec2 RectTransform::ToLocal(glm::vec2 canvasPoint) const {
    return Owner().WorldToLocal() * glm::vec4(canvasPoint, 0, 1);
}

Rect RectTransform::CanvasRect() const {
    const Rect local = LocalRect();
    const glm::vec2 corner = ToCanvas(local.min);
    Rect rect{corner, corner};
    // All four corners are needed, since in a turned rectangle any of them can be the outermost.
    for (const glm::vec2 other :
         {glm::vec2(local.max.x, local.min.y), glm::vec2(local.min.x, local.max.y), local.max}) {
        const glm::vec2 point = ToCanvas(other);
        rect = {glm::min(rect.min, point), glm::max(rect.max, point)};
    }
    return rect;
}

float RectTransform::PreferredWidth() const {
    float width = 0;
    for (const Widget* widget : Widgets()) width = std::max(width, widget->PreferredWidth());
    return width;
}

float RectTransform::PreferredHeight(float width) const {
    float height = 0;
    for (const Widget* widget : Widgets()) height = std::max(height, widget->PreferredHeight(width));
    return height;
}

bool RectTransform::CanShrink() const {
    return std::any_of(Widgets().begin(), Widgets().end(), [](auto* widget) { return widget->CanShrink(); });
}

void RectTransform::Place(glm::vec2 topLeft, glm::vec2 size) {
    // Only a changed place is applied: what code moved meanwhile stays there until then.
    if (_placedSize == size && _placedAt == topLeft) return;
    _placedSize = size;
    _placedAt = topLeft;
    _anchors = {{0, 1}, {0, 1}};
    _margin = glm::vec4(0);
    // Turns y over and goes from the corner to the pivot: (10, 20) with a size of 100 by 40 and a
    // central pivot gives (60, -40).
    SetAnchoredPosition({topLeft.x + _pivot.x * size.x, -topLeft.y - (1 - _pivot.y) * size.y});
}

void RectTransform::SetRootSize(glm::vec2 size) { _placedSize = size; }

const std::vector<Widget*>& RectTransform::Widgets() const {
    const auto& components = Owner().Components();
    // Components are only ever added to an object.
    for (; _components < components.size(); ++_components) {
        if (auto* widget = dynamic_cast<Widget*>(components[_components].get())) _widgets.push_back(widget);
    }
    return _widgets;
}

}  // namespace engine
