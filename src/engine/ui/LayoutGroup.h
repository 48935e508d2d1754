#pragma once
#include <vector>

#include "engine/ui/Widget.h"

namespace engine {

// What an object asks of the layout group above it; negative values leave it to the object.
class LayoutElement final : public Widget {
public:
    glm::vec2 Least() const { return _least; }
    void SetLeast(glm::vec2 size) { _least = size; }
    // 0: as large as it likes.
    glm::vec2 Most() const { return _most; }
    void SetMost(glm::vec2 size) { _most = size; }
    // Its share of the room that is left over.
    float Growth() const { return _growth; }
    void SetGrowth(float growth) { _growth = growth; }
    // Keeps its own place.
    bool IsIgnored() const { return _ignored; }
    void SetIgnored(bool ignored) { _ignored = ignored; }

private:
    glm::vec2 _least{-1}, _most{0};
    float _growth = 0;
    bool _ignored = false;
};

// Base of the groups that place the active children of their object in sibling order. A child keeps its
// authored size; one without gets what its own widgets prefer.
class LayoutGroup : public Widget {
public:
    void SetPadding(glm::vec4 padding) { _padding = padding; }  // left, top, right, bottom
    glm::vec2 Spacing() const { return _spacing; }
    void SetSpacing(glm::vec2 spacing) { _spacing = spacing; }
    // Where the children lie when there is room left: 0 left or top, 0.5 middle, 1 right or bottom.
    void SetAlignment(glm::vec2 alignment) { _alignment = alignment; }
    // Gives its own rectangle the size that the children need, in either direction.
    glm::bvec2 Fits() const { return _fits; }
    void SetFits(bool width, bool height) { _fits = {width, height}; }

    // Places the children now, for code that reads their places in the same frame.
    void Rebuild();

protected:
    struct Child {
        RectTransform* rect;
        const LayoutElement* element;
        glm::vec2 size;
    };

    void Arrange() override;
    virtual void PlaceChildren(glm::vec2 size) = 0;
    // The children that take part. The list is shared by all calls of this group.
    std::vector<Child>& Collect() const;
    static float WidthOf(const Child& child);
    static float HeightOf(const Child& child, float width);

    glm::vec4 _padding{0};
    glm::vec2 _spacing{0}, _alignment{0.5f};

private:
    glm::bvec2 _fits{false, false};
    mutable std::vector<Child> _children;
};

// Children in a row or in a column.
class StackLayout : public LayoutGroup {
public:
    void SetVertical(bool vertical) { _vertical = vertical; }
    bool CanShrink() const override;
    // Children are as wide as the column or as high as the row.
    void SetStretches(bool stretches) { _stretches = stretches; }

    float PreferredWidth() const override;
    float PreferredHeight(float width) const override;

private:
    void PlaceChildren(glm::vec2 size) override;
    void Measure(std::vector<Child>& children, float width) const;
    void ShareRoom(std::vector<Child>& children, float room) const;

    bool _vertical = true, _stretches = false;
};

class RowLayout final : public StackLayout {
public:
    RowLayout() { SetVertical(false); }
};

// Cells of one size in rows, as many in a row as there is room for or as many as are wished.
class GridLayout final : public LayoutGroup {
public:
    void SetCellSize(glm::vec2 size) { _cell = size; }
    void SetColumns(int columns) { _columns = columns; }  // 0: as many as fit

    float PreferredWidth() const override;
    float PreferredHeight(float width) const override;

private:
    void PlaceChildren(glm::vec2 size) override;
    int ColumnsIn(float width, int children) const;

    glm::vec2 _cell{100};
    int _columns = 0;
};

}  // namespace engine
