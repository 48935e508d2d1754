/*
 * Shows a long list with just enough cells to fill the visible part, and reuses them as it
 * scrolls. Arrange finds the range of indices in view, lets Grow copy more cells if they are too
 * few, then places each cell and calls Fill for those with a new index. Index i belongs to cell i
 * modulo the number of cells, which both Arrange and CellOf rely on. Heights inside are measured
 * downwards from the list's top.
 */
#include "ui/parts/LongList.h"

#include <cmath>

#include "engine/core/Guard.h"
#include "engine/scene/Template.h"
#include "engine/ui/Button.h"
#include "engine/ui/RectTransform.h"
#include "engine/ui/ScrollView.h"

namespace game {

void LongListView::OnCreated() { _scroll = Owner().GetComponentInParent<engine::ScrollView>(); }

void LongListView::SetCount(int count) {
    _count = count;
    // Forgetting the indices makes the next Arrange fill every visible cell again, even where the
    // index stays the same.
    for (Made& cell : _cells) cell.index = -1;
}

void LongListView::Pin(int index, engine::Handle<engine::SceneObject> cell) {
    _pinned = index;
    _pin = cell;
}

engine::Handle<engine::SceneObject> LongListView::CellOf(int index) const {
    if (_cells.empty() || index < 0) return nullptr;
    const Made& cell = _cells[static_cast<std::size_t>(index) % _cells.size()];
    // With 10 cells, index 23 belongs to cell 3, but that one may be showing 13 or nothing, hence
    // the check.
    return cell.index == index ? cell.object : nullptr;
}

// ---- where things are ----

int LongListView::Columns(float width) const {
    if (Cell.x <= 0) return 1;
    // The last column needs no spacing after it, so one is added to the width: 320 wide with cells
    // of 100 and spacing 10 gives 330 / 110 = 3. The 0.01 keeps rounding from losing a column.
    return std::max(1, static_cast<int>((width + Spacing.x + 0.01f) / (Cell.x + Spacing.x)));
}

glm::vec2 LongListView::CellSize(float width) const { return {Cell.x > 0 ? Cell.x : width, Cell.y}; }

float LongListView::PreferredHeight(float width) const {
    // Rounds up: 7 cells in 3 columns take 3 rows. An empty list would come out at minus one
    // spacing, hence the 0 below.
    const int columns = Columns(width), rows = (_count + columns - 1) / columns;
    return std::max(static_cast<float>(rows) * (Cell.y + Spacing.y) - Spacing.y, 0.f);
}

glm::vec2 LongListView::Corner(int index) const {
    const float width = Transform().Size().x;
    const int columns = Columns(width);
    const glm::vec2 step = CellSize(width) + Spacing;
    // What the columns leave over is split between both sides: 350 wide with three cells of 100
    // and spacing 10 leaves 30, so the first column starts at 15.
    const float free = width - static_cast<float>(columns) * step.x + Spacing.x;
    return {free / 2 + static_cast<float>(index % columns) * step.x,
            static_cast<float>(index / columns) * step.y};
}

// The visible stretch as distances from the list's top, x for its upper end and y for its lower
// one. Without a scroll view the whole list counts as seen.
glm::vec2 LongListView::Seen() const {
    const float top = Transform().LocalRect().max.y;
    if (!_scroll) return {0, Transform().Size().y};
    const engine::Rect window = _scroll->Transform().CanvasRect();
    return {top - Transform().ToLocal(window.max).y, top - Transform().ToLocal(window.min).y};
}

glm::vec3 LongListView::PlaceOf(int index) const {
    const glm::vec2 size = CellSize(Transform().Size().x), seen = Seen();
    const engine::Rect own = Transform().LocalRect();
    glm::vec2 middle = Corner(std::max(index, 0)) + size * 0.5f;
    // A cell scrolled out of view gives a point at the nearest visible edge.
    middle.y = std::clamp(middle.y, std::min(seen.x, seen.y), seen.y);
    return {Transform().ToCanvas({own.min.x + middle.x, own.max.y - middle.y}), Owner().Position().z};
}

// ---- the cells ----

void LongListView::Grow(std::size_t count) {
    for (Made& cell : _cells) cell.index = -1;  // each has another place from now on
    while (_cells.size() < count) {
        const auto object = engine::Template::Copy(*Template, &Owner());
        Made made{object};
        if (auto* button = object->GetComponent<engine::Button>()) {
            // Captures the cell's position in _cells, as its index changes with scrolling and a
            // reference would dangle once the vector grows.
            made.tapped = button->Clicked.Connect([this, at = _cells.size()] {
                if (const int index = _cells[at].index; index >= 0) Tapped.Raise(index);
            });
        }
        _cells.push_back(std::move(made));
    }
    if (_pin) _pin->SetSiblingIndex(static_cast<int>(Owner().Children().size()));  // in front
}

void LongListView::Arrange() {
    const float width = Transform().Size().x, step = Cell.y + Spacing.y;
    const int columns = Columns(width);
    const glm::vec2 seen = Seen();
    // Whole rows, also those seen in part: with 250 to 650 in view, a step of 110 and 3 columns,
    // these are rows 2 to 5, indices 6 to 17.
    const int first = std::clamp(static_cast<int>(std::floor(seen.x / step)) * columns, 0, _count);
    const int end = std::clamp(static_cast<int>(std::ceil(seen.y / step)) * columns, first, _count);
    if (static_cast<std::size_t>(end - first) > _cells.size()) {
        // One row more than fits, so that scrolling needs no others.
        const int rows = static_cast<int>(std::ceil((seen.y - seen.x) / step)) + 1;
        Grow(static_cast<std::size_t>(std::max(std::min(rows * columns, _count), end - first)));
    }
    const int made = static_cast<int>(_cells.size());
    for (int i = 0; i < made; ++i) {
        Made& cell = _cells[static_cast<std::size_t>(i)];
        // The one index from `first` on that belongs to cell i: with 5 cells and first 7, cell 0
        // gets 10 and cell 2 gets 7. Scrolling by a row thus refills only the cells that left the
        // view.
        const int index = first + (i - first % made + made) % made;
        const bool isSeen = index < end;
        if (cell.object->ActiveSelf() != isSeen) cell.object->SetActive(isSeen);
        if (!isSeen) {
            cell.index = -1;
            continue;
        }
        // Placed even when the index is the same, since the width may have changed.
        cell.object->GetComponent<engine::RectTransform>()->Place(Corner(index), CellSize(width));
        if (cell.index == index) continue;
        // Noted before Fill, so CellOf already finds the cell while it is being filled.
        cell.index = index;
        engine::Guard("cell of a list", [&] {
            if (Fill) Fill(index, *cell.object);
        });
    }
    if (_pin) {
        glm::vec2 corner = Corner(_pinned);
        // Keeps the pinned cell in view when its own place is scrolled away: with 250 to 650 in
        // view and a height of 100, its top stays between 250 and 550. In a window lower than the
        // cell it sticks to the upper edge.
        corner.y = std::clamp(corner.y, seen.x, std::max(seen.x, seen.y - Cell.y));
        _pin->GetComponent<engine::RectTransform>()->Place(corner, CellSize(width));
    }
}

}  // namespace game
