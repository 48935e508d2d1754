/*
 * Sizes and places the children of an object in stacks and grids. Arrange first fits the group's
 * own rectangle to its content where wished, then hands the final size to PlaceChildren. Both
 * steps gather the children afresh with Collect and fill in their sizes, widths before heights,
 * because the height of a text depends on its width. Places are counted from the left top corner,
 * with y down. Nested groups take part through the preferred sizes of their rectangles.
 */
#include "engine/ui/LayoutGroup.h"

#include "engine/ui/RectTransform.h"

namespace engine {
namespace {

// The least size is applied last and wins: 300 with at most 200 and at least 250 gives 250. A
// negative least size changes nothing.
float Bounded(float length, const LayoutElement* element, int axis) {
    if (!element) return length;
    if (element->Most()[axis] > 0) length = std::min(length, element->Most()[axis]);
    return std::max(length, element->Least()[axis]);
}

}  // namespace

void LayoutGroup::Rebuild() { Arrange(); }

void LayoutGroup::Arrange() {
    RectTransform& own = Transform();
    if (_fits.x) own.SetSize({PreferredWidth(), own.Size().y});
    // Comes after the width, which it reads back, since a new width can change the height.
    if (_fits.y) own.SetSize({own.Size().x, PreferredHeight(own.Size().x)});
    PlaceChildren(own.Size());
}

// Each call empties and refills the one list, so sizes stored in it are lost, and references to
// its entries must not outlive the next call.
std::vector<LayoutGroup::Child>& LayoutGroup::Collect() const {
    _children.clear();
    for (const auto& object : Owner().Children()) {
        if (!object->ActiveSelf() || object->IsDestroyed()) continue;
        auto* rect = object->GetComponent<RectTransform>();
        if (!rect) continue;
        const auto* element = object->GetComponent<LayoutElement>();
        if (element && element->IsIgnored()) continue;
        _children.push_back({rect, element, {0, 0}});
    }
    return _children;
}

float LayoutGroup::WidthOf(const Child& child) {
    float width = child.rect->SizeDelta().x;
    // Only an authored size above 0 counts; otherwise the child's own widgets decide.
    if (width <= 0) width = child.rect->PreferredWidth();
    return Bounded(width, child.element, 0);
}

float LayoutGroup::HeightOf(const Child& child, float width) {
    float height = child.rect->SizeDelta().y;
    if (height <= 0) height = child.rect->PreferredHeight(width);
    return Bounded(height, child.element, 1);
}

// Gives the room that is left to those who grow, or takes what is missing from the texts that can shrink.
void StackLayout::ShareRoom(std::vector<Child>& children, float room) const {
    // The list must not be empty, as the number of gaps is an unsigned count less one.
    const int axis = _vertical ? 1 : 0;
    float used = _spacing[axis] * float(children.size() - 1), growth = 0, shrinkable = 0;
    for (const Child& child : children) {
        used += child.size[axis];
        if (child.element) growth += child.element->Growth();
        if (child.rect->CanShrink()) shrinkable += child.size[axis];
    }
    const float spare = room - used;
    for (Child& child : children) {
        if (spare > 0 && growth > 0 && child.element) {
            // With 400 of room, two children of 100 and a gap of 20, 180 are spare; growths of 1
            // and 2 make them 160 and 220. The limits of the element aren't applied again here.
            child.size[axis] += spare * child.element->Growth() / growth;
        } else if (spare < 0 && shrinkable > 0 && child.rect->CanShrink()) {
            // Each gives in proportion to its size: if 50 are missing and only one child of 150
            // can shrink, it becomes 100. Less than nothing is cut off at 0.
            child.size[axis] = std::max(child.size[axis] * (1 + spare / shrinkable), 0.f);
        }
    }
}

void StackLayout::Measure(std::vector<Child>& children, float width) const {
    const float inner = width - _padding.x - _padding.z;
    for (Child& child : children) {
        child.size.x = WidthOf(child);
        // In a column no child gets wider than the inside, so texts wrap there instead of running
        // over.
        if (_vertical) child.size.x = _stretches ? inner : std::min(child.size.x, inner);
    }
    // A row shares its width before the heights are asked for, so that a shrunk text is measured
    // at the width it really gets.
    if (!_vertical && !children.empty()) ShareRoom(children, inner);
    for (Child& child : children) child.size.y = HeightOf(child, child.size.x);
}

// A stack can shrink as soon as one of its children can, which lets an outer stack take room from
// it.
bool StackLayout::CanShrink() const {
    const auto& children = Collect();
    return std::any_of(children.begin(), children.end(), [](auto& child) { return child.rect->CanShrink(); });
}

float StackLayout::PreferredWidth() const {
    float width = 0;
    const auto& children = Collect();
    for (const Child& child : children) {
        width = _vertical ? std::max(width, WidthOf(child)) : width + WidthOf(child);
    }
    if (!_vertical && !children.empty()) width += _spacing.x * float(children.size() - 1);
    return width + _padding.x + _padding.z;
}

float StackLayout::PreferredHeight(float width) const {
    auto& children = Collect();
    Measure(children, width);
    float height = 0;
    for (const Child& child : children)
        height = _vertical ? height + child.size.y : std::max(height, child.size.y);
    if (_vertical && !children.empty()) height += _spacing.y * float(children.size() - 1);
    return height + _padding.y + _padding.w;
}

void StackLayout::PlaceChildren(glm::vec2 size) {
    auto& children = Collect();
    if (children.empty()) return;
    Measure(children, size.x);
    const glm::vec2 inner = size - glm::vec2(_padding.x + _padding.z, _padding.y + _padding.w);
    // A row has already shared its room in Measure; a column can do so only now, when the height
    // is known.
    if (_vertical) ShareRoom(children, inner.y);
    const int along = _vertical ? 1 : 0, across = 1 - along;
    float length = _spacing[along] * float(children.size() - 1);
    for (Child& child : children) {
        // Without stretching, only children that can shrink are cut to the room across; others
        // keep their size and run over.
        if (_stretches || (child.size[across] > inner[across] && child.rect->CanShrink())) {
            child.size[across] = inner[across];
        }
        length += child.size[along];
    }
    glm::vec2 at(_padding.x, _padding.y);
    // With 300 of room, a length of 200 and an alignment of 0.5 the first child starts 50 further
    // in. Children that are too long together start at the padding and run over at the end.
    at[along] += std::max((inner[along] - length) * _alignment[along], 0.f);
    for (const Child& child : children) {
        glm::vec2 place = at;
        place[across] += (inner[across] - child.size[across]) * _alignment[across];
        child.rect->Place(place, child.size);
        at[along] += child.size[along] + _spacing[along];
    }
}

int GridLayout::ColumnsIn(float width, int children) const {
    if (_columns > 0) return _columns;
    const float inner = width - _padding.x - _padding.z;
    // One more spacing is added because n columns have only n - 1 gaps: 320 inside with cells of
    // 100 and gaps of 10 gives 330 / 110 = 3. The small extra keeps rounding from losing a column,
    // and the lower bound of 1 keeps callers from dividing by 0.
    return std::clamp(int((inner + _spacing.x + 0.01f) / (_cell.x + _spacing.x)), 1, std::max(children, 1));
}

float GridLayout::PreferredWidth() const {
    // Without a fixed number of columns it asks for all children in a single row.
    const int columns = _columns > 0 ? _columns : int(Collect().size());
    return float(columns) * (_cell.x + _spacing.x) - _spacing.x + _padding.x + _padding.z;
}

float GridLayout::PreferredHeight(float width) const {
    const int children = int(Collect().size()), columns = ColumnsIn(width, children);
    // Rounds up: 7 children in 3 columns need 3 rows.
    const int rows = (children + columns - 1) / columns;
    // Without children the subtracted spacing would make the height negative, hence the bound.
    return std::max(float(rows) * (_cell.y + _spacing.y) - _spacing.y, 0.f) + _padding.y + _padding.w;
}

void GridLayout::PlaceChildren(glm::vec2 size) {
    const auto& children = Collect();
    const int columns = ColumnsIn(size.x, int(children.size()));
    const float inner = size.x - _padding.x - _padding.z;
    const glm::vec2 step = _cell + _spacing;
    for (int i = 0; i < int(children.size()); ++i) {
        // The last row is aligned by the children it has.
        const int inRow = std::min(columns, int(children.size()) - i / columns * columns);
        const float row = float(inRow) * step.x - _spacing.x;
        // Only the horizontal alignment is used; rows begin at the top padding.
        const glm::vec2 at(_padding.x + (inner - row) * _alignment.x + float(i % columns) * step.x,
                           _padding.y + float(i / columns) * step.y);
        children[std::size_t(i)].rect->Place(at, _cell);
    }
}

}  // namespace engine
